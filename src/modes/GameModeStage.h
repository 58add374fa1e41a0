#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

enum class TYPE_POPUP;

/// An adventure stage: counts points, stars and its mission, and reports how the run ended.
class GameModeStage : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void OnDestroyAfter() override;
    void InitControls() override;
    bool StartGame() override;
    void UpdateGame() override;
    void OnDead() override;
    void OnClear() override;
    void OnClick_RetryInPausePanel(EUIEvent&) override { EndRun(false); }
    void OnClick_ExitInGame(EUIEvent&) override { EndRun(false); }

private:
    void CreateCar();
    void OpenHud();
    void InitControls_OpenLoading();
    void OnEvent_GameEnd(EGameEvent& e);
    void FillResult();
    void StopRecording();
    engine::Routine StartClearGFX();
    void RollOut();
    void OnEndOpeningWholePopup(EUIEvent& e);

    bool isTrial = false;  // no server has started this game: somebody only tries a stage, and nobody is told how it ends
};

}  // namespace pimlo
