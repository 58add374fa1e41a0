#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace pimlo {

/// Button for playing again. The panel sets what happens then.
class RetryButton : public engine::Component {
    struct Description;

public:
    void OnClick_Retry();
    void Retry();

    std::function<void()> onBeforeRetry = [] {}, onClick = [] {};

protected:
    void Awake() override;

private:
    engine::Ref<engine::Button> btnRetry;
    bool openWarningPopup = false;  // asks for a confirmation
};

}  // namespace pimlo
