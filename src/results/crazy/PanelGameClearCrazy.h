#pragma once
#include "results/PanelResultBase.h"

namespace pimlo {

class MyCharacter3DView;
class MyPet3DView;
class ProgressState_Crazy;
class ResultCoin;
class ResultRewardCrazy;

/// Result of a cleared stage in a crazy-mode chapter. Leads to the next stage, or completes the chapter.
class PanelGameClearCrazy : public PanelResultBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply) { Present(&reply); }
    void OnClick_NextStage();
    void ShowSample() override;

protected:
    void Fill(const engine::JsonValue& reply) override;
    void Leave() override;

private:
    void InitButtons(bool isLastStep);

    engine::Ref<engine::Button> btnNextStage, btnClear;  // btnClear is the only button after the last stage
    engine::Ref<ProgressState_Crazy> state;
    engine::Ref<ResultCoin> resultCoin;
    engine::Ref<MyCharacter3DView> pimloView;
    engine::Ref<MyPet3DView> petView;
    engine::Ref<ResultRewardCrazy> gameReward;
};

}  // namespace pimlo
