#pragma once
#include "results/PanelResultBase.h"

namespace pimlo {

class AdvStageRankDoor;
class MyCharacter3DView;
class MyPet3DView;
class PanelCrazyOpenDoor;
class ResultCoin;
class ResultMission;
class ResultRewardAdBase;
class ResultRewardAdv;
class ResultScoreBase;
class ResultStar;
class ResultStarGauge;
class RetryButton;
class ShareButton;

/// A stage is cleared. From here the player goes on to the next one, drives it again, or looks at the map.
class PanelGameClearAdv : public PanelResultBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply) { Present(&reply); }
    void ShowSample() override;

    void OnClick_NextStage();
    void OnClick_OpenUpdateSoonPanel();
    void OnClick_Facebook();
    void OnClick_Invite();

protected:
    void Fill(const engine::JsonValue& reply) override;
    void Leave() override;

private:
    void InitButtons();
    void InitFacebookInfo();
    void InitGameReward(const engine::JsonValue& reply);
    void SetRetryBtnActive(bool isEnabled);
    void SetNextStageBtnActive(bool isEnabled, bool isFinalStageClearFirst);

    engine::Ref<RetryButton> btnRetry;
    engine::Ref<engine::Button> btnNextStage;
    engine::Ref<MyCharacter3DView> pimloView;
    engine::Ref<MyPet3DView> petView;
    engine::Ref<ResultScoreBase> resultScore;
    engine::Ref<ResultCoin> coin;
    engine::Ref<ResultMission> mission;  // this and what follows may be missing
    engine::Ref<ResultRewardAdv> gameReward;
    engine::Ref<ResultStar> star;
    engine::Ref<ResultStarGauge> starGauge;
    engine::Ref<ResultRewardAdBase> rewardAd;
    engine::Ref<AdvStageRankDoor> advStageRank;
    engine::Ref<PanelCrazyOpenDoor> panelCrazyOpen;
    engine::Ref<ShareButton> btnShare;
    engine::Ref<engine::SceneObject> facebookInfo, facebookLogin, invite;  // whoever has no friends here is told where they come from
    engine::Ref<engine::Button> btnFacebook, btnInvitation;
};

}  // namespace pimlo
