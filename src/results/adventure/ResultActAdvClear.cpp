/*
 * Arranges the widgets of a cleared stage into two phases of acts. The first builds up score,
 * stamp, coins and mission and ends with the picture for sharing; the second replaces that group
 * with rewards, ranking and buttons. Each act receives a callback and has to call it once when it
 * is complete, since the sequence goes on only then. Acts for missing widgets are left out while
 * the lists are built, so the act methods can use their main widget without a check.
 */
#include "results/adventure/ResultActAdvClear.h"
#include "core/Game.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/Tweens.h"
#include "results/acts/ResultCoin.h"
#include "results/acts/ResultScoreBase.h"
#include "results/adventure/ResultMission.h"
#include "results/adventure/ResultStar.h"
#include "results/popups/PanelAdvChapterClearReward.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/PopupControl.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelCrazyOpenDoor.h"
#include "ui/progress/ResultStarGauge.h"

namespace pimlo {

DESCRIBE(ResultActAdvClear) {
    FIELDS(tweenScalePhase_1, tweenScalePhase_2, characterTweenList, stageNoTw, stageNoSfx, stageNoDoneSfx, star, starGauge, resultScore);
    FIELDS(stampClearTw, stampClearTwAlpha, stampClearSfx, tweenCoin, coin, mission, reward, rank, panelCrazyOpen, rewardAd,
           buttonTweenList);
}

void ResultActAdvClear::Init() {
    // Phases are played in the order in which they are added.
    InitFlowPhase1();
    InitFlowPhase2();
}

using Self = ResultActAdvClear;

void ResultActAdvClear::InitFlowPhase1() {
    std::vector<Schedule> list;
    // Both stay hidden until their acts activate them. The stage number belongs to the score act;
    // the stamp appears only on a first play.
    if (stageNoTw) stageNoTw->Owner().SetActive(false);
    if (stampClearTw) stampClearTw->Owner().SetActive(false);
    AddFlow(list, characterTweenList);
    if (resultScore) list.push_back(MakeAct(this, &Self::Flow_Score_Play, &Self::Flow_Score_Skip));
    if (stampClearTw && Game::isFirstPlay) list.push_back(MakeAct(this, &Self::Flow_Stamp_Play, &Self::Flow_Stamp_Skip));
    // The braces select the overload for Tweens, as the template can't deduce its type from a
    // braced list.
    AddFlow(list, {tweenCoin});
    AddFlow(list, coin);
    AddFlow(list, mission);
    list.push_back(TakePicture());
    AddScheduleList(list);
}

void ResultActAdvClear::InitFlowPhase2() {
    std::vector<Schedule> list{TakeAway(tweenScalePhase_1), MakeAct(this, &Self::Flow_Pause_Play, &Self::Flow_Pause_Skip),
                               MoveIn({tweenScalePhase_2})};
    AddFlow(list, reward);
    AddFlow(list, rank);
    AddFlow(list, panelCrazyOpen);
    // Play and skip are the same method, so a tap can't pass over the popup. It comes after the
    // reward's own act.
    if (reward) list.push_back(MakeAct(this, &Self::Flow_RewardChapterClear, &Self::Flow_RewardChapterClear));
    AddFlow(list, rewardAd);
    AddFlow(list, buttonTweenList);
    AddScheduleList(list);
}

// ---- first phase: score and mission

void ResultActAdvClear::Flow_Score_Play(Done actNext) {
    if (stageNoTw) {
        stageNoTw->Owner().SetActive(true);
        stageNoTw->Run([this] {
            if (stageNoDoneSfx) stageNoDoneSfx->Play();
        });
        if (stageNoSfx) stageNoSfx->Play();
    }
    // Stars and gauge run alongside the score with empty callbacks. Only the score passes actNext
    // on; otherwise the sequence would be continued up to three times.
    if (star) star->PlayAct([] {});
    if (starGauge) starGauge->PlayAct([] {});
    resultScore->PlayAct(std::move(actNext));
}

// Brings the same widgets to their final state as Flow_Score_Play(), but without starting the
// sounds.
void ResultActAdvClear::Flow_Score_Skip(Done actNext) {
    if (stageNoTw) {
        stageNoTw->Owner().SetActive(true);
        stageNoTw->StandAtEnd();
    }
    if (star) star->SkipAct([] {});
    if (starGauge) starGauge->SkipAct([] {});
    resultScore->SkipAct(std::move(actNext));
}

void ResultActAdvClear::Flow_Stamp_Play(Done actNext) {
    stampClearTw->Owner().SetActive(true);
    // This tween alone decides when the act ends; the sound waits for the end of the alpha tween.
    stampClearTw->Run(std::move(actNext));
    stampClearTwAlpha->Run([this] {
        if (stampClearSfx) stampClearSfx->Play();
    });
}

void ResultActAdvClear::Flow_Stamp_Skip(Done actNext) {
    stampClearTw->Owner().SetActive(true);
    stampClearTw->StandAtEnd();
    stampClearTwAlpha->StandAtEnd();
    actNext();
}

// ---- second phase: rewards

/// Pause between the phases.
void ResultActAdvClear::Flow_Pause_Play(Done actNext) { DoAfterDelay(0.2f, std::move(actNext)); }

/// Cannot be skipped. Continues when the player closes the popup.
void ResultActAdvClear::Flow_RewardChapterClear(Done actNext) {
    const DReward* gift = reward->GetChapterClearReward();
    // Without a chapter reward the act ends at once, and no popup is opened.
    if (!gift) return actNext();
    // The reward is copied into the lambda, because it is used 0.1 s later and the pointer need
    // not be valid by then.
    DoAfterDelay(0.1f, [gift = *gift, actNext] {
        auto* panel = PopupControl::OpenPopup<PanelAdvChapterClearReward>(TYPE_POPUP::advChapterClearReward);
        // Without this call the phase would never end if the popup can't be opened.
        if (!panel) return actNext();
        panel->Init(gift);
        panel->OnClosePanel = actNext;
    });
}

}  // namespace pimlo
