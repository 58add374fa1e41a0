#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Text line on a run's own loading panel. Repeats the tip of the common loading panel before it, so that there is time to read it.
class LoadingTip : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Label> label;
};

}  // namespace pimlo
