#pragma once
#include <memory>
#include <string>

namespace engine {
struct Picture;
}

namespace pimlo {

/// Lets the player share a picture with a message. This base class does nothing.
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
