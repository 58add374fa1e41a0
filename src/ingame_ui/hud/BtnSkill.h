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

/// Fires what the car's character can do, and shows how far it has recharged.
class BtnSkill : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    /// Without an ability there is no button.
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
    engine::Ref<WidAbilityRecharge> widArsCount, widArsTime, widArsComboMax, widArsComboCount;  // by how it recharges
    engine::Ref<WidAbilityFeverParticle> widArsEffect;
    engine::Ref<engine::SceneObject> widBtnFullCharge, widEffectUseAbs;  // when it can be used, and has been

    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<CarActor> ctlCar;
    AbilityBase* ability = nullptr;                // the car's
    engine::Ref<WidAbilityRecharge> widArsStatus;  // the one that fits the ability
};

}  // namespace pimlo
