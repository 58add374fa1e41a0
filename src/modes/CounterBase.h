#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Counts down before the car starts, and tells when it is done.
class CounterBase : public engine::Component {
    struct Description;

public:
    void Play();  // from the beginning

    std::function<void()> onClose;  // once for each play

private:
    engine::Routine Count();

    std::vector<engine::Ref<engine::SceneObject>> numbers;  // one after the other
    float each = 0.5f;                                      // seconds
};

}  // namespace pimlo
