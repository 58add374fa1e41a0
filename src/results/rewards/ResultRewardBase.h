#pragma once
#include <memory>
#include <vector>
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "results/acts/Acts.h"

namespace engine {
class AudioSource;
class Label;
class ParticleSystem;
class Sprite;
class UiTween;
}  // namespace engine

namespace pimlo {

struct DReward;

/// One reward of a game. Closed until it is revealed by PlayAct() or SkipAct().
class ResultRewardItem : public engine::Component {
    struct Description;

public:
    enum class State { On, Off };

    void Init(const DReward& reward);
    void SetAmount(int amount);
    void AddAmount(int more) { amount += more; }  // displayed when the item is revealed next
    void SetIcon(const std::string& spriteName);
    void SetState(State state);
    float GetEffectDuration() const { return maxDuration; }  // seconds

    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

protected:
    void Awake() override;

private:
    engine::Routine Open(Done onEnd);
    void PlayEffect();
    void StopEffect();

    std::vector<engine::Ref<engine::SceneObject>> stateList;  // one for each State
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> lblAmount;
    std::vector<engine::Ref<engine::ParticleSystem>> effects;  // at least one; the longest determines the duration
    engine::Ref<engine::AudioSource> sound;
    engine::RoutineHandle opening;
    int amount = 0;
    float maxDuration = 0;
};

/// Rewards of a game, revealed one after another. The template needs one item for each reward that the server can send.
class ResultRewardBase : public engine::Component {
protected:
    struct Description;

public:
    void Init(const std::vector<DReward>& rewardList);
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

    /// Adds the rewards for a video ad to those already shown, the first one to the first item, and so on.
    void PlayExtraRewardAct(const std::vector<DReward>& rewardList, Done onEnd);
    void SkipExtraRewardAct(Done onEnd);

protected:
    void Awake() override;

private:
    using Act = void (ResultRewardItem::*)(Done);
    engine::Routine ShowItems();
    void Reveal(int index, Act act);
    void SkipRest(Done onEnd);

    std::vector<engine::Ref<engine::UiTween>> itemTweenScaleList;  // frames of the items, which appear before the rewards
    std::vector<engine::Ref<ResultRewardItem>> itemList;
    int rewardNum = 0, curActIndex = 0;
    engine::RoutineHandle coroutineShow;
    Done onEnd = [] {};
};

/// Rewards of an adventure stage. The last stage of a chapter has an additional one, which a popup shows.
class ResultRewardAdv : public ResultRewardBase {
    struct Description;

public:
    using ResultRewardBase::Init;
    void Init(const std::vector<DReward>& rewardList, const DReward& chapterClearReward);
    const DReward* GetChapterClearReward() const { return chapterClearReward.get(); }  // may be null

private:
    std::shared_ptr<const DReward> chapterClearReward;
};

class ResultRewardCrazy : public ResultRewardBase {
    struct Description;
};

class ResultRewardRace : public ResultRewardBase {
    struct Description;
};

}  // namespace pimlo
