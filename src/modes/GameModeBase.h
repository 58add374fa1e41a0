#pragma once
#include <memory>
#include <string>
#include "core/scenes/BaseScene.h"
#include "engine/math/Math.h"

namespace pimlo {

class CarActor;
class CounterBase;
class GameCamera;
class GameFX;
class LapManager;
class PanelGameUiBase;
class ScoreManager;
class TrackManager;
struct EGameEvent;
struct EUIEvent;

/// The root of a game's scene: owns the track, the car and all that counts in one game. Each mode is a class of its own; the mode
/// begins with `InitOnAwake`, and what follows calls its operations in this order: InitControls, InitGame, StartGame, UpdateGame,
/// then OnClear or OnDead.
class GameModeBase : public BaseScene {
    struct Description;

public:
    GameModeBase();
    ~GameModeBase() override;

    /// The stage is loaded, and the game may advance.
    bool IsReady() const;
    /// True also where no car is driven.
    bool IsActorReady() const;
    bool IsActorDead() const;

    // ---- handed on to camera and HUD
    void SetCameraFollowTarget(engine::SceneObject& target);
    void ShakeCamera(float seconds, bool useRotation);
    void UpdateStatus();  // what the HUD shows, at once
    void SpawnComboMessage(int combo);
    void SpawnNormalScoreMessage(int score, engine::Vec3 at);
    void SpawnBigScoreMessage(int score, engine::Vec3 at);
    void SpawnComboScoreMessage(int score, engine::Vec3 at);
    void ShowItemAlert(TYPE_ITEM type, float seconds);

    void ProcApplicationPause() override;
    void ProcApplicationResume() override;
    void ProcCheckServiceStatus_Complete() override;
    void InitScene() override;

    engine::Ref<CarActor> ctlCar;
    engine::Ref<GameFX> ctlFx;
    engine::Ref<GameCamera> ctlCamera;
    engine::Ref<PanelGameUiBase> ctlBaseUI;
    std::unique_ptr<TrackManager> mgrTrack;
    std::unique_ptr<LapManager> mgrLap;
    std::unique_ptr<ScoreManager> mgrScore;
    bool isStageLoaded = false;
    bool isStarted = false;  // the race
    bool isClear = false;    // how it ended

protected:
    void InitOnAwake(TYPE_GAME_MODE mode);
    virtual void InitControls();
    virtual void InitGame();
    virtual bool StartGame() { return false; }  // may the game advance? The first time, it starts the race
    virtual void UpdateGame() {}
    virtual void OnDead();
    virtual void OnClear() {}
    virtual void OnClick_ExitInGame(EUIEvent&) {}
    void Update() override;

    void BuildStage();
    void SetStageLoadCompleted();
    void InitControls_End();
    void OnEvent_GameOver(EGameEvent& e);
    void OnEvent_BatteryRevive(EGameEvent& e);
    void OnEvent_Revive(EGameEvent& e);

    std::string roadPath;

private:
    bool CanUpdatingStatus();
    engine::Routine LazyInitControls();
    engine::Routine StartCountDown();
    engine::Routine RefreshStatus();
    engine::Routine OnDeadYield(float seconds);
    engine::Routine ProcBatteryRevive();

    CounterBase* CreateCounter(bool isStart);
    void HideAllStartCounter();
    void OnEvent_GameReady(EGameEvent& e);
    void OnEnd_Counter(bool isStart);
    void OnEvent_GameStart(EGameEvent& e);
    void OnEvent_GameResume(EGameEvent& e);
    void OnUIEvent_ChangeGameQuality(EUIEvent& e);
    void GoOn();  // with a countdown, or the pause panel that is still owed

    bool startCountDown = false, startUpdatingStatus = false;
    engine::Ref<CounterBase> startCounterFirst, startCounterResume;
};

}  // namespace pimlo
