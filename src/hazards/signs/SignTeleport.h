#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Teleports the car to its exit. Has no effect without an exit.
class SignTeleport : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int heading) override { return exit && SignBase::IsCorrectDirection(heading); }
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void ClearActionState() override;
    void OnSignAction(CarActor& car) override;

    engine::Ref<engine::SceneObject> exit;
};

}  // namespace pimlo
