#pragma once
#include "results/PanelGameFailBase.h"

namespace pimlo {

class ResultRewardAdBase;

/// Result of a lost adventure stage. The server can offer an immediate retry.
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

    engine::Ref<ResultRewardAdBase> rewardAd;  // may be null
    bool gameRetry = false;
    int coinAmount = 0;
};

}  // namespace pimlo
