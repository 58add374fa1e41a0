/*
 * Steps through the tutorial's screens and ends it. A tap calls one of the S_ methods, which close
 * the tutorial or move to its next screen and dispatch the real button's event or turn the lobby.
 * A delayed step is a routine that keeps the touch block popup open while it waits, so both Clear
 * and OnDestroy call StopNextScreenOrClose to take the block away. The closing methods share
 * Clear, which also unpauses the game and calls the end callback.
 */
#include "lobby/lessons/PanelGameTutorial.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "lobby/LobbySceneChanger.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(PanelGameTutorial) {
    FIELDS(blockInput, screenList, part);
    OPERATIONS(OnClick_Close, OnCloseWithTween, ShowNextScreenOrClose, S_Tuto01, S_Tuto02_Adv3, S_Flow04_Adv4, S_Tuto02_GoHome,
               S_Tuto03_GoRace, S_Tuto04_GoCrazy, S_Flow04_ClickLobbyRightBtn, S_Tuto03_OpenRace, S_Tuto04_OpenCrazy, S_Tuto01_F01_AdvStart,
               S_Flow12_RaceStart, S_Flow13_CrazyStart, S_Tuto_AdvClose, S_Tuto02_OpenGatcha, S_Tuto02_BuyGatcha, S_Flow06_BuyGatchaPet,
               S_Flow03_OpenPimlo, S_Flow07_OpenMyPet, S_Flow04_ClickInvenCloseBtn, S_Flow04_ClickGatchaResultCloseBtn,
               S_Flow04_SelectPimlo, S_Flow08_SelectPet, S_Flow05_CheckBooster01, S_Flow09_CheckBooster02, S_Flow10_CheckBooster03,
               S_Flow11_SelectCup);
}

void PanelGameTutorial::Awake() {
    if (part != LobbySceneType::None) TurnTo(part);
    ShowScreen(0);
}

void PanelGameTutorial::InitPanel() {
    PanelGameTutorialDoor::InitPanel();
    if (blockInput > 0) Game::isPaused = false;
    if (blockInput == 2) CloseAllTutorials();
}

// ---- screens

void PanelGameTutorial::ShowScreen(int index) {
    curScreen = index;
    for (int i = 0; i < int(screenList.size()); ++i) screenList[std::size_t(i)]->SetActive(i == index);
}

void PanelGameTutorial::ShowNextScreenOrClose() { IsLastStep() ? ClearAndDestroy() : ShowScreen(curScreen + 1); }

void PanelGameTutorial::StartNextScreenOrClose(float delay) {
    // Drops a step that is still waiting, so two quick calls advance by one screen, not two. The
    // last screen closes at once, without the delay.
    StopNextScreenOrClose();
    if (IsLastStep()) return ClearAndDestroy();
    stepDelayActor = StartFreeRoutine(NextLater(delay));  // a screen that covers the tutorial must not leave touches blocked
}

engine::Routine PanelGameTutorial::NextLater(float delay) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    co_await Seconds{delay};
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    ShowNextScreenOrClose();
}

void PanelGameTutorial::StopNextScreenOrClose() {
    if (!stepDelayActor.IsRunning()) return;
    StopRoutine(stepDelayActor);
    // The stopped routine no longer reaches its own CloseBlockPopup, so the block has to be
    // removed here.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
}

// ---- closing

void PanelGameTutorial::Clear() {
    StopNextScreenOrClose();
    G::DispatchEvent(EventCreator::CloseTutorialPopup());
    Game::isPaused = false;
    // Emptied before the call, so the callback runs once even if it leads back here.
    if (Action end = std::exchange(onEnd, {})) end();
}

void PanelGameTutorial::ClearAndDestroy() {
    Clear();
    DestroyWithoutTween();
}

void PanelGameTutorial::ClearAndDestroyWithTween() {
    Clear();
    DestroyWithTween();
}

void PanelGameTutorial::CloseAllTutorials() {
    // Each one goes through Clear, so its end callback runs too.
    for (PanelGameTutorial* lesson : world.FindComponents<PanelGameTutorial>()) lesson->ClearAndDestroyWithTween();
}

// ---- button actions

void PanelGameTutorial::CloseAnd(MakeEvent event) {
    // Closing comes first, so the event's handlers find the game unpaused and the end callback
    // already called.
    ClearAndDestroy();
    G::DispatchEvent(event());
}

void PanelGameTutorial::NextAnd(MakeEvent event) {
    // On the last screen this closes the tutorial before the event is sent; otherwise the next
    // screen follows after the pause.
    StartNextScreenOrClose(PAUSE);
    G::DispatchEvent(event());
}

void PanelGameTutorial::CloseAndWalkTo(int stage) {
    ClearAndDestroy();
    G::DispatchEvent(EventCreator::MoveCharacterOnStageMapTo(stage));
}

void PanelGameTutorial::TurnTo(LobbySceneType part) {
    auto* camera = world.FindComponent<LobbySceneChanger>();
    if (!camera) return;
    camera->RotateToScene(part, false);
    camera->ChangeScene(part);
}

void PanelGameTutorial::S_Tuto03_OpenRace() {
    // Clicks the real button, found by its object name. If there is none, the tutorial still moves
    // on.
    if (engine::SceneObject* race = world.Find("P_a00_Btn_Pvp5")) race->Send("OnClick");
    StartNextScreenOrClose(PAUSE);
}

void PanelGameTutorial::S_Tuto04_OpenCrazy() {
    G::DispatchEvent(EventCreator::ClickCharacterOnCrazyMap());
    StartNextScreenOrClose(PAUSE);
}

}  // namespace pimlo
