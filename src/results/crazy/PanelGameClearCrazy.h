#pragma once
#include "results/PanelResultBase.h"

namespace pimlo {

class MyCharacter3DView;
class MyPet3DView;
class ProgressState_Crazy;
class ResultCoin;
class ResultRewardCrazy;

/// A step of a crazy chapter is cleared: on to the next one, or the chapter is complete.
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

    engine::Ref<engine::Button> btnNextStage, btnClear;  // the latter stands alone after the last step
    engine::Ref<ProgressState_Crazy> state;
    engine::Ref<ResultCoin> resultCoin;
    engine::Ref<MyCharacter3DView> pimloView;
    engine::Ref<MyPet3DView> petView;
    engine::Ref<ResultRewardCrazy> gameReward;
};

}  // namespace pimlo
