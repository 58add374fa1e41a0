#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

struct DUser;

/// Shows a player's picture, or their character until it is there. Rows of a list that is flung ask for many in a second: only the last is
/// fetched.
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
