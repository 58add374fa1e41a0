#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Marks what goes on into the next scene. A part of the interface moves to the new scene's root.
class DontDestroy : public engine::Component {
    struct Description;

protected:
    void Awake() override;
};

}  // namespace pimlo
