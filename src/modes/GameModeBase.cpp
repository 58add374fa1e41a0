/*
 * Brings a run from the loaded scene to the start of driving, in steps that hand over through
 * callbacks, routines and events. The built track leads to InitControls, which makes the managers
 * and starts a countdown routine that waits. OpenLoading leads to InitControls_End, directly or
 * when its panel closes, and from there, perhaps after a tutorial, to InitGame, which releases the
 * countdown. The ready event then plays a counter, whose end sends the start event. Resuming takes
 * the same way through the second counter.
 */
#include "modes/GameModeBase.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/config/GameRuleInfo.h"
#include "core/events/EventCreator.h"
#include "core/services/AdService.h"
#include "core/time/CTSTween.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "engine/draw/ShaderList.h"
#include "engine/draw/solids/Solid.h"
#include "engine/motion/Animation.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/UiRoot.h"
#include "hazards/items/RandomBoxItemRepository.h"
#include "hazards/signs/gates/PimloDoor.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/GameAudioListener.h"
#include "modes/car/IdentityQuery.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/PerfectClearChecker.h"
#include "modes/counting/ScoreManager.h"
#include "modes/start/CounterBase.h"
#include "ui/PopupControl.h"
#include "ui/PopupDepthControl.h"
#include "world/effects/GameFX.h"
#include "world/stage/DecoControl.h"
#include "world/stage/StageSetting.h"
#include "world/timing/CTSAnimation.h"
#include "world/timing/CTSParticleSystem.h"
#include "world/track/TrackManager.h"
#include "world/track/builders/BuilderNormalTrack.h"

// From the creation of the scene to the countdown. GameModeBaseRun.cpp continues from there.
namespace pimlo {

using engine::FrameEnd;
using engine::SceneObject;
using engine::Seconds;
using engine::world;

DESCRIBE(GameModeBase) {}

// Constructor and destructor are defined here, where TrackManager and LapManager are complete
// types, as the smart pointers need in order to delete them.
GameModeBase::GameModeBase() = default;
GameModeBase::~GameModeBase() = default;

GameModeBase* GameModeBase::OfScene() {
    static engine::Ref<GameModeBase> found;  // cached, because hundreds of objects on a track ask for it
    // An empty result is not kept: as long as there is no mode, the next call searches again. The
    // same happens once the mode found earlier is gone.
    if (found) return found.Get();
    SceneObject* core = world.Find("_GamePlayCore");
    found = core ? core->GetBelow<GameModeBase>() : nullptr;
    return found.Get();
}

bool GameModeBase::HasIntro() { return Game::gameRule && Game::gameRule->useIntroAnimOnFirstStage && G::stageId == 1; }

bool GameModeBase::IsReady() const { return isStageLoaded && Game::isReady; }
// A mode without an actor is ready at once. If no rule is loaded, the car decides.
bool GameModeBase::IsActorReady() const { return (Game::gameRule && !Game::gameRule->hasActor) || (ctlCar && ctlCar->isReady); }
// Where the rule asks for an actor, a missing car counts as dead. Without a rule the answer is
// false.
bool GameModeBase::IsActorDead() const { return Game::gameRule && Game::gameRule->hasActor && (!ctlCar || ctlCar->isDead); }

void GameModeBase::InitOnAwake(TYPE_GAME_MODE mode) {
    G::Init();
    if (const auto* shaders = engine::Resources::Load<engine::ShaderList>("Shaders/NewShaderVariants")) shaders->WarmUp();
    Game::gameMode = mode;
    Game::gameRule = CDSettings::GetGameRule(mode);
    // These values are static and outlive the scene, so a pause or a sign of the previous run
    // would otherwise carry over into this one.
    Game::isReady = false;
    Game::isPaused = false;
    Game::carPaused = false;
    Game::triggeredSign = Game::lastTriggeredSign = nullptr;
    CheckDB();
}

void GameModeBase::InitScene() {
    using enum PimloEventType;
    BaseScene::InitScene();
    G::ED->AddEventListener(GAME_OVER, this, &GameModeBase::OnEvent_GameOver);
    G::ED->AddEventListener(GAME_END, this, &GameModeBase::OnEvent_GameEnd);
    G::ED->AddEventListener(BATTERY_REVIVE, this, &GameModeBase::OnEvent_BatteryRevive);
    G::ED->AddEventListener(REVIVE, this, &GameModeBase::OnEvent_Revive);
    G::ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &GameModeBase::OnEndOpeningWholePopup);
    G::ED->AddEventListener(GAME_READY, this, &GameModeBase::OnEvent_GameReady);
    G::ED->AddEventListener(GAME_START, this, &GameModeBase::OnEvent_GameStart);
    G::ED->AddEventListener(GAME_PAUSE, this, &GameModeBase::OnEvent_GamePause);
    G::ED->AddEventListener(GAME_RESUME, this, &GameModeBase::OnEvent_GameResume);
    G::ED->AddEventListener(CLICK_RETRY_IN_PAUSE_PANEL, this, &GameModeBase::OnClick_RetryInPausePanel);
    G::ED->AddEventListener(CLICK_EXIT_INGAME, this, &GameModeBase::OnClick_ExitInGame);
    G::ED->AddEventListener(TUTORIAL_ACTION, this, &GameModeBase::OnEvent_TutorialAction);
    G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &GameModeBase::OnUIEvent_ChangeGameQuality);
    AdService::impl->StartPrecaching();
    GameAudioListener::Create();
    // Both counters are created now and stay hidden until a ready event plays one of them.
    startCounterFirst = InitStartCounter(true);
    startCounterResume = InitStartCounter(false);
    InGameTutorialControl::instance().Init(*this);
    InGameTutorialControl::instance().ResetId();
    IdentityQuery::instance().Init();
    perfectClearChecker = &Owner().Add<PerfectClearChecker>();
}

