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

/// A race that was won: how it went, the climb among all racers if there was one, and what it has brought.
class ResultActRaceClear : public ResultActBase {
protected:
    struct Description;

    /// The screens after the first one, which begins with these acts.
    void AddPhases(std::vector<Schedule> first);

    engine::Ref<engine::UiTween> tweenCoin;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultRankPoint> rankPoint;

private:
    void PlayAct_RankPoint(Done onEnd);
    void SkipAct_RankPoint(Done onEnd);

    Tweens phaseList;  // on the three screens: the first one leaves, the others come
    engine::Ref<ResultGlobalRank> resultGlobalRank;
    engine::Ref<ResultRewardRace> resultReward;
    Tweens tweenListButton;
};

/// Two have raced.
class ResultActRace2Clear : public ResultActRaceClear {
    struct Description;

public:
    void Init() override;

private:
    Tweens tweenListCharacter, tweenListProfile;
    engine::Ref<ResultMyRank> result;
};

/// Three stand on the podium: the third comes first.
class ResultActRace5Clear : public ResultActRaceClear {
    struct Description;

public:
    void Init() override;

private:
    Schedule ShowCharacter(std::size_t place);

    Tweens tweenPosListCharacter;  // third, second, first; so are the shadows
    std::vector<engine::Ref<engine::SceneObject>> shadowList;
    engine::Ref<ResultMyRank> myRank;
    engine::Ref<RaceRankBase> rank;
};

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
