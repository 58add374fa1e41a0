#pragma once
#include <functional>
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo {

class BasePanel;

/// Parts of the lobby and race leagues that open at a certain stage.
NAMED_ENUM(LOCK_NAV, Adventure, Home, Crazy, Race, RaceBronze, RaceSilver, RaceGold);

/// Boosters, bought for a single run.
NAMED_ENUM(TYPE_BOOST, None = -1, Booster1 = 21, Booster2, Booster3);

/// Tutorials of the lobby, and the number of cleared stages that opens each feature.
class TG {
public:
    /// Tutorials for one moment in the lobby. The value is the number of the tutorial's panel.
    NAMED_ENUM_IN_CLASS(TUTO_FLOW, guideStageReadyStart = 1, guideGatcha, guideGatchaOpen, guideMyPimlo, guideBooster1, guideGatchaPet,
                        guideGatchaPetOpen, guideMyPet, guideBooster2, guideBooster3, guideRaceModeSelect, guideRaceReadyStart,
                        guideCrazyReadyStart, guideRace5Played, guideRace2Played, guideCrazyPlayed, guideStageReadyStart2,
                        guideGatchaResultClose, guideAdv4AfterGatcha, guideStageReadyStart3, guidePimloCollection, guidePimpetCollection)

    /// Number of cleared stages at which something opens.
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

    // ---- tutorials already shown, saved per player
    static void SetTutorialFlag_Flow(TUTO_FLOW type) { Mark('F', int(type)); }
    static void SetTutorialFlag_Stage(int n) { Mark('S', n); }
    static void SetTutorialFlag_Game(TUTO_FLOW type) { Mark('R', int(type)); }
    static bool HasTutorialFlag_Flow(TUTO_FLOW type) { return Has('F', int(type)); }
    static bool HasTutorialFlag_Stage(int n) { return Has('S', n); }
    static bool HasTutorialFlag_Game(TUTO_FLOW type) { return Has('R', int(type)); }

    // ---- gates. Beware: IsLocked() returns true if the feature is open
    static bool IsLocked(LOCK_NAV type);
    static bool IsLocked(TYPE_BOOST type);
    static bool IsOpenedHome();
    static bool IsOpenedRace();

    // ---- lobby tutorials, each shown once
    static void OpenFlowTutorial(TUTO_FLOW type);
    /// For tutorials about a panel: does nothing unless `panel` is the top popup.
    static void OpenFlowTutorial(TUTO_FLOW type, const BasePanel& panel);
    /// Calls `onEnd` after the tutorial, or at once if there is none to show. Returns false if none was due.
    static bool OpenStageTutorial(int stageno, std::function<void()> onEnd);

private:
    static void Mark(char family, int number);
    static bool Has(char family, int number);
    static bool IsDue(TUTO_FLOW type);
    static void OpenFlowTutorial_Internal(TUTO_FLOW type);
};

}  // namespace pimlo
