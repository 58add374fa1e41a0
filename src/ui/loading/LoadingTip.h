#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Text line with a gameplay hint, chosen by the current stage from those whose subject the player has met.
class LoadingTip : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Label> label;
    std::vector<std::string> tips;  // text ids without "@TIP_", in the order in which the game introduces their subjects
};

}  // namespace pimlo
