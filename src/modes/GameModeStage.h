#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

/// An adventure stage: counts points and stars, and reports how the run ended.
class GameModeStage : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    bool StartGame() override;
    void OnDead() override;
    void OnClear() override;
    void OnClick_ExitInGame(EUIEvent&) override { OnDead(); }

private:
    void CreateCar();
    void OnEvent_GameEnd(EGameEvent& e);
    void FillResult(bool clear);
    void ShowResult();
    engine::Routine StartClearGFX();
};

}  // namespace pimlo
