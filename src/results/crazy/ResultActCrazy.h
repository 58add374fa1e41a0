#pragma once
#include "results/acts/ResultActFailBase.h"

namespace pimlo {

class ProgressState_Crazy;
class ResultCoin;
class ResultRewardCrazy;
class ResultRewardLucky;

/// After a cleared step of a crazy chapter: how far it goes already, then what it has brought.
class ResultActCrazyClear : public ResultActBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<engine::UiTween> tweenResult, tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ProgressState_Crazy> process;
    engine::Ref<engine::UiTween> tweenPhase_1, tweenPhase_2;  // on the two groups
    engine::Ref<ResultRewardCrazy> reward;
    Tweens buttonTweenList, characterTweenList;
};

/// After a lost one.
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
