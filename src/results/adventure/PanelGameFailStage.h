#pragma once
#include "results/PanelGameFailBase.h"

namespace pimlo {

class ResultRewardAdBase;

/// A stage is lost, and nobody is angry. Sometimes the server lets the player try again right away.
class PanelGameFailStage : public PanelGameFailBase {
    struct Description;

public:
    PanelGameFailStage() : PanelGameFailBase(LobbySceneType::Stage) {}
    void Init(bool retry, int coinAmount, const engine::JsonValue* reply);
    void LazyStart() override;
    void ShowSample() override;

protected:
    void Fill(const engine::JsonValue& reply) override;
    engine::SceneObject* Extra() override;
    void OnRetry() override;

private:
    engine::Routine OpenPopup_Retry(float delay);

    engine::Ref<ResultRewardAdBase> rewardAd;  // may be missing
    bool gameRetry = false;
    int coinAmount = 0;
};

}  // namespace pimlo
