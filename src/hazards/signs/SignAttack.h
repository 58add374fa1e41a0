#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// The car attacks the boss from here.
class SignAttack : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int) override { return true; }
    void OnSignAction(CarActor& car) override;

    engine::Ref<engine::SceneObject> pivot;  // none: the sign itself
};

/// The car throws itself at the boss and comes out at the exit, or here without one.
class SignAttack2 : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void ClearActionState() override;
    void OnSignAction(CarActor& car) override;

    bool isExit = false;
    engine::Ref<engine::SceneObject> exit;
};

}  // namespace pimlo
