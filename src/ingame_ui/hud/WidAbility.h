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
    void UpdateCount(int count);
    void UpdateProgress(float progress);  // 0..1

protected:
    void Awake() override;

private:
    engine::Ref<engine::Label> lblCount;  // some do without
    engine::Ref<engine::ProgressBar> bar;
    int count = -1;
};

/// The same away from the button, with the number of what is ready.
class WidAbilityRechargeCount : public WidAbilityRecharge {
    struct Description;

public:
    void UpdateStatus(int count, float progress);
};

/// For an ability that waits for time; there is one of it, or none.
class WidAbilityRechargeTime : public WidAbilityRecharge {
protected:
    struct Description;

public:
    void Init() { WidAbilityRecharge::Init(0); }
    void UpdateStatus(float progress) { UpdateProgress(progress); }
};

/// For one that waits for so many combos.
class WidAbilityRechargeComboCount : public WidAbilityRechargeTime {
    struct Description;
};

/// For one that waits for a combo of such a length.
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
