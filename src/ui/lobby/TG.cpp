/*
 * Compares the last cleared stage with the TUTO_POS thresholds to decide which lobby features are
 * open and which tutorial to show. A flow tutorial passes through IsDue, then the saved flag, then
 * the config switch, and only then opens a popup; a stage tutorial finds its panel in a table
 * instead of asking IsDue. Flags are saved under a key of family letter and number, so flow, stage
 * and game tutorials with equal numbers stay apart. Once a flow tutorial is due, each path that
 * opens no popup closes the normal block screen.
 */
#include "ui/lobby/TG.h"
#include <map>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/services/AnalyticService.h"
#include "data/storage/UserStorage.h"
#include "engine/text/Format.h"
#include "net/GSStatus.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameTutorialDoor.h"

namespace pimlo {

// Without a player record this gives 0, which is below the lowest threshold, 1, so no threshold
// counts as reached.
static int Cleared() { return G::ME ? G::ME->finalClearedStageId : 0; }

// ---- tutorials already shown

static std::string Key(char family, int number) { return engine::Format("U:{0}{1}", std::string(1, family), number); }

// Marking twice stores the key once. Flow tutorial 5 is saved as U:F5 and stage panel 5 as U:S5.
void TG::Mark(char family, int number) {
    if (!Has(family, number)) UserStorage::SetKey_Tutorial(Key(family, number));
}

bool TG::Has(char family, int number) { return UserStorage::HasKey_Tutorial(Key(family, number)); }

// ---- gates

bool TG::IsLocked(LOCK_NAV type) {
    // With 15 stages cleared, Race and RaceBronze give true, while RaceSilver still waits for 20
    // and RaceGold for 30.
    switch (type) {
        case LOCK_NAV::Adventure:
            return true;
        case LOCK_NAV::Home:
            // A review version keeps Home shut whatever the progress. IsOpenedHome has no such
            // condition and asks for a second car instead.
            return Cleared() >= openHome && !GSStatus::impl->IsReviewVersion();
        case LOCK_NAV::Crazy:
            return Cleared() >= openCrazy;
        case LOCK_NAV::Race:
        case LOCK_NAV::RaceBronze:
            return Cleared() >= openRace;
        case LOCK_NAV::RaceSilver:
            return Cleared() >= openRaceSilver;
        case LOCK_NAV::RaceGold:
            return Cleared() >= openRaceGold;
    }
    return false;
}

bool TG::IsLocked(TYPE_BOOST type) {
    switch (type) {
        case TYPE_BOOST::Booster1:
            return Cleared() >= openBooster1;
        case TYPE_BOOST::Booster2:
            return Cleared() >= openBooster2;
        case TYPE_BOOST::Booster3:
            return Cleared() >= openBooster3;
        case TYPE_BOOST::None:
            break;
    }
    return false;
}

// The stage test must come first: it fails when G::ME is null, so the car count is read only from
// an existing record. IsOpenedRace relies on the same order.
bool TG::IsOpenedHome() { return Cleared() >= openHome && G::ME->carCount > 1; }
bool TG::IsOpenedRace() { return Cleared() >= openRace && G::ME->carCount > 1; }

// ---- lobby tutorials

bool TG::IsDue(TUTO_FLOW type) {
    const int cleared = Cleared();
    // 0 means that no stage is chosen. The booster cases compare this with cleared + 1, which is
    // at least 5 there, so they are not due then.
    const int chosen = G::LOBBY_ADV && G::LOBBY_ADV->stage ? G::LOBBY_ADV->stage->id : 0;
    const auto cars = [] { return G::ME ? G::ME->carCount : 0; };
    const auto pets = [] { return G::ME ? G::ME->petCount : 0; };
    const auto has = [](TYPE_REWARD ticket) { return G::ME && G::ME->GetItemCount(ticket) >= 1; };
    const auto hasKey = [](TYPE_BATTERY mode) { return G::BATTERY && G::BATTERY->GetCount(mode) >= 1; };
    switch (type) {
        case TUTO_FLOW::guideStageReadyStart:
            // Tested for equality, not >=, so the tutorial is due only until the next stage is
            // cleared. The other stage comparisons below work the same way.
            return cleared == openAdventure;
        case TUTO_FLOW::guideStageReadyStart2:
            return cleared == clearAdv2;
        case TUTO_FLOW::guideGatchaResultClose:
        case TUTO_FLOW::guideAdv4AfterGatcha:
        case TUTO_FLOW::guideStageReadyStart3:
            return cleared == openHome;
        case TUTO_FLOW::guideGatcha:
            // With a ticket and one car this is due at any stage; with more cars only while
            // exactly 3 stages are cleared.
            return has(TYPE_REWARD::carGatchaTicket) && (cars() == 1 || cleared == openHome);
        case TUTO_FLOW::guideGatchaOpen:
        case TUTO_FLOW::guideMyPimlo:
            return cars() == 2;
        case TUTO_FLOW::guideBooster1:
            // The stage about to be played must be the next new one: with 4 cleared, stage 5 has
            // to be chosen.
            return cleared == openBooster1 && chosen == cleared + 1;
        case TUTO_FLOW::guideGatchaPet:
            return cleared == openPetTicket && has(TYPE_REWARD::petGatchaTicket);
        case TUTO_FLOW::guideGatchaPetOpen:
        case TUTO_FLOW::guideMyPet:
            return pets() == 2;
        case TUTO_FLOW::guideBooster2:
            return cleared == openBooster2 && chosen == cleared + 1;
        case TUTO_FLOW::guideBooster3:
            return cleared == openBooster3 && chosen == cleared + 1;
        case TUTO_FLOW::guideRaceModeSelect:
            return cleared == openRace;
        case TUTO_FLOW::guideRaceReadyStart:
            return cleared == openRace && hasKey(TYPE_BATTERY::race);
        case TUTO_FLOW::guideCrazyReadyStart:
            return cleared == openCrazy && hasKey(TYPE_BATTERY::crazy);
        case TUTO_FLOW::guidePimloCollection:
            // Looks at the game flag of guideMyPimlo, which is separate from the flow flag that
            // OpenFlowTutorial_Internal saves for the same value.
            return !HasTutorialFlag_Game(TUTO_FLOW::guideMyPimlo);
        case TUTO_FLOW::guidePimpetCollection:
            return !HasTutorialFlag_Game(TUTO_FLOW::guideMyPet);
        default:
            return false;  // these only record that a mode has been played
    }
}

void TG::OpenFlowTutorial(TUTO_FLOW type) {
    if (IsDue(type)) OpenFlowTutorial_Internal(type);
}

void TG::OpenFlowTutorial(TUTO_FLOW type, const BasePanel& panel) {
    if (PopupControl::GetTopPopup() == &panel) OpenFlowTutorial(type);
}

// The number fills four digits, so flow tutorial 5 opens the panel ending in 0005. Both callers
// handle a null result.
static BasePanel* OpenLesson(const char* path, int number) {
    return PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, engine::Format(path, number), false);
}

