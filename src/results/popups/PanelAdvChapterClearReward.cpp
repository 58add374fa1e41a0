/*
 * Stages the opening of a chest after a complete chapter. InitPanel() sets the title, lets the
 * base class build the reward, and then starts two routines that run side by side, one for the
 * chest and sounds, the other for the visual effects. Their waits are tuned to each other, so a
 * change of one usually calls for a change of the other.
 */
#include "results/popups/PanelAdvChapterClearReward.h"
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelAdvChapterClearReward) {
    FIELDS(titleClear, sfxFanfare, sfxOpen, objChest, objCard, objVfxAppear, objVfxCard, objBtn, objBtnShadow);
}

void PanelAdvChapterClearReward::InitPanel() {
    const int cleared = G::LOBBY_ADV ? G::LOBBY_ADV->openedChapterId : 1;  // updated only in the lobby
    titleClear->SetText(Localization2::Get(engine::Format("@UI_DYN_REWARD_3|{0}", cleared)));
    PanelRewardViewBase::InitPanel();
    StartFreeRoutine(ShowRewardEffects());
    StartFreeRoutine(ShowVfxEffects());
}

// The chest opens at 1.2 s and disappears at 2.0 s (1.2 + 0.8). Until then input is blocked and
// the button is hidden.
engine::Routine PanelAdvChapterClearReward::ShowRewardEffects() {
    ShowCloseButton(false);
    objChest->SetActive(true);
    objCard->SetActive(true);
    co_await Seconds{1.2f};
    sfxOpen->Play();
    co_await Seconds{0.8f};
    sfxFanfare->Play();
    objChest->SetActive(false);
    ShowCloseButton(true);
}

// The effects start at 1.35 s and 1.55 s, between the opening sound and the fanfare.
engine::Routine PanelAdvChapterClearReward::ShowVfxEffects() {
    co_await Seconds{1.35f};
    objVfxAppear->SetActive(true);
    co_await Seconds{0.2f};
    objVfxCard->SetActive(true);
}

// Each call with false opens a block that a later call with true has to close.
void PanelAdvChapterClearReward::ShowCloseButton(bool isShown) {
    isShown ? PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    objBtn->SetActive(isShown);
    objBtnShadow->SetActive(isShown);
}

void PanelAdvChapterClearReward::ShowSample() { Init(DReward(TYPE_REWARD::carGatchaTicket, 0, 1)); }

}  // namespace pimlo
