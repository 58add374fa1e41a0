#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

struct EUIEvent;

/// Shows how many films wait that are worth gems, where there is one.
class AdTicketNumChangeReceiver : public engine::Component {
    struct Description;

public:
    void Init();

private:
    void OnNumber(EUIEvent& e);

    engine::Ref<engine::SceneObject> amountNumRoot;
    engine::Ref<engine::Label> lblAmount;
    int num = -1;
};

}  // namespace pimlo
