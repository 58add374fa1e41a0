/*
 * Maps the back key to one action for the current scene. Init picks a handler, and Update calls it
 * in the frame the key goes down. A handler first tests whether its scene may quit or pause now,
 * and otherwise falls back to CloseTopPopup. Both ways refuse to act while an error, a touch
 * blocker or a loading popup is up.
 */
#include "ui/BackButtonControl.h"
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "engine/platform/Input.h"
#include "engine/template/Describe.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"

namespace pimlo {

using enum TYPE_POPUP;

DESCRIBE(BackButtonControl) {}

void BackButtonControl::Awake() {
    // Until this event arrives, the key in the lobby can only close popups: CanExitFromLobby needs
    // lobbyInitEnd.
    if (G::ED) G::ED->AddEventListener(PimloEventType::COMPLETE_LOBBY_INIT_ALL, this, &BackButtonControl::OnEvent_CompleteLobbyInitAll);
}

void BackButtonControl::Init(BaseScene& served, TYPE_SCENE sceneType) {
    scene = &served;
    switch (sceneType) {
        case TYPE_SCENE::Title:
            backBtnHandler = &BackButtonControl::HandleBackBtn_Title;
            break;
        case TYPE_SCENE::Lobby:
            backBtnHandler = &BackButtonControl::HandleBackBtn_Lobby;
            break;
        case TYPE_SCENE::GameAdventure:
        case TYPE_SCENE::GameRace:
        case TYPE_SCENE::GameCrazy:
            backBtnHandler = &BackButtonControl::HandleBackBtn_InGame;
            break;
        default:
            backBtnHandler = nullptr;
    }
}

void BackButtonControl::Update() {
    if (backBtnHandler && engine::Input::WentDown(engine::Key::Back)) (this->*backBtnHandler)();
}

// ---- conditions

bool BackButtonControl::CanClose(TYPE_POPUP popupType) { return !Constants::Is(popupType, PanelKind::noBackKey); }

bool BackButtonControl::IsScreenBlocked() {
    return PopupControl::GetTopErrorPopup() || PopupControl::IsBlockOpened() || PopupControl::IsLoading();
}

static TYPE_POPUP TopType() {
    BasePanel* top = PopupControl::GetTopPopup();
    return top ? top->popupType : none;
}

bool BackButtonControl::CanExitFromTitle() const { return !IsScreenBlocked() && TopType() == login; }
bool BackButtonControl::CanExitFromLobby() const { return lobbyInitEnd && !IsScreenBlocked() && PopupControl::Empty(); }

bool BackButtonControl::CanExitFromInGame() const { return Constants::Is(TopType(), PanelKind::hud) && !IsScreenBlocked(); }

// ---- actions

void BackButtonControl::CloseTopPopup() {
    if (IsScreenBlocked()) return;
    BasePanel* top = PopupControl::GetTopPopup();
    // A panel that is still opening or already playing its closing tweens ignores the key, so a
    // quick second press can't close it twice.
    if (!top || !top->IsTweenCompleted() || top->IsClosing() || !CanClose(top->popupType)) return;
    // Sent before Close(), while the panel is still open for the listeners.
    G::DispatchEvent(EventCreator::ClickAndroidBackButton());
    top->Close();
}

void BackButtonControl::Exit() {
    // A scene with its own exit takes over completely, and the exitApp popup doesn't open.
    if (scene && scene->hasCustomExit) return scene->ExitApp();
    PopupControl::OpenPopup(exitApp);
}

/// "OnClickPause" is the operation that the HUD's pause button calls.
void BackButtonControl::HandleBackBtn_InGame() {
    if (!CanExitFromInGame()) return CloseTopPopup();
    PopupControl::GetTopPopup()->Owner().Send("OnClickPause");
}

}  // namespace pimlo
