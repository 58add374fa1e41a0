#pragma once
#include "core/constants/TYPE_POPUP.h"

namespace pimlo {

/// Why the lobby opens and what it has to show first, derived from the flags that the last scene left in G and DCrazyLobby.
struct LobbyEntry {
    enum class Way {
        FirstEnter,
        Normal,
        CrazyComplete,
        CrazyContinue,
        RaceReplayEnd,
        GameReady,  // opens a ready panel at once
        CrazyFail,
        AdvRetry,
        AdvNextStage,
        NewStage,
        NewStageAndReady,
        NewChapter,
    };

    /// Reads the flags and clears them, so that they affect only one visit.
    static LobbyEntry Take();

    Way way = Way::Normal;
    TYPE_POPUP readyPopup = TYPE_POPUP::none;
    bool openCrazyReady = false;
    bool gameReady = false;  // CrazyFail, NewChapter: a ready panel opens after the act
    int failedCrazyID = -1;
    int chapterID = 0;                     // adventure chapter to load
    int stageIDBeforeMove = 0;             // stage where the character starts
    int nextStageID = 0;                   // stage that it then walks to
    bool rewardBeforeNextChapter = false;  // show the clear reward on the old chapter's map first
};

}  // namespace pimlo
