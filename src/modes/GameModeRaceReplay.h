#pragma once
#include "modes/GameModeBase.h"

namespace pimlo {

class GhostManager;
struct EGameEvent;
struct EUIEvent;

/// Game mode that replays a race for watching. All cars are ghosts; there is no player's car, score or mission.
class GameModeRaceReplay : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    void InitControls_OpenLoading() override;
    bool StartGame() override;
    bool CanUpdatingStatus() override;
    void UpdateGame() override;
    void OnEvent_GameOver(EGameEvent& e) override;
    void OnDestroyAfter() override;
    void OnClick_ExitInGame(EUIEvent&) override { EndReplay(); }

private:
    void EndReplay();

    engine::Ref<GhostManager> mgrGhost;
};

}  // namespace pimlo
