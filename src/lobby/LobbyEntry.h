#pragma once
#include "core/constants/TYPE_POPUP.h"

namespace pimlo {

/// How the player comes into the lobby, as the last scene has left it in G and in the crazy record.
struct LobbyEntry {
    enum class Way {
        FirstEnter,
        Normal,
        CrazyComplete,
        CrazyContinue,
        RaceReplayEnd,
        GameReady,  // straight back to a ready panel
        CrazyFail,
        AdvRetry,
        AdvNextStage,
        NewStage,
        NewStageAndReady,
        NewChapter,
    };

    /// What it reads is forgotten: the next visit begins anew.
    static LobbyEntry Take();

    Way way = Way::Normal;
    TYPE_POPUP readyPopup = TYPE_POPUP::none;
    bool openCrazyReady = false;
    bool gameReady = false;  // a ready panel follows the act that shows what has changed
    int failedCrazyID = -1;
    int chapterID = 0;          // the one that opens first
    int stageIDBeforeMove = 0;  // where the character stands then, ...
    int nextStageID = 0;        // ... and where it goes
    bool rewardBeforeNextChapter = false;
};

}  // namespace pimlo
