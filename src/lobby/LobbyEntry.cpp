/*
 * Condenses the flags left by the last scene into one LobbyEntry. Take() first picks the ready
 * popup, then uses it to choose the way, and from the way derives the chapter, the starting stage
 * and the stage to walk to. The flags are global and are wiped at the end, so a second call would
 * no longer see the same request.
 */
#include "lobby/LobbyEntry.h"
#include "core/G.h"
#include "core/extensions/ListExtensions.h"
#include "data/storage/UserStorage.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/PimloUtil.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

using Way = LobbyEntry::Way;

static TYPE_POPUP GetReadyPopupType() {
    if (G::openReadyPopupRace2) return TYPE_POPUP::gameReadyRace2;
    // Without a usable race battery, the popup for batteries takes the place of the league
    // selection. The Race2 case above is not checked for one.
    if (G::openReadyPopupRace5) return G::BATTERY->CanUse(TYPE_BATTERY::race) ? TYPE_POPUP::gameReadyRace5 : TYPE_POPUP::batteryRace;
    return G::openCrazyReadyPopup ? TYPE_POPUP::gameReadyCrazy : TYPE_POPUP::none;
}

/// The first match wins.
static Way Choose(TYPE_POPUP readyPopup) {
    const bool goesOn = G::isAdvRetry || G::isAdvNextStage;
    if (G::isNewAdvChapterOpen) return Way::NewChapter;
    if (G::isNewAdvStageOpen) return goesOn ? Way::NewStageAndReady : Way::NewStage;
    if (G::openStageReadyPopup) {
        if (!goesOn) engine::Log::Error("A stage's ready panel is wanted, but neither again nor for the next one");
        return !goesOn ? Way::Normal : G::isAdvRetry ? Way::AdvRetry : Way::AdvNextStage;
    }
    if (DCrazyLobby::IsCrazyFailed) return Way::CrazyFail;
    if (DCrazyLobby::Continue) return Way::CrazyContinue;
    // A failed or continued crazy game is tested earlier, so it wins over a ready popup; the popup
    // is still kept in the entry.
    if (readyPopup != TYPE_POPUP::none) return Way::GameReady;
    if (DCrazyLobby::IsCrazyComplete()) return Way::CrazyComplete;
    if (G::openRaceReplay) return Way::RaceReplayEnd;
    return G::fromTitle ? Way::FirstEnter : Way::Normal;
}

static void ClearScheduleFlags() {
    G::curPlayingAdvStage = 0;
    G::isNewAdvChapterOpen = G::isNewAdvStageOpen = G::isAdvRetry = G::isAdvNextStage = false;
    DCrazyLobby::IsCrazyFailed = DCrazyLobby::Continue = false;
    DCrazyLobby::FailedCrazyID = -1;
    G::openStageReadyPopup = G::openCrazyReadyPopup = G::openReadyPopupRace2 = G::openReadyPopupRace5 = false;
    // G::advClearReward is not reset here, because the lobby's reward steps still need it.
    G::openRaceReplay = G::fromTitle = false;
}

LobbyEntry LobbyEntry::Take() {
    LobbyEntry entry;
    entry.readyPopup = GetReadyPopupType();
    entry.openCrazyReady = G::openCrazyReadyPopup;
    entry.way = Choose(entry.readyPopup);
    entry.failedCrazyID = DCrazyLobby::FailedCrazyID;
    entry.chapterID = G::chapterId;
    const int last = entry.stageIDBeforeMove = UserStorage::Game::lastPlacedStageId;
    // If both a retry and the next stage are requested, the retry wins.
    const bool isNext =
        entry.way == Way::AdvNextStage || entry.way == Way::NewStage || (entry.way == Way::NewStageAndReady && !G::isAdvRetry);
    // With 12 as the last stage, AdvNextStage gives 13 and AdvRetry gives 12.
    entry.nextStageID = isNext ? last + 1 : last;
    switch (entry.way) {
        case Way::CrazyFail:
            entry.gameReady = entry.readyPopup == TYPE_POPUP::gameReadyCrazy;
            break;
        case Way::AdvNextStage: {
            const int next = PimloUtil::GetChapterID(entry.nextStageID);
            // True when the next stage lies in a later chapter: G::chapterId 3 and a next stage in
            // chapter 4 give true.
            entry.rewardBeforeNextChapter = G::chapterId < next;
            if (G::advClearReward) break;  // the reward is shown on the old chapter's map
            entry.chapterID = next;
            // The character must start on a stage of the loaded chapter, so a last stage outside
            // it is replaced by the chapter's first.
            if (!Between(last, PimloUtil::GetFirstStageID(next), PimloUtil::GetFinalStageID(next)))
                entry.stageIDBeforeMove = PimloUtil::GetFirstStageID(next);
            break;
        }
        case Way::NewChapter:
            entry.chapterID = G::chapterId + 1;
            entry.stageIDBeforeMove = PimloUtil::GetFirstStageID(entry.chapterID);
            entry.gameReady = G::isAdvNextStage;
            break;
        default:
            break;
    }
    // Must stay behind the last read of a flag.
    ClearScheduleFlags();
    return entry;
}

}  // namespace pimlo