// ---- building the track, and loading

void GameModeBase::BuildStage() {
    Owner().Add<BuilderNormalTrack>().Build(G::mapDataList, G::mapData, [self = engine::Ref(this)](std::string way) {
        // The mode may be gone by the time the track is built, hence the Ref and the check.
        if (!self) return;
        self->roadPath = std::move(way);
        self->StartFreeRoutine(self->LazyInitControls());
    });
}

engine::Routine GameModeBase::LazyInitControls() {
    // This leaves the builder's callback first; the controls are set up at the end of the frame.
    co_await FrameEnd{};
    InitControls();
}

void GameModeBase::InitControls() {
    SceneObject* effects = world.Find("_GamePlayFX");
    ctlFx = effects ? effects->Get<GameFX>() : nullptr;
    if (ctlFx) ctlFx->Init();
    // The order matters: the lap manager needs the lap count and the camera needs the start sign,
    // both from the track manager. The scene must have a `_Track` object, whereas effects and
    // camera may be missing.
    mgrTrack = std::make_unique<TrackManager>(*this);
    mgrTrack->Init(*world.Find("_Track"));
    mgrLap = std::make_unique<LapManager>(*this, mgrTrack->LapCount());
    ctlCamera = Owner().GetBelow<GameCamera>();
    if (ctlCamera) ctlCamera->SetFollowTarget(mgrTrack->StartSignTransform(), TYPE_CAMERA_TARGET::actor);
    CTSTween::instance().Init();
    ObstacleSfxRepository::instance().Init();
    RandomBoxItemRepository::instance().Init();
    DecoControl::instance().Init();
    StartFreeRoutine(RefreshStatus());
    // It starts here but waits for startCountDown, which InitGame sets. By then it can rely on the
    // managers made above.
    StartFreeRoutine(StartCountDown());
}

std::vector<SceneObject*> GameModeBase::GetPreloadingTarget() const {
    std::vector<SceneObject*> groups;
    auto* stage = world.FindComponent<StageSetting>();
    for (const char* name : {"_Item", "_Obstacle", "_Sign", "_Gimmick"}) {
        // Groups that the stage lacks are left out, and without a StageSetting the list is empty.
        if (SceneObject* group = stage ? stage->Owner().Child(name) : nullptr) groups.push_back(group);
    }
    return groups;
}

/// Without a panel the start-up continues at once.
void GameModeBase::OpenLoading(PanelGameLoadingBase* panel, bool closesItself) {
    ctlStageLoading = panel;
    if (panel) {
        // With a panel, the start-up goes on when the panel closes; the last line of this method
        // covers the case without one.
        panel->OnClosePanel = [self = engine::Ref(this)] {
            if (self) self->InitControls_End();
        };
        if (closesItself) panel->CloseAfterForSeconds();
        panel->DoAfterThreeFrame(&PopupControl::CloseLoadingPopup);  // not before the new panel is visible, so that no gap shows
    }
    // Set before the event goes out, so that its listeners already find the stage loaded.
    isStageLoaded = true;
    G::DispatchEvent(EventCreator::CompleteInGameStageLoad());
    if (panel) return;
    PopupControl::CloseLoadingPopup();
    InitControls_End();
}

/// Prepares the animations and models of inactive objects now, so that activating them during a run allocates no memory.
static void Prepare(SceneObject& root) {
    for (auto* animation : root.GetAllBelow<engine::Animation>(true)) animation->States();
    for (auto* solid : root.GetAllBelow<engine::Solid>(true)) solid->Load();
}

