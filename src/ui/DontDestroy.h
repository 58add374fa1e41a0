#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Keeps its object alive across scene changes. UIRootManager moves UI objects marked with it to the new scene's UI root.
class DontDestroy : public engine::Component {
    struct Description;

protected:
    void Awake() override;
};

}  // namespace pimlo
