/*
 * Declares the lobby tutorial and ties its buttons to actions. The S_ methods follow a few
 * patterns: CloseAnd and CloseAndWalkTo end the tutorial and then send an event, NextAnd sends one
 * and goes on to the next screen or closes after the last, and the others turn the lobby with
 * TurnTo or press the real control. curScreen and screenList decide which screen is next, and
 * stepDelayActor holds the one step that may be waiting.
 */
#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "core/events/EventCreator.h"
#include "ui/doors/PanelGameTutorialDoor.h"

namespace pimlo {

/// Lobby tutorial for new players. Its screens point at buttons and places, one after the other; tapping the pointer does what tapping the
/// real thing would do.
class PanelGameTutorial : public PanelGameTutorialDoor {
    struct Description;

public:
    // Replaces an earlier callback. It is called when the tutorial closes through Clear, not when
    // the object is destroyed in another way.
    void SetEndCallback(Action end) override { onEnd = std::move(end); }
    void InitPanel() override;
    void Close() override {}  // the back key must not close a tutorial
    void ShowSample() override {}

    // ---- changing the screen, closing
    void ShowNextScreenOrClose();
    // The delay is in seconds, and touches are blocked while it runs.
    void StartNextScreenOrClose(float delay);
    void StopNextScreenOrClose();
    // With three screens this is true at index 2. It is also true without any screens, so such a
    // tutorial closes on its first step.
    bool IsLastStep() const { return curScreen + 1 >= int(screenList.size()); }
    void OnClick_Close() { ClearAndDestroy(); }
    void ClearAndDestroy();
    void OnCloseWithTween() { ClearAndDestroyWithTween(); }
    void ClearAndDestroyWithTween();
    static void CloseAllTutorials();

    // ---- button actions, called by name from the templates
    void S_Tuto01() { CloseAndWalkTo(2); }
    void S_Tuto02_Adv3() { CloseAndWalkTo(3); }
    void S_Flow04_Adv4() { CloseAndWalkTo(4); }
    // Waits with touches blocked before the next screen appears, whereas the next two methods
    // change the screen at once.
    void S_Tuto02_GoHome() { TurnTo(LobbySceneType::Home), StartNextScreenOrClose(PAUSE); }
    void S_Tuto03_GoRace() { TurnTo(LobbySceneType::Race), ShowNextScreenOrClose(); }
    void S_Tuto04_GoCrazy() { TurnTo(LobbySceneType::Crazy), ShowNextScreenOrClose(); }
    void S_Flow04_ClickLobbyRightBtn() { TurnTo(LobbySceneType::Stage), StartNextScreenOrClose(0.2f); }
    void S_Tuto03_OpenRace();
    void S_Tuto04_OpenCrazy();
    // The function is passed uncalled: CloseAnd makes the event only after the tutorial has
    // closed.
    void S_Tuto01_F01_AdvStart() { CloseAnd(&EventCreator::ClickGameStartBtn); }
    void S_Flow12_RaceStart() { CloseAnd(&EventCreator::ClickGameStartBtn); }
    void S_Flow13_CrazyStart() { CloseAnd(&EventCreator::ClickGameStartBtn); }
    void S_Tuto_AdvClose() { CloseAnd(&EventCreator::ClickGameReadyBtnClose); }
    void S_Tuto02_OpenGatcha() { CloseAnd(&EventCreator::ClickGatchaBtn); }
    void S_Tuto02_BuyGatcha() { CloseAnd(&EventCreator::ClickGatchaBtnPimlo); }
    void S_Flow06_BuyGatchaPet() { CloseAnd(&EventCreator::ClickGatchaBtnPet); }
    void S_Flow03_OpenPimlo() { CloseAnd(&EventCreator::ClickGatchaTutorialResultPimlo); }
    void S_Flow07_OpenMyPet() { CloseAnd(&EventCreator::ClickGatchaTutorialResultPet); }
    void S_Flow04_ClickInvenCloseBtn() { CloseAnd(&EventCreator::ClickInvenCloseByTutorial); }
    void S_Flow04_ClickGatchaResultCloseBtn() { CloseAnd(&EventCreator::ClickGatchaResultCloseByTutorial); }
    void S_Flow04_SelectPimlo() { NextAnd(&EventCreator::ClickInvenTutorialBtnSelectPimlo); }
    void S_Flow08_SelectPet() { NextAnd(&EventCreator::ClickInvenTutorialBtnSelectPet); }
    void S_Flow05_CheckBooster01() { NextAnd(&EventCreator::ClickGameReadyBtnBooster_1); }
    void S_Flow09_CheckBooster02() { NextAnd(&EventCreator::ClickGameReadyBtnBooster_2); }
    void S_Flow10_CheckBooster03() { NextAnd(&EventCreator::ClickGameReadyBtnBooster_3); }
    void S_Flow11_SelectCup() { NextAnd(&EventCreator::ClickGameReadyBtnRaceBronze); }

protected:
    void Awake() override;
    // A waiting step has to be stopped here, or its touch block could stay after the tutorial is
    // gone.
    void OnDestroy() override { StopNextScreenOrClose(); }

private:
    using MakeEvent = EUIEvent& (*)();
    static constexpr float PAUSE = 0.3f;

    void Clear();
    void ShowScreen(int index);
    engine::Routine NextLater(float delay);
    void CloseAnd(MakeEvent event);
    void NextAnd(MakeEvent event);
    void CloseAndWalkTo(int stage);
    static void TurnTo(LobbySceneType part);

    int blockInput = 0;  // on opening: 1 = unpauses the game, 2 = also closes all tutorials
    std::vector<engine::Ref<engine::SceneObject>> screenList;
    LobbySceneType part = LobbySceneType::None;  // the lobby turns to this part first
    // Index in screenList of the screen that is shown.
    int curScreen = 0;
    engine::RoutineHandle stepDelayActor;
    // Called once by Clear, which empties it.
    Action onEnd;
};

}  // namespace pimlo
