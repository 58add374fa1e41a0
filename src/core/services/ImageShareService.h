#pragma once
#include <memory>
#include <string>

namespace engine {
struct Picture;
}

namespace pimlo {

/// Hands a picture and some words to whatever the player shares them with. This base does not.
class ImageShareServiceImpl {
public:
    static constexpr const char* IMG_PATH = "ShareImage.png";
    virtual ~ImageShareServiceImpl() = default;
    virtual void Share(const engine::Picture& /*image*/, const std::string& /*message*/) {}
};

struct ImageShareService {
    inline static std::unique_ptr<ImageShareServiceImpl> impl = std::make_unique<ImageShareServiceImpl>();
};

}  // namespace pimlo
