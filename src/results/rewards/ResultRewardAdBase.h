#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"
#include "net/records/goods/TYPE_FILM.h"
#include "results/acts/Acts.h"

namespace engine {
class Button;
class JsonValue;
class UiTween;
}  // namespace engine

namespace pimlo {

class ResultRewardAdv;

/// Offers an additional reward for a video ad.
class ResultRewardAdBase : public engine::Component {
protected:
    struct Description;

public:
    virtual void Init(const engine::JsonValue& reply);
    void Disable();
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

    void OnClick_Ad();
    void OnClick_SkipRewardAct();

protected:
    void Awake() override;
    virtual TYPE_FILM GetRequestID() const = 0;  // where the ad is offered, for the server
    virtual std::string GetTrackID() const = 0;  // the same for analytics
    virtual void PlayRewardAct(Done onEnd) = 0;  // shows the reward
    virtual void SkipRewardAct(Done onEnd) = 0;

    std::vector<DReward> rewardList;

private:
    bool IsOffered() const;
    Done Leave();
    void ReportWatched();
    void OnSuccess_RequestReward(const engine::JsonValue&);

    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::Button> btnAd, btnSkipRewardAct;
    engine::Ref<engine::UiTween> tweenAct;
};

/// Offer after a cleared stage. The reward is added to those already shown.
class ResultRewardAdClear : public ResultRewardAdBase {
    struct Description;

protected:
    TYPE_FILM GetRequestID() const override { return TYPE_FILM::stageCleared; }
    std::string GetTrackID() const override { return "advC"; }
    void PlayRewardAct(Done onEnd) override;
    void SkipRewardAct(Done onEnd) override;

private:
    engine::Ref<ResultRewardAdv> rewardAdv;
};

}  // namespace pimlo
