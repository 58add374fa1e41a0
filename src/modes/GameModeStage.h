#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

struct EGameEvent;

/// Game mode for an adventure stage. Counts score, stars and the mission, and reports the result to the server.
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
    void CountResult(float time);  // fills Game::result, including stars and mission
    void ReportClear(float time);
    engine::Routine ShowClear();  // waits for the server's answer, then opens the result panel

    TYPE_POPUP hudPanel, loadingPanel;

private:
    engine::Routine StartClearGFX();
};

}  // namespace pimlo
