#include "results/adventure/ResultActAdvClear.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/Tweens.h"
#include "results/acts/ResultCoin.h"
#include "results/acts/ResultScoreBase.h"
#include "results/adventure/ResultMission.h"
#include "results/adventure/ResultStar.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/common/ResultStarGauge.h"

namespace pimlo {

DESCRIBE(ResultActAdvClear) {
    FIELDS(tweenScalePhase_1, tweenScalePhase_2, characterTweenList, stageNoTw, stageNoSfx, stageNoDoneSfx, star, starGauge, resultScore);
    FIELDS(stampClearTw, stampClearTwAlpha, stampClearSfx, tweenCoin, coin, mission, reward, rewardAd, buttonTweenList);
}

void ResultActAdvClear::Init() {
    InitFlowPhase1();
    InitFlowPhase2();
}

using Self = ResultActAdvClear;

void ResultActAdvClear::InitFlowPhase1() {
    std::vector<Schedule> list;
    if (stageNoTw) stageNoTw->Owner().SetActive(false);
    if (stampClearTw) stampClearTw->Owner().SetActive(false);
    AddFlow(list, characterTweenList);
    if (resultScore) list.push_back(MakeAct(this, &Self::Flow_Score_Play, &Self::Flow_Score_Skip));
    if (stampClearTw && Game::isFirstPlay) list.push_back(MakeAct(this, &Self::Flow_Stamp_Play, &Self::Flow_Stamp_Skip));
    AddFlow(list, {tweenCoin});
    AddFlow(list, coin);
    if (mission) list.push_back(MakeAct(this, &Self::Flow_Mission_Play, &Self::Flow_Mission_Skip));
    AddScheduleList(list);
}

void ResultActAdvClear::InitFlowPhase2() {
    tweenScalePhase_1->StandAtStart();
    tweenScalePhase_2->StandAtStart();
    tweenScalePhase_2->Owner().SetActive(false);
    std::vector<Schedule> list{MakeAct(this, &Self::Flow_HidePhase1_Play, &Self::Flow_HidePhase1_Skip),
                               MakeAct(this, &Self::Flow_ShowPhase2_Play, &Self::Flow_ShowPhase2_Skip)};
    AddFlow(list, reward);
    AddFlow(list, rewardAd);
    AddFlow(list, buttonTweenList);
    AddScheduleList(list);
}

// ---- how it was driven

void ResultActAdvClear::Flow_Score_Play(Done actNext) {
    if (stageNoTw) {
        stageNoTw->Owner().SetActive(true);
        stageNoTw->Run([this] {
            if (stageNoDoneSfx) stageNoDoneSfx->Play();
        });
        if (stageNoSfx) stageNoSfx->Play();
    }
    if (star) star->PlayAct([] {});
    if (starGauge) starGauge->PlayAct([] {});
    resultScore->PlayAct(std::move(actNext));
}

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

/// With it the picture is complete that the player may share.
static Done ThenTakePicture(Done next) {
    return [next = std::move(next)] {
        G::DispatchEvent(EventCreator::TakeShareImage());
        next();
    };
}

void ResultActAdvClear::Flow_Mission_Play(Done actNext) { mission->PlayAct(ThenTakePicture(std::move(actNext))); }
void ResultActAdvClear::Flow_Mission_Skip(Done actNext) { mission->SkipAct(ThenTakePicture(std::move(actNext))); }

// ---- what it has brought

void ResultActAdvClear::Flow_HidePhase1_Play(Done actNext) {
    tweenScalePhase_1->Run([this, actNext] { DoAfterDelay(0.2f, actNext); });
}

void ResultActAdvClear::Flow_HidePhase1_Skip(Done actNext) {
    tweenScalePhase_1->StandAtEnd();
    actNext();
}

void ResultActAdvClear::Flow_ShowPhase2_Play(Done actNext) {
    tweenScalePhase_2->Owner().SetActive(true);
    tweenScalePhase_2->Run(std::move(actNext));
}

void ResultActAdvClear::Flow_ShowPhase2_Skip(Done actNext) {
    tweenScalePhase_2->Owner().SetActive(true);
    tweenScalePhase_2->StandAtEnd();
    actNext();
}

}  // namespace pimlo