/// Cancels the popups scheduled for the return to the lobby, because the tutorial leads on from here.
static void ForgetWhatToOpen() {
    G::openStageReadyPopup = G::openCrazyReadyPopup = G::openReadyPopupRace2 = G::openReadyPopupRace5 = false;
}

static void Release() { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); }

/// Marks the tutorial as shown when it opens, even if it is not finished.
void TG::OpenFlowTutorial_Internal(TUTO_FLOW type) {
    if (HasTutorialFlag_Flow(type)) return Release();
    if (CDSettings::config().disableFlowTutorial) {
        // The flag is saved even while tutorials are switched off, so switching them on later does
        // not bring this one back.
        SetTutorialFlag_Flow(type);
        return Release();
    }
    // The flag is still unset here, so a panel that fails to open can be tried again.
    if (!OpenLesson("Scene/Panels/Tutorial/PanelUITutoFlow_{0:0000}", int(type))) return Release();
    SetTutorialFlag_Flow(type);
    ForgetWhatToOpen();
    AnalyticService::impl->TrackUIFlowTutorial(int(type));
}

bool TG::OpenStageTutorial(int stageno, std::function<void()> onEnd) {
    // Panel number by last cleared stage.
    static const std::map<int, int> lessons{
        {openAdventure, 1}, {clearAdv2, 7}, {openHome, 2}, {openPetTicket, 5}, {openChapter, 6}, {openRace, 3}, {openCrazy, 4},
    };
    // Ends the call when no panel takes over. A stage from the table closes the block screen even
    // if its tutorial was shown before; other stages leave the screen alone. It uses onEnd by
    // reference, so it must not run after onEnd has been moved to the panel.
    const auto goOn = [&](bool wasDue) {
        if (wasDue || lessons.contains(stageno)) Release();
        if (onEnd) onEnd();
        return wasDue;
    };
    const auto found = lessons.find(stageno);
    // The flag belongs to the panel number, not the stage: clearing stage 3 leads to panel 2 and
    // the key U:S2.
    if (found == lessons.end() || HasTutorialFlag_Stage(found->second)) return goOn(false);
    if (CDSettings::config().disableStageTutorial) {
        SetTutorialFlag_Stage(found->second);
        return goOn(true);
    }
    // The cast also gives null for a popup of another class. The caller's onEnd then runs at once,
    // because no panel would call it later.
    auto* panel = dynamic_cast<PanelGameTutorialDoor*>(OpenLesson("Scene/Panels/Tutorial/PanelUITutoStage_{0:0000}", found->second));
    if (!panel) return goOn(true);
    SetTutorialFlag_Stage(found->second);
    ForgetWhatToOpen();
    if (onEnd) panel->SetEndCallback(std::move(onEnd));
    AnalyticService::impl->TrackUIStageTutorial(stageno);
    return true;
}

}  // namespace pimlo
