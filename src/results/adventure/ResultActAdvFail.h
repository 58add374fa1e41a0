#pragma once
#include "results/acts/ResultActFailBase.h"

namespace pimlo {

class ResultCoin;
class ResultRewardAdBase;

/// After a lost stage: what it has brought nevertheless, and another try.
class ResultActAdvFail : public ResultActFailBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<engine::UiTween> tweenResult, tweenCoin;  // all of these may be missing
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRewardAdBase> rewardAd;
    Tweens tweenPosListButton;
};

}  // namespace pimlo
