/*
 * Plays a chest opening as two timed routines that start together: one drives the input block,
 * chest, card and sounds, the other the effects. The block is tracked in isHolding.
 */
#include "maps/panels/ChestShow.h"
#include <utility>
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(ChestShow) { FIELDS(sfxFanfare, sfxOpen, objChest, objCard, objVfxAppear, objVfxCard, objBtn); }

void ChestShow::Play() {
    StartFreeRoutine(ShowRewardEffects());
    StartFreeRoutine(ShowVfxEffects());
}

void ChestShow::OnDestroy() { HoldOn(false); }

void ChestShow::HoldOn(bool isShowing) {
    // A call that changes nothing returns here, so the block is closed just once, whether the
    // routine or OnDestroy() comes first.
    if (std::exchange(isHolding, isShowing) == isShowing) return;
    isShowing ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (objBtn) objBtn->SetActive(!isShowing);
}

engine::Routine ChestShow::ShowRewardEffects() {
    HoldOn(true);
    objChest->SetActive(true);
    objCard->SetActive(true);
    co_await Seconds{1.2f};
    if (sfxOpen) sfxOpen->Play();
    co_await Seconds{0.8f};
    if (sfxFanfare) sfxFanfare->Play();
    objChest->SetActive(false);
    HoldOn(false);
}

engine::Routine ChestShow::ShowVfxEffects() {
    // Timed against the other routine: sfxOpen plays at 1.2 s, this effect appears at 1.35 s and
    // the card's at 1.55 s.
    co_await Seconds{1.35f};
    objVfxAppear->SetActive(true);
    co_await Seconds{0.2f};
    objVfxCard->SetActive(true);
}

}  // namespace pimlo
