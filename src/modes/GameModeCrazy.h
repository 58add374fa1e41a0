#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

/// Game mode for one stage of a crazy chapter. After a defeat it leaves the stage's id in DCrazyLobby, for the lobby.
class GameModeCrazy : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    void InitControls_OpenLoading() override;
    bool StartGame() override { return StartCar(); }
    void OnDead() override;
    void OnClear() override;

private:
    void CountResult();
    void StopRecording() const;
    engine::Routine StartClearGFX();
};

}  // namespace pimlo
