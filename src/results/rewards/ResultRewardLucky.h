#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class AudioSource;
class Label;
class ParticleSystem;
class Sprite;
class UiTween;
}  // namespace engine

namespace pimlo {

struct DReward;

/// Small reward after a lost run.
class ResultRewardLucky : public engine::Component {
    struct Description;

public:
    void Init(const DReward* luckyReward);  // null: no reward
    void SetAmount(int amount);
    void SetIcon(const std::string& iconName);
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    void PlaySound();
    void PlayEffect();

    engine::Ref<engine::Label> lblAmount;
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::UiTween> tween;
    engine::Ref<engine::AudioSource> sfxLucky;  // this and the effects are played only once
    std::vector<engine::Ref<engine::ParticleSystem>> effects;
    bool hasReward = false;
    engine::RoutineHandle coroutineDelay;
};

}  // namespace pimlo
