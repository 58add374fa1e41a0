#pragma once
#include "modes/GameModeBase.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class GhostManager;

/// Game mode for a race against recorded runs: four in the league, one in a duel.
class GameModeRace : public GameModeBase {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;
    void InitControls() override;
    void InitControls_OpenLoading() override;
    bool StartGame() override;
    void OnDead() override;
    void OnClear() override;
    void DestroyStage() override;

private:
    void EndRace();
    void TellResult() const;
    void ReportResult();
    engine::Routine ShowRaceResult(engine::JsonValue reply);

    engine::Ref<GhostManager> mgrGhost;
    double resultTime = 0;  // earliest time at which the result opens, even if the server has answered
};

}  // namespace pimlo
