#pragma once
#include "results/PanelResultBase.h"

namespace pimlo {

class Character3DView;
class Pet3DView;
class RaceRankBase;
class ResultCoin;
class ResultGlobalRank;
class ResultMyRank;
class ResultRankPoint;
class ResultRewardAdBase;
class ResultRewardLucky;
class ResultRewardRace;
class ShareButton;

/// A race is over. Victories have gifts and a climb among all racers, defeats a comfort.
class PanelGameResultRace : public PanelResultBase {
protected:
    struct Description;

public:
    void Init(const engine::JsonValue& reply, bool isClear);  // whether the player has reached the goal
    virtual void OnClick_Retry() = 0;

protected:
    void Fill(const engine::JsonValue& reply) override;
    void Leave() override;
    virtual void InitRacers() = 0;
    bool rewardsVictory() const { return bool(resultReward); }

    static constexpr const char *WON = "Clear", *LOST = "Cry";
    engine::Ref<ResultMyRank> myRank;

private:
    void InitRankPoint(bool hasReset);

    engine::Ref<engine::Button> btnRetry;
    engine::Ref<ShareButton> btnShare;
    engine::Ref<ResultCoin> resultCoin;
    engine::Ref<ResultRankPoint> rankPoint;
    engine::Ref<RaceRankBase> rank;
    engine::Ref<ResultRewardRace> resultReward;  // of these four a panel has those that it needs
    engine::Ref<ResultGlobalRank> resultGlobalRank;
    engine::Ref<ResultRewardLucky> rewardLucky;
    engine::Ref<ResultRewardAdBase> rewardAd;
    bool isClear = false;
};

/// Two have raced: a friend, or somebody who takes revenge.
class PanelGameResultRace2 : public PanelGameResultRace {
    struct Description;

public:
    void OnClick_Retry() override;
    void ShowSample() override;

protected:
    void InitRacers() override;
    void OnEndAllAct() override;

private:
    void InitChallengeMsg();

    std::vector<engine::Ref<Character3DView>> pimloList;  // the player first
    std::vector<engine::Ref<Pet3DView>> petList;
    engine::Ref<engine::SceneObject> msgChallenge, titleVs, titleChallenge;
};

/// Five have raced for the league.
class PanelGameResultRace5 : public PanelGameResultRace {
    struct Description;

public:
    void OnClick_Retry() override;
    void ShowSample() override;

protected:
    void InitRacers() override;

private:
    static constexpr int PODIUM = 3;                              // places on it
    static constexpr int CALM_MODEL = 35;                         // this character does not cheer
    std::vector<engine::Ref<Character3DView>> characterViewList;  // on the podium by place, else only the player
    std::vector<engine::Ref<engine::SceneObject>> podiumLightList;
};

}  // namespace pimlo
