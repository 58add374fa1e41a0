#pragma once
#include "modes/GameModeStage.h"

namespace pimlo {

class BossClearActor;
class BossControl;
struct EGameEvent;

/// Game mode for the last stage of a chapter. It ends when the boss is beaten, not at a gate.
class GameModeStage10 : public GameModeStage {
    struct Description;

public:
    void InitScene() override;
    void ProcCheckServiceStatus_Complete() override;

protected:
    void Awake() override;
    void InitControls_OpenLoading() override;
    void InitGame() override;
    void UpdateGame() override;
    void OnEvent_GameEnd(EGameEvent& e) override;
    void BeginRevive() override;
    void OnDead() override;
    void OnClear() override;

private:
    engine::Routine WaitBossReady();
    void BeginTheEnd();
    void OnStartFinishAttackToBoss(EGameEvent&) { BeginTheEnd(); }
    void OnEndBossClearAct(EGameEvent&);
    engine::Routine StartClearGFX();
    void OnCrashFinishAttackToBoss(EGameEvent&);

    engine::Ref<BossControl> boss;
    engine::Ref<BossClearActor> clearActor;
    int clearTime = 0;                     // whole seconds of the run when the final blow started
    bool startFinishAttackToBoss = false;  // the final blow is under way: the time no longer counts
};

}  // namespace pimlo
