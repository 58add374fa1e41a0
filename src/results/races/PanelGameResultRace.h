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

/// Base of the race results. A victory shows rewards and the rise in the global ranking, a defeat a smaller reward.
class PanelGameResultRace : public PanelResultBase {
protected:
    struct Description;

public:
    void Init(const engine::JsonValue& reply, bool isClear);  // isClear: the player has reached the goal
    virtual void OnClick_Retry() = 0;

protected:
    void Fill(const engine::JsonValue& reply) override;
    void Leave() override;
    virtual void InitRacers() = 0;
    bool rewardsVictory() const { return bool(resultReward); }

    static constexpr const char *WON = "Clear", *LOST = "Cry";  // clips of the characters
    engine::Ref<ResultMyRank> myRank;

private:
    void InitRankPoint(bool hasReset);

    engine::Ref<engine::Button> btnRetry;
    engine::Ref<ShareButton> btnShare;
    engine::Ref<ResultCoin> resultCoin;
    engine::Ref<ResultRankPoint> rankPoint;
    engine::Ref<RaceRankBase> rank;
    engine::Ref<ResultRewardRace> resultReward;  // this and the next three members may be null
    engine::Ref<ResultGlobalRank> resultGlobalRank;
    engine::Ref<ResultRewardLucky> rewardLucky;
    engine::Ref<ResultRewardAdBase> rewardAd;
    bool isClear = false;
};

/// Result of a duel.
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

/// Result of a league race with five racers.
class PanelGameResultRace5 : public PanelGameResultRace {
    struct Description;

public:
    void OnClick_Retry() override;
    void ShowSample() override;

protected:
    void InitRacers() override;

private:
    static constexpr int PODIUM = 3;                              // number of its places
    static constexpr int CALM_MODEL = 35;                         // this character plays "Pause" instead of WON
    std::vector<engine::Ref<Character3DView>> characterViewList;  // by place if the player is on the podium, otherwise the player only
    std::vector<engine::Ref<engine::SceneObject>> podiumLightList;
};

}  // namespace pimlo
