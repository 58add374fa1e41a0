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

/// Follows its car: half a block behind it, a little late, with its feet on the ground.
class PetControl : public engine::Component {
    struct Description;

public:
    PetControl();
    ~PetControl() override;
    void Init(CarControl& car, bool isGhost);
    void Reset();  // behind the car, at once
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
    void SetVisible(bool on);  // a ghost's

    float heightOffset = 0;        // above its ground point; by model
    float bodyAnimationSpeed = 1;  // of a block per second
    float moveSpeed = 4;           // share of the way in a second
    float rotateSpeed = 0.16f;     // share of the turn in a frame
    engine::Ref<CarControl> ctlCar;
    engine::Ref<CTSAnimation> anim;
    engine::Ref<engine::SceneObject> modelTransform, shadow;
    engine::Ref<ShadowRotationFix> shadowRotationFix;
    std::unique_ptr<VisibleCheckControl> visibleCheck;  // a ghost's
    bool isReady = false, isGhost = false, visible = true;
};

}  // namespace pimlo
