#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Takes the car to its exit. Without one it does nothing.
class SignTeleport : public SignBase {
    struct Description;

public:
    engine::Ref<engine::SceneObject> exit;
};

}  // namespace pimlo
