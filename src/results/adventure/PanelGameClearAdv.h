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

/// Result of a cleared adventure stage. Leads to the next stage, to a retry, or back to the map.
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
    engine::Ref<ResultMission> mission;  // this and the following members may be null
    engine::Ref<ResultRewardAdv> gameReward;
    engine::Ref<ResultStar> star;
    engine::Ref<ResultStarGauge> starGauge;
    engine::Ref<ResultRewardAdBase> rewardAd;
    engine::Ref<AdvStageRankDoor> advStageRank;
    engine::Ref<PanelCrazyOpenDoor> panelCrazyOpen;
    engine::Ref<ShareButton> btnShare;
    engine::Ref<engine::SceneObject> facebookInfo, facebookLogin, invite;  // shown to players without friends in the game
    engine::Ref<engine::Button> btnFacebook, btnInvitation;
};

}  // namespace pimlo
