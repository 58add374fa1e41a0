/*
 * Offers three ways out to the lobby, one for each mode. InitPanel() connects the buttons and puts
 * their tweens at the start, and Init() later lets them move in after a delay.
 */
#include "results/popups/PanelUpdateSoon.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/UiTween.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(PanelUpdateSoon) { FIELDS(btnHome, btnCrazy, btnRace, buttonTweens); }

void PanelUpdateSoon::InitPanel() {
    // Init() starts the tweens itself, so this is set before the base class initializes the panel.
    autoStartTween = false;
    btnHome->onClick.Set({this, &PanelUpdateSoon::OnClick_Home});
    btnCrazy->onClick.Set({this, &PanelUpdateSoon::OnClick_Crazy});
    btnRace->onClick.Set({this, &PanelUpdateSoon::OnClick_Race});
    for (const auto& tween : buttonTweens) tween->StandAtStart();
    BasePanel::InitPanel();
}

void PanelUpdateSoon::Init() {
    StartTweenDelay([this] { StartButtonTweens(); });
}

void PanelUpdateSoon::StartButtonTweens() {
    // Input stays blocked until the callback of the first tween closes the block, so buttonTweens
    // must not be empty.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    for (const auto& tween : buttonTweens) tween->Run();
    buttonTweens[0]->Run([] { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); });
}

void PanelUpdateSoon::OnClick_Home() { SceneChanger::ChangeIntoLobby(LobbySceneType::Stage); }
void PanelUpdateSoon::OnClick_Crazy() { SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy); }
void PanelUpdateSoon::OnClick_Race() { SceneChanger::ChangeIntoLobby(LobbySceneType::Race); }

}  // namespace pimlo
