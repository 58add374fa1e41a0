#pragma once
#include "results/acts/ResultActFailBase.h"

namespace pimlo {

class RaceRankBase;
class ResultCoin;
class ResultGlobalRank;
class ResultMyRank;
class ResultRankPoint;
class ResultRewardAdBase;
class ResultRewardLucky;
class ResultRewardRace;

/// Base of the sequences after a won race: result, rise in the global ranking if there is one, rewards.
class ResultActRaceClear : public ResultActBase {
protected:
    struct Description;

    /// Adds all phases. `first` holds the opening acts of the first one.
    void AddPhases(std::vector<Schedule> first);

    engine::Ref<engine::UiTween> tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRankPoint> rankPoint;

private:
    Tweens phaseList;  // on the three screens: the first one disappears, the others appear
    engine::Ref<ResultGlobalRank> resultGlobalRank;
    engine::Ref<ResultRewardRace> resultReward;
    Tweens tweenListButton;
};

/// Sequence after a won duel.
class ResultActRace2Clear : public ResultActRaceClear {
    struct Description;

public:
    void Init() override;

private:
    Tweens tweenListCharacter, tweenListProfile;
    engine::Ref<ResultMyRank> result;
};

/// Sequence after a league race that has brought the player onto the podium. The third place appears first.
class ResultActRace5Clear : public ResultActRaceClear {
    struct Description;

public:
    void Init() override;

private:
    Schedule ShowCharacter(std::size_t place);

    Tweens tweenPosListCharacter;  // third, second, first place; shadowList has the same order
    std::vector<engine::Ref<engine::SceneObject>> shadowList;
    engine::Ref<ResultMyRank> myRank;
    engine::Ref<RaceRankBase> rank;
};

/// Sequence after a lost duel.
class ResultActRace2Fail : public ResultActFailBase {
    struct Description;

public:
    void Init() override;

private:
    Tweens tweenListProfile;
    engine::Ref<ResultMyRank> result;
    engine::Ref<engine::UiTween> tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRankPoint> rankPoint;
    engine::Ref<ResultRewardLucky> rewardLucky;
    Tweens tweenListButton;
};

/// Sequence after a league race without a place on the podium.
class ResultActRace5Fail : public ResultActFailBase {
    struct Description;

public:
    void Init() override;

private:
    engine::Ref<ResultMyRank> myRank;
    engine::Ref<engine::UiTween> tweenPosCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRankPoint> rankPoint;
    engine::Ref<RaceRankBase> rank;
    engine::Ref<ResultRewardAdBase> rewardAd;
    Tweens tweenPosListButton;
};

}  // namespace pimlo
