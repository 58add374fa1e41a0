#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// A line worth knowing, beside what is loaded: each stage has its own, about what one has met by then.
class LoadingTip : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Label> label;
    std::vector<std::string> tips;  // in the order in which one meets what they are about
};

}  // namespace pimlo
