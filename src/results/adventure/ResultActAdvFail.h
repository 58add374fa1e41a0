#pragma once
#include "results/acts/ResultActFailBase.h"

namespace pimlo {

class ResultCoin;
class ResultRewardAdBase;

/// Sequence after a lost stage: coins, reward for a video ad, buttons.
class ResultActAdvFail : public ResultActFailBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<engine::UiTween> tweenResult, tweenCoin;  // all of these members may be null
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRewardAdBase> rewardAd;
    Tweens tweenPosListButton;
};

}  // namespace pimlo
