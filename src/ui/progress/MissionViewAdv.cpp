/*
 * Fills the mission rows and, after a run, plays a chain of animations for a newly cleared
 * mission. InitWithAct() starts showTween, whose end starts the first row; there the glow tween
 * leads to the reward's flight, and the end of the flight reports the reward and calls back for
 * the next row. After the last row the caller's onActEnd runs.
 */
#include "ui/progress/MissionViewAdv.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

DESCRIBE(MissionViewAdvItem) {
    FIELDS(checkMark, checkNew, checkNewTween, lblDesc, imgReward, lblRewardCount, coinTarget, gemTarget, rewardTweenPosition,
           rewardTweenScale);
}
DESCRIBE(MissionViewAdv) { FIELDS(missionItems, showTween); }

// ---- one mission

void MissionViewAdvItem::Awake() {
    checkNewTween->onFinished.Add(this, &MissionViewAdvItem::PlayAct_MoveIcon);
    rewardTweenPosition->onFinished.Add(this, &MissionViewAdvItem::OnEndAct_MoveIcon);
    // Kept off so that they wait for PlayForward(), which the steps of the animation call in turn.
    for (engine::UiTween* tween :
         {static_cast<engine::UiTween*>(checkNewTween.Get()), static_cast<engine::UiTween*>(rewardTweenScale.Get()),
          static_cast<engine::UiTween*>(rewardTweenPosition.Get())}) {
        tween->SetEnabled(false);
    }
}

void MissionViewAdvItem::Init(std::shared_ptr<const DAdventureMission> mission, const std::string& desc, bool isNew) {
    missionInfo = std::move(mission);
    newClear = isNew;
    lblDesc->SetText(desc);
    const DReward* reward = missionInfo ? missionInfo->reward.get() : nullptr;
    if (imgReward && reward) imgReward->SetSprite(reward->icon);
    if (lblRewardCount && reward) lblRewardCount->SetText(std::to_string(reward->amount));
    checkNew->SetActive(false);
    // A newly cleared mission starts without its mark; PlayAct_NewClear() adds it.
    checkMark->SetActive(!newClear && missionInfo && missionInfo->isClear);
    if (!imgReward || !lblRewardCount) return;
    imgReward->Owner().SetActive(newClear);
    lblRewardCount->Owner().SetActive(newClear);
}

void MissionViewAdvItem::PlayAct_NewClear(Action next) {
    // Hidden rows and rows without news pass straight on, which keeps the chain going.
    if (!newClear || !Owner().IsActive()) return next();
    onEnd = std::move(next);
    checkMark->SetActive(true);
    checkNew->SetActive(true);
    checkNewTween->PlayForward();
}

void MissionViewAdvItem::PlayAct_MoveIcon() {
    const bool isCoin = missionInfo->reward->type == TYPE_REWARD::coin;
    // The icon and its target may have different parents, so the flight uses world positions.
    rewardTweenPosition->inWorld = true;
    rewardTweenPosition->from = rewardTweenPosition->Owner().Position();
    rewardTweenPosition->to = (isCoin ? coinTarget : gemTarget)->Position();
    rewardTweenPosition->PlayForward();
    rewardTweenScale->from = engine::Vec3(1);
    rewardTweenScale->to = engine::Vec3(0);
    rewardTweenScale->PlayForward();
}

void MissionViewAdvItem::OnEndAct_MoveIcon() {
    const DReward& reward = *missionInfo->reward;
    G::DispatchEvent(EventCreator::MoveEndNewClearedMissionIcon(reward.type, reward.amount));
    // Emptied before the call, so a callback that sets a new onEnd doesn't have it erased
    // afterwards.
    if (const Action next = std::exchange(onEnd, {})) next();
}

// ---- all missions

void MissionViewAdv::Awake() {
    showTween->onFinished.Add(this, &MissionViewAdv::PlayAct_NewClearNextMission);
    showTween->SetEnabled(false);
}

/// A stage has at most one mission, so only the first row can be visible.
void MissionViewAdv::Init() {
    const DAdventureStage& stage = *G::LOBBY_ADV->stage;
    // Without player data or an earlier record the mission counts as cleared before, so nothing is
    // animated. With a recorded false and isClear now true, the row is new.
    const bool wasClear = !G::ME || G::ME->missionClearBeforeAdv.empty() || G::ME->missionClearBeforeAdv[0];
    for (std::size_t i = 0; i < missionItems.size(); i++) missionItems[i]->Owner().SetActive(i == 0);
    missionItems[0]->Init(stage.mission, stage.descMission, stage.mission && stage.mission->isClear && !wasClear);
}

void MissionViewAdv::InitWithAct(Action onEnd) {
    Init();
    onActEnd = std::move(onEnd);
    showTween->PlayForward();
}

void MissionViewAdv::PlayAct_NewClearNextMission() {
    // The index starts at -1. With three rows the calls handle rows 0, 1 and 2, and the fourth
    // ends the animation.
    if (++curActMissionIndex >= int(missionItems.size())) return onActEnd();
    // The row may call back after this view is destroyed, hence the check of `self`.
    missionItems[std::size_t(curActMissionIndex)]->PlayAct_NewClear([self = engine::Ref(this)] {
        if (self) self->PlayAct_NewClearNextMission();
    });
}

}  // namespace pimlo
