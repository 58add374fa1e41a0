#pragma once
#include "results/rewards/ResultRewardAdBase.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// Offer after a lost run. A popup shows the reward. The character that presents the offer is chosen at random.
class ResultRewardAdFail : public ResultRewardAdBase {
protected:
    struct Description;

public:
    void Init(const engine::JsonValue& reply) override;

protected:
    void PlayRewardAct(Done onEnd) override;
    void SkipRewardAct(Done onEnd) override { onEnd(); }

private:
    std::vector<engine::Ref<engine::SceneObject>> txPimloList;
};

class ResultRewardAdFailAdv : public ResultRewardAdFail {
    struct Description;

protected:
    TYPE_FILM GetRequestID() const override { return TYPE_FILM::stageLost; }
    std::string GetTrackID() const override { return "advF"; }
};

class ResultRewardAdFailRace : public ResultRewardAdFail {
    struct Description;

protected:
    TYPE_FILM GetRequestID() const override { return TYPE_FILM::raceLost; }
    std::string GetTrackID() const override { return "r5F"; }
};

/// Pictures of the rewards for a video ad, for dialogs that ask before it. Buttons in templates can call Show() and Hide().
class ResultRewardAdFailConfirm : public engine::Component {
    struct Description;

public:
    void Init(const std::vector<DReward>& rewardList);
    void Show();
    void Hide();

private:
    engine::Ref<engine::SceneObject> root;
    std::vector<engine::Ref<engine::Sprite>> iconList;
};

}  // namespace pimlo