template <class T>
static void InitTimed(engine::Component* root) {
    // The stage or the pool may be missing.
    if (!root) return;
    for (T* timed : root->Owner().GetAllBelow<T>(true)) timed->Init();
}

void GameModeBase::InitControls_End() {
    ctlStageLoading = nullptr;
    engine::Component* const roots[]{world.FindComponent<StageSetting>(), world.FindComponent<ObjectPool>()};
    // Both roots are prepared completely before the first timed component is initialised, and all
    // the timed animations come before the particle systems.
    for (auto* root : roots) {
        if (root) Prepare(root->Owner());
    }
    for (auto* root : roots) InitTimed<CTSAnimation>(root);
    for (auto* root : roots) InitTimed<CTSParticleSystem>(root);
    // InitTutorial comes last in the condition because it opens the panel as a side effect. If it
    // does, closing the panel calls InitGame, so it must not be called here as well.
    const bool isShown = Game::gameRule->useTutorialPanelOnAwake && Game::isFirstPlay && InitTutorial();
    if (!isShown) InitGame();
}

/// Returns false if the stage has no tutorial panel.
bool GameModeBase::InitTutorial() {
    // The number is padded to four digits: stage 7 looks for PanelTutorial_0007.
    const std::string path = engine::Format("Scene/Panels/Tutorial/PanelTutorial_{0:0000}", G::stageId);
    if (!engine::Template::Exists(path)) return false;
    BasePanel* panel = PopupControl::CreatePopup(TYPE_POPUP::gameTutorial, path, true);
    panel->OnClosePanel = [self = engine::Ref(this)] {
        if (self) self->InitGame();
    };
    return true;
}

void GameModeBase::InitGame() {
    mgrTrack->UpdateWeather();
    // StartCountDown polls this flag every 0.1 seconds, so the weather has to be up to date before
    // it is set.
    startCountDown = true;
}

// ---- the countdown

engine::Routine GameModeBase::StartCountDown() {
    while (!startCountDown) co_await Seconds{0.1f};
    // Together with the polling, the zoom begins about 0.3 to 0.4 seconds after InitGame.
    co_await Seconds{0.3f};
    if (ctlCamera) ctlCamera->StartZoomIn(true);
    PimloDoor* door = mgrTrack->StartDoor();
    if (door) door->PlayAnimation_Start();
    // With the intro, the ready event is held back for the door's delay. In other cases the door
    // still moves while the counter begins.
    if (door && HasIntro()) co_await Seconds{door->Delay()};
    G::DispatchEvent(EventCreator::GameReadyEvent(true));
}

CounterBase* GameModeBase::InitStartCounter(bool isStart) {
    SceneObject* root = PopupControl::FindRootUI();
    const auto* found = ResourceAssetService::Load<engine::Template>(PrefabUtil::GetStartCounter(isStart));
    // A missing counter is allowed: OnEvent_GameReady then skips the counting.
    if (!root || !found) return nullptr;
    SceneObject& counter = engine::UiRoot::AddChild(*root, *found);
    PopupDepthControl::SetDepths(counter, 9'000);  // above all panels
    auto* component = counter.Get<CounterBase>();
    // The end of counting is tied to the matching handler: the first counter starts the game, the
    // other resumes it.
    component->onClose = {this, isStart ? &GameModeBase::OnEnd_StartCounter : &GameModeBase::OnEnd_ResumeCounter};
    // Play makes it active again.
    counter.SetActive(false);
    return component;
}

void GameModeBase::HideAllStartCounter() {
    for (const auto& counter : {startCounterFirst, startCounterResume}) {
        if (counter) counter->Owner().SetActive(false);
    }
}

void GameModeBase::OnEvent_GameReady(EGameEvent& e) {
    // The screen stays blocked during the count. Both end handlers close this popup, so each way
    // out of here has to reach one of them.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::game);
    // A counter left over from an interrupted count disappears before the next one plays.
    HideAllStartCounter();
    if (CounterBase* counter = (e.isFirst ? startCounterFirst : startCounterResume).Get()) return counter->Play();
    // Without a counter the handler is called directly, or the game would stay blocked and not
    // start.
    e.isFirst ? OnEnd_StartCounter() : OnEnd_ResumeCounter();
}

void GameModeBase::OnEnd_StartCounter() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    HideAllStartCounter();
    // Sent last, when the block and the counters are already gone for whoever listens.
    G::DispatchEvent(EventCreator::GameStartEvent());
}

void GameModeBase::OnEnd_ResumeCounter() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    HideAllStartCounter();
    // A resume sends its own event, so that listeners do not take it for a new start.
    G::DispatchEvent(EventCreator::GameResumeEvent());
}

}  // namespace pimlo
