#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// Below the object of the settings' account tab: leads to the games service's own screens. The tab says how.
class AccountServiceButton : public engine::Component {
protected:
    struct Description;

public:
    void OnClick() { onClick(); }
    std::function<void()> onClick = [] {};

protected:
    /// Finds the button, and shows the picture of this kind of phone.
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
