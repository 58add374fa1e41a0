#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "core/scenes/BaseScene.h"
#include "engine/math/Math.h"

namespace pimlo {

class CarActor;
class CounterBase;
class GameCamera;
class GameFX;
class LapManager;
class MissionManager;
class PanelGameLoadingBase;
class PanelGameUiBase;
class PerfectClearChecker;
class ScoreManager;
class TrackManager;
struct EGameEvent;
struct ETutorialEvent;
struct EUIEvent;
struct GameCameraSetting;
enum class TYPE_POPUP;

/// The root of a game's scene: owns the track, the car and all that counts in one game. Each mode is a class of its own; the mode
/// begins with `InitOnAwake`, and what follows calls its operations in this order: InitScene, InitControls, InitGame, StartGame,
/// UpdateGame in every frame, then OnClear or OnDead, once.
class GameModeBase : public BaseScene {
    struct Description;

public:
    GameModeBase();
    ~GameModeBase() override;
    static GameModeBase* OfScene();  // none outside of games

    /// The stage is loaded, and the game may advance.
    bool IsReady() const;
    // Where no car is driven, there is always one ready and none dead.
    bool IsActorReady() const;
    bool IsActorDead() const;
    bool HasEnded() const { return hasEnded; }

    // ---- handed on to camera and HUD
    void SetCameraFollowTarget(engine::SceneObject& target);
    void ResetSetting(const GameCameraSetting& setting);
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
    void CheckAssetBundle(Action) override { InitScene(); }
    void InitScene() override;

    engine::Ref<CarActor> ctlCar;
    engine::Ref<GameFX> ctlFx;
    engine::Ref<GameCamera> ctlCamera;
    engine::Ref<PanelGameUiBase> ctlBaseUI;
    engine::Ref<PanelGameLoadingBase> ctlStageLoading;  // while it is open
    engine::Ref<PerfectClearChecker> perfectClearChecker;
    std::unique_ptr<TrackManager> mgrTrack;
    std::unique_ptr<LapManager> mgrLap;
    std::unique_ptr<ScoreManager> mgrScore;  // these two only in runs that count
    std::unique_ptr<MissionManager> mgrMission;
    bool isStageLoaded = false;
    bool isStarted = false;  // the race
    bool isClear = false;    // how it ended

protected:
    void InitOnAwake(TYPE_GAME_MODE mode);
    void OnDestroyAfter() override;
    virtual void InitControls();
    virtual void InitGame();
    virtual bool StartGame() { return false; }  // may the game advance? The first time, it starts the race
    virtual bool CanUpdatingStatus();           // the gate of every frame
    virtual void UpdateGame() {}
    virtual void OnEvent_GameOver(EGameEvent& e);
    virtual void OnEvent_GameEnd(EGameEvent& e);  // the last lap is driven
    virtual void BeginRevive();                   // the car has died, and comes back: what was going on is over
    virtual void OnDead();
    virtual void OnClear() {}
    // Whoever leaves has lost.
    virtual void OnClick_RetryInPausePanel(EUIEvent&) { EndRun(false); }
    virtual void OnClick_ExitInGame(EUIEvent&) { EndRun(false); }
    virtual void OnEndOpeningWholePopup(EUIEvent& e);
    virtual void InitControls_OpenLoading() {}  // when all is prepared
    virtual void DestroyStage();                // behind the panel of the result nobody sees it any more
    void Update() override;

    void BuildStage();
    /// The objects that are worth a look before the game, so that nothing stalls in it.
    std::vector<engine::SceneObject*> GetPreloadingTarget() const;
    /// Its end goes on with the game. Those that do not close themselves wait for the player.
    void OpenLoading(PanelGameLoadingBase* panel, bool closesItself = true);
    /// By OnClear or OnDead. It may be left, lost and won in the same moment, but it ends once.
    void EndRun(bool clear);

    // ---- what modes with a car of the player's own are made of, in the order of a run
    /// Where no server has started the game, somebody only tries this map, and nobody is told how it ends.
    void StartTrial(int track);
    /// The chosen one where it is of that kind, else the first. Each mode's tracks have a thousand of their own.
    static int TrialTrack(int first);
    static void TrackStart(std::string_view key, const std::string& place);
    void CreateCar(int mid);
    void OpenHud(TYPE_POPUP type);
    void UseHud(PanelGameUiBase& hud);  // one that is bound to the mode already
    /// Draws all that the track holds once, where the player has asked for it; then comes the loading panel.
    void Preload();
    bool StartCar();  // as StartGame
    void FillResult(float time);
    /// `about` tells which one it is, beside what is said of all runs.
    void StopRecording(std::map<std::string, std::string> about = {}) const;
    engine::Routine Celebrate();  // the show at the goal
    engine::Routine FireBonus();

    bool isTrial = false;
    std::string roadPath;
    bool startCountDown = false;  // it may begin

private:
    engine::Routine LazyInitControls();
    void InitControls_End();
    bool InitTutorial();
    engine::Routine StartCountDown();
    engine::Routine RefreshStatus();
    engine::Routine OnDeadYield(float seconds);
    engine::Routine ProcBatteryRevive();

    CounterBase* InitStartCounter(bool isStart);
    void HideAllStartCounter();
    void RollOut();
    void OnEvent_BatteryRevive(EGameEvent& e);
    void OnEvent_Revive(EGameEvent& e);
    void OnEvent_GameReady(EGameEvent& e);
    void OnEnd_StartCounter();
    void OnEnd_ResumeCounter();
    void OnEvent_GameStart(EGameEvent& e);
    void OnEvent_GamePause(EGameEvent& e);
    void OnEvent_GameResume(EGameEvent& e);
    void OnEvent_TutorialAction(ETutorialEvent& e);
    void OnUIEvent_ChangeGameQuality(EUIEvent& e);
    void CalmHud();        // no alerts
    void OpenPauseOwed();  // after a return from the background

    bool startUpdatingStatus = false;
    bool hasEnded = false;
    engine::Ref<CounterBase> startCounterFirst, startCounterResume;
};

}  // namespace pimlo
