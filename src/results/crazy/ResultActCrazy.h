#pragma once
#include "results/acts/ResultActFailBase.h"

namespace pimlo {

class ProgressState_Crazy;
class ResultCoin;
class ResultRewardCrazy;
class ResultRewardLucky;

/// Sequence after a cleared crazy-mode stage. First phase: progress and coins; second phase: reward.
class ResultActCrazyClear : public ResultActBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<engine::UiTween> tweenResult, tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ProgressState_Crazy> process;
    engine::Ref<engine::UiTween> tweenPhase_1, tweenPhase_2;  // on the groups of the two phases
    engine::Ref<ResultRewardCrazy> reward;
    Tweens buttonTweenList, characterTweenList;
};

/// Sequence after a lost crazy-mode stage.
class ResultActCrazyFail : public ResultActFailBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<engine::UiTween> tweenResult, tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ProgressState_Crazy> process;
    engine::Ref<ResultRewardLucky> rewardLucky;
    Tweens tweenPosListButton;
};

}  // namespace pimlo
