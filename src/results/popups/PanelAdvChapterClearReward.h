/*
 * Keeps the reward of a complete chapter and hands it to the base class through GetRewardInfo().
 * The two private routines present it, and hold the close button back until the chest is gone.
 */
#pragma once
#include "net/records/goods/DReward.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace engine {
class AudioSource;
class Label;
}  // namespace engine

namespace pimlo {

/// Reward for a complete chapter. Appears out of a chest.
class PanelAdvChapterClearReward : public PanelRewardViewBase {
    struct Description;

public:
    // Only stores the gift; the display is set up in InitPanel().
    void Init(const DReward& gift) { reward = gift; }
    void InitPanel() override;
    DReward GetRewardInfo() override { return reward; }
    void ShowSample() override;

private:
    engine::Routine ShowRewardEffects();
    engine::Routine ShowVfxEffects();
    void ShowCloseButton(bool isShown);

    engine::Ref<engine::Label> titleClear;
    engine::Ref<engine::AudioSource> sfxFanfare, sfxOpen;
    engine::Ref<engine::SceneObject> objChest, objCard, objVfxAppear, objVfxCard, objBtn, objBtnShadow;
    DReward reward;
};

}  // namespace pimlo
