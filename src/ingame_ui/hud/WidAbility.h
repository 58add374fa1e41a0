#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// How far an ability has recharged, on its button.
class WidAbilityRecharge : public engine::Component {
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

/// Sparks around the button, the more the nearer the ability is.
class WidAbilityFeverParticle : public engine::Component {
    struct Description;

public:
    void Init();
    void UpdateEmission(float progress);
};

}  // namespace pimlo
