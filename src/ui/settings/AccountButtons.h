#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// Base of the account tab's buttons for the games service's own screens. AccountSetting adds them to its object and sets `onClick`.
class AccountServiceButton : public engine::Component {
protected:
    struct Description;

public:
    void OnClick() { onClick(); }
    std::function<void()> onClick = [] {};

protected:
    /// Connects the button at a child path and shows its picture for this platform.
    void Bind(const char* button);
};

class AccountAchieveButton : public AccountServiceButton {
    struct Description;
    void Awake() override { Bind("Achievement"); }
};

class AccountRankButton : public AccountServiceButton {
    struct Description;
    void Awake() override { Bind("Rank"); }
};

}  // namespace pimlo
