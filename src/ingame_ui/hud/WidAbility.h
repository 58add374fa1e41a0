#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// How far an ability has recharged, on its button.
class WidAbilityRecharge : public engine::Component {
protected:
    struct Description;

public:
    void Init(int count);
    void UpdateStatus(int count, float progress);  // 0..1

protected:
    void Awake() override;

private:
    void UpdateCount(int count);

    engine::Ref<engine::Label> lblCount;  // some do without
    engine::Ref<engine::ProgressBar> bar;
    int count = -1;
};

/// The same away from the button.
class WidAbilityRechargeCount : public WidAbilityRecharge {
    struct Description;
};

/// Where there is nothing to count: the ability is ready, or not.
class WidAbilityRechargeTime : public WidAbilityRecharge {
protected:
    struct Description;

public:
    void Init() { WidAbilityRecharge::Init(0); }
    void UpdateStatus(float progress) { WidAbilityRecharge::UpdateStatus(0, progress); }
};

class WidAbilityRechargeComboCount : public WidAbilityRechargeTime {
    struct Description;
};

class WidAbilityRechargeComboMax : public WidAbilityRechargeTime {
    struct Description;
};

/// Sparks around the button, the more the nearer the ability is.
class WidAbilityFeverParticle : public engine::Component {
    struct Description;

public:
    void Init();
    void UpdateEmission(float progress);
};

}  // namespace pimlo
