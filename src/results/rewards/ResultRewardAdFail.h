#pragma once
#include "results/rewards/ResultRewardAdBase.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// After a lost run: a popup shows what the film has brought. Each time somebody else holds up the offer.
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
    int GetRequestID() const override { return int(TYPE_FILM::stageLost); }
    std::string GetTrackID() const override { return "advF"; }
};

class ResultRewardAdFailRace : public ResultRewardAdFail {
    struct Description;

protected:
    int GetRequestID() const override { return int(TYPE_FILM::raceLost); }
    std::string GetTrackID() const override { return "r5F"; }
};

/// Pictures of what a film would bring, for whoever asks before it. A template's buttons may show and hide it.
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
