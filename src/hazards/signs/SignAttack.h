#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Fires missiles at the boss, one for each turn of the car's combo.
class SignAttack : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int) override { return true; }
    void OnSignAction(CarActor& car) override;

    engine::Ref<engine::SceneObject> pivot;  // where the missiles start; null: at the sign itself
};

/// Makes the car jump at the boss. It lands at the exit, or at this sign if there is none.
class SignAttack2 : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void ClearActionState() override;
    void OnSignAction(CarActor& car) override;

    bool isExit = false;  // no effect; templates may contain it
    engine::Ref<engine::SceneObject> exit;
};

}  // namespace pimlo
