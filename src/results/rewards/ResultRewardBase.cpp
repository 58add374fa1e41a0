/*
 * Reveals the rewards of a game one by one. ResultRewardBase first lets the frames appear, then
 * opens the items in a chain in which the end of one item starts the next. The chain keeps its
 * position in curActIndex and its final callback in onEnd, so a skip can take over in the middle.
 * An ad reward uses the same chain again with raised amounts.
 */
#include "results/rewards/ResultRewardBase.h"
#include <algorithm>
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/goods/DReward.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(ResultRewardItem) { FIELDS(stateList, icon, lblAmount, effects, sound); }
DESCRIBE(ResultRewardBase) { FIELDS(itemTweenScaleList, itemList); }
DESCRIBE(ResultRewardAdv) {}
DESCRIBE(ResultRewardCrazy) {}
DESCRIBE(ResultRewardRace) {}

// ---- ResultRewardItem

void ResultRewardItem::Awake() {
    StopEffect();
    // The longest effect counts: with effects of 1 and 2 seconds, Open() waits 0.3 x 2 = 0.6
    // seconds.
    for (const auto& effect : effects) maxDuration = std::max(maxDuration, effect->Duration());
    SetState(State::Off);
}

void ResultRewardItem::Init(const DReward& reward) {
    SetIcon(reward.icon);
    SetAmount(reward.amount);
}

void ResultRewardItem::SetAmount(int number) {
    amount = number;
    lblAmount->SetText(engine::Format("{0:N0}", amount));
}

void ResultRewardItem::SetIcon(const std::string& spriteName) { icon->SetSprite(spriteName); }

void ResultRewardItem::SetState(State state) {
    // The order of stateList must follow the enum: On at index 0, Off at index 1.
    for (std::size_t i = 0; i < stateList.size(); i++) stateList[i]->SetActive(i == std::size_t(state));
}

void ResultRewardItem::PlayAct(Done onEnd) {
    PlayEffect();
    sound->Play();
    opening = StartRoutine(Open(std::move(onEnd)));
}

engine::Routine ResultRewardItem::Open(Done onEnd) {
    const float flash = 0.3f * maxDuration;
    co_await Seconds{flash};
    // Writes the number again, because AddAmount() changes only the field and not the label.
    SetAmount(amount);
    SetState(State::On);
    onEnd();
}

void ResultRewardItem::SkipAct(Done onEnd) {
    // Also drops the callback held by Open(), so the chain isn't continued twice.
    StopRoutine(opening);
    // A sound started by PlayAct() goes on instead of beginning again.
    if (!sound->IsPlaying()) sound->Play();
    StopEffect();
    SetAmount(amount);
    SetState(State::On);
    onEnd();
}

void ResultRewardItem::PlayEffect() {
    for (const auto& effect : effects) {
        effect->Owner().SetActive(true);
        // Back to the start, as an ad reward plays the effects a second time.
        effect->SetTime(0);
        effect->Play();
    }
}

void ResultRewardItem::StopEffect() {
    for (const auto& effect : effects) {
        effect->Owner().SetActive(false);
        effect->Stop();
    }
}

// ---- ResultRewardBase

void ResultRewardBase::Awake() {
    for (const auto& tween : itemTweenScaleList) tween->StandAtStart();
}

void ResultRewardBase::Init(const std::vector<DReward>& rewardList) {
    // Rewards beyond the number of items are not shown.
    rewardNum = int(std::min(rewardList.size(), itemList.size()));
    curActIndex = 0;
    for (int i = 0; i < rewardNum; i++) itemList[std::size_t(i)]->Init(rewardList[std::size_t(i)]);
}

void ResultRewardBase::PlayAct(Done then) {
    onEnd = std::move(then);
    coroutineShow = StartRoutine(ShowItems());
}

engine::Routine ResultRewardBase::ShowItems() {
    for (const auto& tween : itemTweenScaleList) {
        tween->Run();
        co_await Seconds{tween->duration};
    }
    // Here the frame routine ends; from now on the items run their own routines.
    Reveal(0, &ResultRewardItem::PlayAct);
}

/// Reveals the items one after another, beginning at `index`. The first item is revealed even if there is no reward.
void ResultRewardBase::Reveal(int index, Act act) {
    // Remembered for SkipRest(), which begins with the item that is just being revealed.
    curActIndex = index;
    if (index > 0 && index >= rewardNum) {
        // Reset before the callback, so that a following ad reward or skip begins with the first
        // item.
        curActIndex = 0;
        return onEnd();
    }
    ResultRewardItem& item = *itemList[std::size_t(index)];
    item.Owner().SetActive(true);
    (item.*act)([this, index, act] { Reveal(index + 1, act); });
}

void ResultRewardBase::SkipRest(Done then) {
    // Replaces the callback given to PlayAct(), so only the one from the skip is called. If item 1
    // of three is opening, it is finished at once, then item 2, and at index 3 the chain ends.
    onEnd = std::move(then);
    Reveal(curActIndex, &ResultRewardItem::SkipAct);
}

void ResultRewardBase::SkipAct(Done then) {
    StopRoutine(coroutineShow);
    for (const auto& tween : itemTweenScaleList) tween->StandAtEnd();
    SkipRest(std::move(then));
}

void ResultRewardBase::PlayExtraRewardAct(const std::vector<DReward>& rewardList, Done then) {
    onEnd = std::move(then);
    // Only items that receive something are revealed again. With three rewards and one extra, the
    // chain covers item 0 alone, whose 100 and 50 then appear as 150.
    rewardNum = int(std::min(rewardList.size(), itemList.size()));
    for (int i = 0; i < rewardNum; i++) itemList[std::size_t(i)]->AddAmount(rewardList[std::size_t(i)].amount);
    Reveal(0, &ResultRewardItem::PlayAct);
}

void ResultRewardBase::SkipExtraRewardAct(Done then) { SkipRest(std::move(then)); }

void ResultRewardAdv::Init(const std::vector<DReward>& rewardList, const DReward& chapter) {
    // The chapter's reward stays out of the items and is kept as a separate copy for
    // GetChapterClearReward().
    ResultRewardBase::Init(rewardList);
    chapterClearReward = std::make_shared<DReward>(chapter);
}

}  // namespace pimlo
