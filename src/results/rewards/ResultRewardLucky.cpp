/*
 * Shows one reward with a tween, a sound and particle effects. Init() fills in the label and icon
 * and resets the rest; then PlayAct() runs the sequence after a short delay, or SkipAct() goes
 * straight to its end state. Both call onEnd, even when there is no reward.
 */
#include "results/rewards/ResultRewardLucky.h"
#include "core/scenes/BaseScene.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/goods/DReward.h"

namespace pimlo {

DESCRIBE(ResultRewardLucky) { FIELDS(lblAmount, icon, tween, sfxLucky, effects); }

void ResultRewardLucky::Init(const DReward* reward) {
    hasReward = reward;
    if (reward) {
        SetIcon(reward->icon);
        SetAmount(reward->amount);
    }
    // The active flags double as "already played" marks for PlaySound() and PlayEffect(), so they
    // have to be cleared here.
    sfxLucky->Owner().SetActive(false);
    for (const auto& effect : effects) effect->Owner().SetActive(false);
    tween->StandAtStart();
}

void ResultRewardLucky::SetAmount(int amount) { lblAmount->SetText(engine::Format("{0:N0}", amount)); }
void ResultRewardLucky::SetIcon(const std::string& iconName) { icon->SetSprite(iconName); }

void ResultRewardLucky::PlayAct(Done onEnd) {
    if (!hasReward) return onEnd();
    coroutineDelay = StartRoutine(BaseScene::DoAfterDelay(0.2f, [this, onEnd] {
        PlaySound();
        tween->Run([this, onEnd] {
            PlayEffect();
            onEnd();
        });
    }));
}

void ResultRewardLucky::SkipAct(Done onEnd) {
    if (hasReward) {
        // A start still waiting out its 0.2 seconds would otherwise run the tween after the skip.
        StopRoutine(coroutineDelay);
        PlaySound();
        PlayEffect();
        tween->StandAtEnd();
    }
    onEnd();
}

void ResultRewardLucky::PlaySound() {
    // PlayAct() may have come this far before SkipAct(); the sound is then not started again.
    if (sfxLucky->Owner().IsSelfActive()) return;
    sfxLucky->Owner().SetActive(true);
    sfxLucky->Play();
}

void ResultRewardLucky::PlayEffect() {
    for (const auto& effect : effects) {
        if (effect->Owner().IsSelfActive()) continue;
        effect->Owner().SetActive(true);
        effect->Play();
    }
}

}  // namespace pimlo
