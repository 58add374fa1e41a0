#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
class BoxCollider;
class Button;
class SceneObject;
}  // namespace engine

namespace pimlo {

class AbilityBase;
class CarActor;
class GameModeBase;
class WidAbilityFeverParticle;
class WidAbilityRecharge;

/// Button that uses the car's abilities, and shows how far they have recharged.
class BtnSkill : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    /// Hides the button if `ability` is null.
    void Init(GameModeBase& ctlGame, AbilityBase* ability);
    void UpdateStatus();
    void Toggle(bool on);
    void OnPress(bool isDown) override;
    void FireAction(bool isDown);

protected:
    void Awake() override;

private:
    WidAbilityRecharge* ChooseStatus() const;

    engine::Ref<engine::Button> btn;
    engine::Ref<engine::BoxCollider> col;  // takes touches while the ability can be used
    engine::Ref<WidAbilityRecharge> widArsCount, widArsTime, widArsComboMax, widArsComboCount;  // one for each way of recharging
    engine::Ref<WidAbilityFeverParticle> widArsEffect;
    engine::Ref<engine::SceneObject> widBtnFullCharge, widEffectUseAbs;  // effects: ability is ready, ability was used

    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<CarActor> ctlCar;
    AbilityBase* ability = nullptr;                // owned by the car
    engine::Ref<WidAbilityRecharge> widArsStatus;  // the one that fits the ability
};

}  // namespace pimlo
