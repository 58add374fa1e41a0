#pragma once
#include <functional>
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo {

class BasePanel;

/// Parts of the lobby and leagues, each with a gate.
NAMED_ENUM(LOCK_NAV, Adventure, Home, Crazy, Race, RaceBronze, RaceSilver, RaceGold);

/// What can be bought for one game.
NAMED_ENUM(TYPE_BOOST, None = -1, Booster1 = 21, Booster2, Booster3);

/// What new players are shown, and when; and what opens as they go further.
class TG {
public:
    /// A lesson for one moment of the lobby. Its panel has the same number.
    NAMED_ENUM_IN_CLASS(TUTO_FLOW, guideStageReadyStart = 1, guideGatcha, guideGatchaOpen, guideMyPimlo, guideBooster1, guideGatchaPet,
                        guideGatchaPetOpen, guideMyPet, guideBooster2, guideBooster3, guideRaceModeSelect, guideRaceReadyStart,
                        guideCrazyReadyStart, guideRace5Played, guideRace2Played, guideCrazyPlayed, guideStageReadyStart2,
                        guideGatchaResultClose, guideAdv4AfterGatcha, guideStageReadyStart3, guidePimloCollection, guidePimpetCollection)

    /// So many stages have to be cleared.
    enum TUTO_POS {
        openAdventure = 1,
        clearAdv2 = 2,
        openHome = 3,
        openBooster1 = 4,
        openPetTicket = 6,
        openBooster2 = 8,
        openChapter = 10,
        openReviewInduction = 12,
        openBooster3 = 14,
        openRace = 15,
        openBoosterAd = 17,
        openRaceSilver = 20,
        openCrazy = 25,
        openRaceGold = 30,
    };

    // ---- what has been shown; kept for good
    static void SetTutorialFlag_Flow(TUTO_FLOW type) { Mark('F', int(type)); }
    static void SetTutorialFlag_Stage(int n) { Mark('S', n); }
    static void SetTutorialFlag_Game(TUTO_FLOW type) { Mark('R', int(type)); }
    static bool HasTutorialFlag_Flow(TUTO_FLOW type) { return Has('F', int(type)); }
    static bool HasTutorialFlag_Stage(int n) { return Has('S', n); }
    static bool HasTutorialFlag_Game(TUTO_FLOW type) { return Has('R', int(type)); }

    // ---- gates. Whatever their name says: true means open
    static bool IsLocked(LOCK_NAV type);
    static bool IsLocked(TYPE_BOOST type);
    static bool IsOpenedHome();
    static bool IsOpenedRace();

    // ---- the lobby's lessons, each of them once
    static void OpenFlowTutorial(TUTO_FLOW type);
    /// About a panel. If the player has gone on to another one, the lesson waits for the next time.
    static void OpenFlowTutorial(TUTO_FLOW type, const BasePanel& panel);
    /// `onEnd` runs when the lobby may go on: at once where there is nothing to show. False: nothing was due.
    static bool OpenStageTutorial(int stageno, std::function<void()> onEnd);

private:
    static void Mark(char family, int number);
    static bool Has(char family, int number);
    static bool IsDue(TUTO_FLOW type);
    static void OpenFlowTutorial_Internal(TUTO_FLOW type);
};

}  // namespace pimlo
