#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

/// Knows the decorations of a track, and hides their shadows where drawing must be cheap.
class DecoControl : public SingletonMB2<DecoControl> {
    struct Description;

public:
    void Add(engine::SceneObject& deco);

private:
    std::vector<engine::Ref<engine::SceneObject>> decos, shadows;
};

}  // namespace pimlo
