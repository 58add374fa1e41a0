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

/// Base class of all game modes, and root component of a game's scene. Owns the track, the player's car and the managers of one run. A mode
/// calls InitOnAwake() in its Awake(). Its virtual functions are then called in this order: InitScene, InitControls, InitGame, StartGame,
/// UpdateGame each frame, and finally OnClear or OnDead, once.
class GameModeBase : public BaseScene {
    struct Description;

public:
    GameModeBase();
    ~GameModeBase() override;
    static GameModeBase* OfScene();  // null outside a game
    static bool HasIntro();          // the first stage: a show at the start gate comes before the countdown

    /// True when the stage is loaded and the game may advance.
    bool IsReady() const;
    // In modes without a player's car these return true and false.
    bool IsActorReady() const;
    bool IsActorDead() const;
    bool HasEnded() const { return hasEnded; }

    // ---- forwarded to the camera and the HUD
    void SetCameraFollowTarget(engine::SceneObject& target);
    void ResetSetting(const GameCameraSetting& setting);
    void ShakeCamera(float seconds, bool useRotation);
    void UpdateStatus();  // refreshes the HUD at once; otherwise it is refreshed every 0.1 s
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
    engine::Ref<PanelGameLoadingBase> ctlStageLoading;  // null unless it is open
    engine::Ref<PerfectClearChecker> perfectClearChecker;
    std::unique_ptr<TrackManager> mgrTrack;
    std::unique_ptr<LapManager> mgrLap;
    std::unique_ptr<ScoreManager> mgrScore;  // null in replays, like mgrMission
    std::unique_ptr<MissionManager> mgrMission;
    bool isStageLoaded = false;
    bool isStarted = false;  // the race has started
    bool isClear = false;    // the run was won

protected:
    void InitOnAwake(TYPE_GAME_MODE mode);
    void OnDestroyAfter() override;
    virtual void InitControls();
    virtual void InitGame();
    /// Called each frame after the countdown. Starts the race as soon as all cars are loaded, and returns whether it is running.
    virtual bool StartGame() { return false; }
    virtual bool CanUpdatingStatus();  // whether UpdateGame() is called in this frame
    virtual void UpdateGame() {}
    virtual void OnEvent_GameOver(EGameEvent& e);
    virtual void OnEvent_GameEnd(EGameEvent& e);  // the player has completed the last lap or beaten the boss
    virtual void BeginRevive();                   // the car has died and will revive: pauses the game
    virtual void OnDead();
    virtual void OnClear() {}
    // Leaving a run counts as a defeat.
    virtual void OnClick_RetryInPausePanel(EUIEvent&) { EndRun(false); }
    virtual void OnClick_ExitInGame(EUIEvent&) { EndRun(false); }
    virtual void OnEndOpeningWholePopup(EUIEvent& e);
    virtual void InitControls_OpenLoading() {}  // called when everything is prepared, to open the loading panel
    virtual void DestroyStage();                // called when the result panel covers the screen
    void Update() override;

    void BuildStage();
    /// Returns the groups of objects to draw once before the game, so that their first appearance doesn't stall it.
    std::vector<engine::SceneObject*> GetPreloadingTarget() const;
    /// The start-up continues when the panel closes. If `closesItself` is false, it stays open until the player continues.
    void OpenLoading(PanelGameLoadingBase* panel, bool closesItself = true);
    /// Ends the run by OnClear() or OnDead(). Only the first call counts: a run can be left, lost and won in the same moment.
    void EndRun(bool clear);

    // ---- building blocks for modes in which the player drives, in the order of a run
    /// Prepares a run that was not started by the server, such as one opened by ./play --show. Its result is not reported.
    void StartTrial(int track);
    /// Returns G::stageId if it is a track of this mode, else `first`. Each mode has a range of 1000 track ids.
    static int TrialTrack(int first);
    /// Reports the start to the analytics service: the key that the run costs (empty = free) and the boosters used.
    static void TrackStart(std::string_view key, const std::string& place);
    void CreateCar(int mid);
    void OpenHud(TYPE_POPUP type);
    void UseHud(PanelGameUiBase& hud);  // for a HUD that has been initialised already
    /// Draws the objects of the track once, if the player has enabled preloading in the settings. Then opens the loading panel.
    void Preload();
    bool StartCar();  // implements StartGame()
    void FillResult(float time);
    /// Stops the video recording. `about` holds labels of the mode, which are added to those common to all runs.
    void StopRecording(std::map<std::string, std::string> about = {}) const;
    void ShowBanner();            // at the end of a run that was won, with the fanfare
    engine::Routine Celebrate();  // the same with the animation of the end gate
    engine::Routine FireBonus();

    bool isTrial = false;  // see StartTrial()
    std::string roadPath;
    bool startCountDown = false;  // the countdown may begin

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
    void CalmHud();        // hides all alerts
    void OpenPauseOwed();  // opens the pause panel after a return from the background

    bool startUpdatingStatus = false;
    bool hasEnded = false;
    engine::Ref<CounterBase> startCounterFirst, startCounterResume;
};

}  // namespace pimlo
