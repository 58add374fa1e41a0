#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

struct EGameEvent;

/// An adventure stage: counts points, stars and its mission, and reports how the run ended.
class GameModeStage : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    void InitControls_OpenLoading() override;
    bool StartGame() override { return StartCar(); }
    void UpdateGame() override;
    void OnEvent_GameEnd(EGameEvent& e) override;
    void OnDead() override;
    void OnClear() override;
    void CountResult(float time);  // with stars and mission
    void ReportClear(float time);
    engine::Routine ShowClear();  // once the server has answered

    TYPE_POPUP hudPanel, loadingPanel;

private:
    engine::Routine StartClearGFX();
};

}  // namespace pimlo
