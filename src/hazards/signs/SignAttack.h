#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// The car attacks the boss from here.
class SignAttack : public SignBase {
    struct Description;

public:
    engine::Ref<engine::SceneObject> pivot;  // none: the sign itself
};

/// The car throws itself at the boss and comes out at the exit, or here without one.
class SignAttack2 : public SignBase {
    struct Description;

public:
    bool isExit = false;
    engine::Ref<engine::SceneObject> exit;
};

}  // namespace pimlo
