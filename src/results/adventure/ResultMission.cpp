/*
 * Shows the mission's goal, whether it was met, and the reward for it, as one act that can be
 * played or skipped.
 */
#include "results/adventure/ResultMission.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/BaseScene.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

DESCRIBE(ResultMission) { FIELDS(tweenShow, tweenSuccessMark, failMark, lblGoal, missionReward, rewardIcon, rewardAmountActor); }

void ResultMission::Init(const std::vector<DReward>& rewardList) {
    // A reward implies success. With an empty list and mission "1", the success mark appears but
    // the reward stays hidden.
    missionSuccess = !rewardList.empty() || Game::result->mission == "1";
    missionReward->SetActive(!rewardList.empty());
    if (!rewardList.empty()) InitReward(rewardList.front());
    tweenShow->StandAtStart();
    tweenSuccessMark->StandAtStart();
    tweenSuccessMark->Owner().SetActive(missionSuccess);
    failMark->SetActive(!missionSuccess);
    lblGoal->SetText(G::LOBBY_ADV->stage->descMission);
}

void ResultMission::InitReward(const DReward& reward) {
    rewardIcon->SetSprite(reward.icon);
    rewardAmount = reward.amount;
    rewardAmountActor->Init(0);
}

// The steps are chained by callbacks: the goal appears, the amount counts up, then the success
// mark follows and ends the act. A failed mission ends after the first step.
void ResultMission::PlayAct(Done onEnd) {
    tweenShow->Run([this, onEnd] {
        if (!missionSuccess) return onEnd();
        rewardAmountActor->Plus(rewardAmount, 0.2f, [this, onEnd] { tweenSuccessMark->Run(onEnd); });
    });
}

void ResultMission::SkipAct(Done onEnd) {
    tweenShow->StandAtEnd();
    if (missionSuccess) tweenSuccessMark->StandAtEnd();
    // The count is stopped before the final amount is set, so that it doesn't go on from there.
    rewardAmountActor->Stop();
    rewardAmountActor->SetNumberDirectly(rewardAmount);
    // Leaves the final state on screen for 0.1 s before the next act.
    StartRoutine(BaseScene::DoAfterDelay(0.1f, std::move(onEnd)));
}

}  // namespace pimlo
