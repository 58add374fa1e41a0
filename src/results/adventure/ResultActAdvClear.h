#pragma once
#include "results/acts/ResultActBase.h"

namespace engine {
class AudioSource;
class TweenAlpha;
}  // namespace engine

namespace pimlo {

class ResultCoin;
class ResultMission;
class ResultRewardAdBase;
class ResultRewardAdv;
class ResultScoreBase;
class ResultStar;
class ResultStarGauge;

/// After a cleared stage: first how it was driven, then what that has brought.
class ResultActAdvClear : public ResultActBase {
    struct Description;

public:
    void Init() override;

private:
    void InitFlowPhase1();
    void InitFlowPhase2();

    void Flow_Score_Play(Done actNext);
    void Flow_Score_Skip(Done actNext);
    void Flow_Stamp_Play(Done actNext);
    void Flow_Stamp_Skip(Done actNext);
    void Flow_Mission_Play(Done actNext);
    void Flow_Mission_Skip(Done actNext);
    void Flow_HidePhase1_Play(Done actNext);
    void Flow_HidePhase1_Skip(Done actNext);
    void Flow_ShowPhase2_Play(Done actNext);
    void Flow_ShowPhase2_Skip(Done actNext);

    using Tween = engine::Ref<engine::UiTween>;
    using Sound = engine::Ref<engine::AudioSource>;
    Tween tweenScalePhase_1, tweenScalePhase_2;  // on the two groups; whatever else is missing is left out
    Tweens characterTweenList;
    Tween stageNoTw;
    Sound stageNoSfx, stageNoDoneSfx;
    engine::Ref<ResultStar> star;
    engine::Ref<ResultStarGauge> starGauge;
    engine::Ref<ResultScoreBase> resultScore;
    Tween stampClearTw;
    engine::Ref<engine::TweenAlpha> stampClearTwAlpha;
    Sound stampClearSfx;
    Tween tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultMission> mission;
    engine::Ref<ResultRewardAdv> reward;
    engine::Ref<ResultRewardAdBase> rewardAd;
    Tweens buttonTweenList;
};

}  // namespace pimlo
