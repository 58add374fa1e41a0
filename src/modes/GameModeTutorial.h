#pragma once
#include "engine/text/Json.h"
#include "modes/GameModeBase.h"

namespace pimlo {

struct DCar;
struct EGameEvent;
struct EUIEvent;

/// Game mode for a new player's first drive. Requests its stage from the server itself. Any end counts as a success, and the result is not
/// reported.
class GameModeTutorial : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    void InitControls_OpenLoading() override;
    bool StartGame() override;
    void OnEvent_GameEnd(EGameEvent& e) override;
    void OnDead() override;
    void OnClear() override;
    void OnClick_RetryInPausePanel(EUIEvent&) override { EndRun(true); }
    void OnClick_ExitInGame(EUIEvent&) override { EndRun(true); }

private:
    void InitScene_Complete(const engine::JsonValue& reply);
    engine::Routine StartClearGFX();

    std::shared_ptr<DCar> tutorialCar;
};

}  // namespace pimlo
