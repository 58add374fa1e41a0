#pragma once
#include "results/acts/ResultActBase.h"

namespace engine {
class AudioSource;
class TweenAlpha;
}  // namespace engine

namespace pimlo {

class AdvStageRankDoor;
class PanelCrazyOpenDoor;
class ResultCoin;
class ResultMission;
class ResultRewardAdBase;
class ResultRewardAdv;
class ResultScoreBase;
class ResultStar;
class ResultStarGauge;

/// Sequence after a cleared stage. First phase: score and mission; second phase: rewards and ranking.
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
    void Flow_Pause_Play(Done actNext);
    void Flow_Pause_Skip(Done actNext) { actNext(); }
    void Flow_RewardChapterClear(Done actNext);

    using Tween = engine::Ref<engine::UiTween>;
    using Sound = engine::Ref<engine::AudioSource>;
    Tween tweenScalePhase_1, tweenScalePhase_2;  // on the groups of the two phases; the other members may be null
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
    engine::Ref<AdvStageRankDoor> rank;
    engine::Ref<PanelCrazyOpenDoor> panelCrazyOpen;
    engine::Ref<ResultRewardAdBase> rewardAd;
    Tweens buttonTweenList;
};

}  // namespace pimlo
