#pragma once
#include <memory>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CarControl;
class CTSAnimation;
class ShadowRotationFix;
class VisibleCheckControl;
struct EUIEvent;

/// Pet that follows its car half a block behind, with a slight delay, and stays on the ground.
class PetControl : public engine::Component {
    struct Description;

public:
    PetControl();
    ~PetControl() override;
    void Init(CarControl& car, bool isGhost);
    void Reset();  // places it behind the car at once
    void Show();
    void Hide();
    void SetAlpha(float alpha);
    void SetShadowActive(float gameQuality);
    void OnChangeGameQuality(EUIEvent& e);

protected:
    void Update() override;
    void OnDestroy() override;

private:
    engine::Vec3 CalcTargetPosition() const;
    bool StandOnGround(engine::Vec3 current, engine::Vec3& next, engine::Quat& tilt) const;
    void LookAtCar(engine::Vec3 from, bool onGround, engine::Quat tilt);
    void SetVisible(bool on);  // called by visibleCheck

    float heightOffset = 0;        // blocks above the ground; depends on the model
    float bodyAnimationSpeed = 1;  // speed of the clips at one block per second
    float moveSpeed = 4;           // rate of approach per second
    float rotateSpeed = 0.16f;     // fraction of the remaining turn per frame
    engine::Ref<CarControl> ctlCar;
    engine::Ref<CTSAnimation> anim;
    engine::Ref<engine::SceneObject> modelTransform, shadow;
    engine::Ref<ShadowRotationFix> shadowRotationFix;
    std::unique_ptr<VisibleCheckControl> visibleCheck;  // only for pets of ghosts
    bool isReady = false, isGhost = false, visible = true;
};

}  // namespace pimlo
