#pragma once
#include "results/PanelResultBase.h"

namespace pimlo {

class Character3DView;
class Pet3DView;
class ResultCoin;
class ResultRewardAdBase;
class RetryButton;

/// A stage is lost, and nobody is angry. Sometimes the server lets the player try again right away.
class PanelGameFailStage : public PanelResultBase {
    struct Description;

public:
    void Init(bool retry, int coinAmount, const engine::JsonValue* reply);
    void LazyStart() override;
    void HideModels() { SetModelsActive(false); }
    void ShowModels() { SetModelsActive(true); }
    void ShowSample() override;

protected:
    void Fill(const engine::JsonValue& reply) override;
    void Leave() override;

private:
    void SetModelsActive(bool enabled);
    void HideOffer();
    engine::Routine OpenPopup_Retry(float delay);

    engine::Ref<RetryButton> btnRetry;
    engine::Ref<Character3DView> pimloView;
    engine::Ref<Pet3DView> petView;
    engine::Ref<ResultRewardAdBase> rewardAd;  // may be missing
    engine::Ref<ResultCoin> coin;
    bool gameRetry = false;
    int coinAmount = 0;
};

}  // namespace pimlo
