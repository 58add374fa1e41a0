#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

struct DUser;

/// Shows a player's profile picture, or their character until it is loaded. Fetches at most one picture per second, the last one requested,
/// because a row in a fast scrolling list changes its player many times a second.
class ProfilePictureSetter : public engine::Component {
    struct Description;

public:
    void Set(const DUser& user);

protected:
    void OnEnable() override { StartRoutine(CheckQueue()); }

private:
    engine::Routine CheckQueue();
    void ShowDefault(int carMid);
    void Show(const std::string& url);

    engine::Ref<engine::TextureWidget> picture, defaultPicture;
    std::vector<std::string> imgUrlQueue;
};

}  // namespace pimlo
