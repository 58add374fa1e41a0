#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

struct EUIEvent;

/// Badge with the number of video ads that can be watched for gems; hidden at 0.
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
