/*
 * Supplies the HUD for races and for their replays, both with a ranking of the cars. The race
 * builds on the common HUD and adds the ranking. The replay sets up its own smaller selection and
 * adds controls for speed, camera and the car in focus. Its buttons stay hidden from Init() until
 * LazyInit(). Speed and camera each step through a list with an index that wraps at the end.
 */
#include "ingame_ui/hud/PanelGameUiRace.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ingame_ui/hud/WidCounts.h"
#include "ingame_ui/hud/WidPvpRank.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/counting/LapManager.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/widgets/UiKitUtil.h"

namespace pimlo {

using Cars = std::vector<engine::Ref<CarControl>>;

DESCRIBE(PanelGameUiRace) { FIELDS(pvpRank); }
DESCRIBE(PanelGameUiRaceReplay) {
    FIELDS(pvpRank, camSettings, speedSettings, lblCamera, lblSpeed, replayControlButtonList);
    OPERATIONS(OnClick_ChangeSpeed, OnClick_ChangeFocus, OnClick_ChangeCameraSetting);
}

// ---- a race

void PanelGameUiRace::Init(GameModeBase& game, const Cars& userCars) {
    PanelGameUiBase::Init(game);
    const DRaceStage& race = *G::LOBBY_RAC->stage;
    UiKitUtil::SetText(lblStage, race.leagueName);
    pvpRank->Init(userCars);
    // A challenge whose first ghost has no recorded data leaves nobody to compare with, so the
    // rank is not updated. The check for an empty list has to come before the access to element 0.
    const bool isAlone = race.type == TYPE_PVP::challenge && !race.ghostUsers.empty() && race.ghostUsers[0]->ghostData.empty();
    showRank = !isAlone;
}

void PanelGameUiRace::UpdateStatus() {
    PanelGameUiBase::UpdateStatus();
    if (showRank) pvpRank->UpdateRank();
}

// ---- a replay

void PanelGameUiRaceReplay::Init(GameModeBase& game, const Cars& userCars) {
    // Does not call PanelGameUiBase::Init(), so the jump button and the battery listeners are not
    // set up here.
    ctlGame = &game;
    // Needs at least one entry in speedSettings. The speed applies to the whole game through
    // Game::timeScale, not just to this panel.
    Game::timeScale = speedSettings[spdIdx];
    lblSpeed->SetText(engine::Format("X {0:0.0}", speedSettings[spdIdx]));
    lapTime->Init(game.mgrLap->TotalLap());
    pvpRank->Init(game, userCars);
    const auto mine = std::ranges::find_if(userCars, [](const auto& car) { return G::ME && car->userInfo->uid == G::ME->uid; });
    // Starts with the player's own car: if it is third in the list, index 2 gets the focus. If the
    // player is unknown or took no part, it is the first car.
    pvpRank->FocusUser(mine == userCars.end() ? 0 : int(mine - userCars.begin()));
    for (const auto& button : replayControlButtonList) button->SetActive(false);
}

void PanelGameUiRaceReplay::LazyInit() {
    ShowCamera();
    for (const auto& button : replayControlButtonList) button->SetActive(true);
}

void PanelGameUiRaceReplay::ShowSample() {}

void PanelGameUiRaceReplay::UpdateStatus() {
    if (lapTime->Owner().IsActive()) {
        lapTime->UpdateLapCount(ctlGame->mgrLap->CurrentLap());
        lapTime->UpdateTime(ctlGame->mgrLap->time);
    }
    pvpRank->UpdateRank();
}

void PanelGameUiRaceReplay::OnClick_ChangeSpeed() {
    // With three speeds the index runs 0, 1, 2 and back to 0.
    spdIdx = (spdIdx + 1) % speedSettings.size();
    Game::timeScale = speedSettings[spdIdx];
    lblSpeed->SetText(engine::Format("× {0:0.0}", speedSettings[spdIdx]));
}

void PanelGameUiRaceReplay::OnClick_ChangeFocus() { pvpRank->FocusUser(); }

void PanelGameUiRaceReplay::OnClick_ChangeCameraSetting() {
    // Without this check, the modulo below would divide by zero.
    if (camSettings.empty()) return;
    camIdx = (camIdx + 1) % camSettings.size();
    ctlGame->ResetSetting(camSettings[camIdx]);
    ShowCamera();
}

// The index counts from 0 and the label from 1, so the first setting reads "CAM 1".
void PanelGameUiRaceReplay::ShowCamera() { lblCamera->SetText(engine::Format("CAM {0}", camIdx + 1)); }

}  // namespace pimlo
