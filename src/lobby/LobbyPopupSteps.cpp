// SceneLobby's start-up steps that open popups. A step ends when its popup closes; a popup that does not open counts as closed.
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "lobby/SceneLobby.h"
#include "lobby/news/LobbyOpeners.h"
#include "lobby/news/PanelNotice.h"
#include "net/records/news/DNoticeList.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/DVisit.h"
#include "net/records/people/PimloUtil.h"
#include "ui/PopupControl.h"
#include "ui/doors/LobbyMapParts.h"
#include "ui/doors/LobbyPromotionsDoor.h"
#include "ui/doors/PanelAdvClearRewardDoor.h"
#include "ui/lobby/TG.h"
#include "ui/rewards/PanelMonthlyReward.h"

namespace pimlo {

void SceneLobby::InitStep_ClearYesterdayNoticeIDs() {
    if (G::VISIT->isFirstAccessDaily) {
        G::VISIT->Clear();
        G::NOTICE->ClearBlockIds();
    }
    PlayNextInitSchedule();
}

void SceneLobby::InitStep_OpenmonthlyReward() {
    const auto reward = std::exchange(G::monthlyReward, nullptr);
    auto* panel = reward ? PopupControl::OpenPopup<PanelMonthlyReward>(TYPE_POPUP::monthlyReward) : nullptr;
    if (!panel) return PlayNextInitSchedule();
    panel->Init(*reward);
    panel->OnClosePanel = Next();
}

void SceneLobby::InitStep_OpenAttend() { Owner().Get<LobbyAttendOpener>()->Open(Next()); }
void SceneLobby::InitStep_OpenPromotionReward() { Owner().Get<LobbyPromotionsDoor>()->OpenReward(Next()); }
void SceneLobby::InitStep_OpenPromotion() { Owner().Get<LobbyPromotionsDoor>()->OpenOffer(Next()); }
void SceneLobby::InitStep_OpenNotice() { Owner().Get<LobbyNoticeOpener>()->Open(Next()); }
void SceneLobby::InitStep_OpenLeagueRestart() { Owner().Get<LobbyLeagueRestartOpener>()->Open(Next()); }
void SceneLobby::InitStep_OpenLeagueReward() { Owner().Get<LobbyLeagueRewardOpener>()->Open(Next()); }

// ---- stage reward

/// Opens the reward box on the map, then the popup with the reward.
void SceneLobby::InitStep_AdvClearReward(bool beforeNextChapter) {
    if (!G::advClearReward) return PlayNextInitSchedule();
    StageMgr->PlayAct_AdvClearReward([self = engine::Ref(this), beforeNextChapter, next = Next()] {
        if (self) self->OpenClearReward(beforeNextChapter, next);
    });
}

/// Asks for a store review after a certain stage, if there is a store page to open.
static void AskForReview(const std::function<void()>& next) {
    const bool isDue = G::ME->finalClearedStageId == TG::openReviewInduction && !PanelReviewInduction::Link().empty();
    auto* panel = isDue ? PopupControl::OpenPopup<PanelReviewInduction>(TYPE_POPUP::ReviewInduction) : nullptr;
    panel ? panel->Init(next) : next();
}

void SceneLobby::OpenClearReward(bool beforeNextChapter, Step next) {
    auto* panel = PopupControl::OpenPopup<PanelAdvClearRewardDoor>(TYPE_POPUP::advClearReward);
    if (!panel) return next();
    panel->Init(*G::advClearReward);
    // Only the first press counts: another one must not build a second map.
    panel->onClickClose = [self = engine::Ref(this), panel = engine::Ref(panel), beforeNextChapter, next] {
        if (!self || !std::exchange(G::advClearReward, nullptr)) return;
        const auto close = [panel] {
            if (panel) panel->DestroyWithTween();
        };
        if (!beforeNextChapter) {
            close();
            return self->StageMgr->PlayAct_FallNextRewardBox(0.3f, [next] { AskForReview(next); });
        }
        const int last = UserStorage::Game::lastPlacedStageId, chapter = PimloUtil::GetChapterID(last + 1);
        self->CreateStageMap(chapter, last, [close, next] {
            close();
            next();
        });
    };
}

// ---- tutorials

void SceneLobby::InitStep_CheckTutorials() {
    if (!TG::OpenStageTutorial(G::ME->finalClearedStageId, nullptr)) return PlayNextInitSchedule();
    G::DispatchEvent(EventCreator::CompleteLobbyInitAll());  // the schedule ends here: the tutorial takes over
}

void SceneLobby::InitStep_ChapterTutorial(bool gameReady) {
    TG::OpenStageTutorial(G::ME->finalClearedStageId, [self = engine::Ref(this), gameReady] {
        if (self && gameReady) self->StageMgr->OpenPanel_GameReady();
    });  // the schedule ends here
}

}  // namespace pimlo
