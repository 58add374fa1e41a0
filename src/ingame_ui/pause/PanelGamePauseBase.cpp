/*
 * Lets the player adjust settings during a pause, then continue or leave the run. A quality change
 * arrives as an event and is held in gameQuality until SaveQuality writes it to storage, whichever
 * way the panel goes away. Leaving takes a detour through a confirmation popup, which calls back
 * into OnClick_Exit_Yes; a replay skips that popup.
 */
#include "ingame_ui/pause/PanelGamePauseBase.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "ui/PopupControl.h"
#include "ui/settings/SettingBar.h"

namespace pimlo {

DESCRIBE(PanelGamePauseBase) {
    FIELDS(bgmBar, sfxBar, gameQualityBar);
    OPERATIONS(OnClick_Close, OnClick_Exit);
}
DESCRIBE(PanelGamePauseStage) {}
DESCRIBE(PanelGamePauseCrazy) {}
DESCRIBE(PanelGamePauseRace) {}
DESCRIBE(PanelGameExitConfirm) { OPERATIONS(OnClickYes, OnClickNo); }

void PanelGamePauseBase::InitPanel() {
    autoStartTween = false;
    gameQuality = UserStorage::Setting::gameQuality;
    bgmBar->Init();
    sfxBar->Init();
    gameQualityBar->Init();
    // The flag is set only if a dispatcher exists, and it keeps a second InitPanel from
    // registering the listener twice.
    if (G::ED && !std::exchange(isListening, true)) {
        G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY_BAR, this, &PanelGamePauseBase::OnChangeQualityBar);
    }
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGamePauseBase::OnChangeQualityBar(EUIEvent& e) { gameQuality = e.quality; }

void PanelGamePauseBase::SaveQuality() {
    // Close, LazyDestroy and OnDestroy may all come here for one panel. The first call clears the
    // flag, and the later ones do nothing.
    if (!std::exchange(isListening, false)) return;
    if (G::ED) G::ED->RemoveEventListener(PimloEventType::CHANGE_GAME_QUALITY_BAR, this, &PanelGamePauseBase::OnChangeQualityBar);
    if (!MathUtil::IsSame(UserStorage::Setting::gameQuality, gameQuality)) UserStorage::Setting::gameQuality = gameQuality;
}

void PanelGamePauseBase::Close() {
    SaveQuality();
    DestroyWithTween();
}

/// Saves the chosen quality even if the panel was closed in another way than by Close().
void PanelGamePauseBase::LazyDestroy() {
    SaveQuality();
    BasePanel::LazyDestroy();
}

void PanelGamePauseBase::OnClick_Close() {
    Game::becamePaused = false;
    Close();
}

void PanelGamePauseBase::OnClick_Exit() {
    auto* confirm = PopupControl::OpenPopup<PanelGameExitConfirm>(TYPE_POPUP::gameExitConfirm);
    if (!confirm) return;
    // The popup may outlive this panel, so the callback holds a Ref and checks it before use.
    confirm->onClickConfirm = [self = engine::Ref(this)] {
        if (self) self->OnClick_Exit_Yes();
    };
}

/// Ends the run. OnClosePanel is cleared first, because it would continue the game.
void PanelGamePauseBase::OnClick_Exit_Yes() {
    OnClosePanel = nullptr;
    G::DispatchEvent(EventCreator::ClickExitInGame());
    DestroyWithoutTween();
}

void PanelGamePauseRace::OnClick_Exit() { isReplay ? OnClick_Exit_Yes() : PanelGamePauseBase::OnClick_Exit(); }

void PanelGameExitConfirm::OnClickYes() {
    // Moving the action out first means that a second tap finds it empty and cannot end the run
    // twice.
    if (const Action leave = std::exchange(onClickConfirm, {})) leave();
    DestroyWithoutTween();
}

}  // namespace pimlo
