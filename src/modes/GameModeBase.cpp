#include "modes/GameModeBase.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/config/GameRuleInfo.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSTween.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/UiRoot.h"
#include "hazards/signs/PimloDoor.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/CounterBase.h"
#include "modes/LapManager.h"
#include "modes/ScoreManager.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "ui/PopupControl.h"
#include "ui/PopupDepthControl.h"
#include "world/effects/GameFX.h"
#include "world/track/BuilderNormalTrack.h"
#include "world/track/TrackManager.h"

// The start: from the scene's creation to the countdown. What comes then is in GameModeRun.cpp.
namespace pimlo {

using engine::FrameEnd;
using engine::SceneObject;
using engine::Seconds;
using engine::world;

DESCRIBE(GameModeBase) {}

GameModeBase::GameModeBase() = default;
GameModeBase::~GameModeBase() = default;

bool GameModeBase::IsReady() const { return isStageLoaded && Game::isReady; }
bool GameModeBase::IsActorReady() const { return (Game::gameRule && !Game::gameRule->hasActor) || (ctlCar && ctlCar->isReady); }
bool GameModeBase::IsActorDead() const { return Game::gameRule && Game::gameRule->hasActor && (!ctlCar || ctlCar->isDead); }

void GameModeBase::InitOnAwake(TYPE_GAME_MODE mode) {
    G::Init();
    Game::gameMode = mode;
    Game::gameRule = CDSettings::GetGameRule(mode);
    Game::isReady = Game::isPaused = Game::becamePaused = false;
    Game::timeScale = 1;
    Game::carPaused = false;
    Game::triggeredSign = Game::lastTriggeredSign = nullptr;
    CheckDB();
}

void GameModeBase::InitScene() {
    using enum PimloEventType;
    BaseScene::InitScene();
    G::ED->AddEventListener(GAME_READY, this, &GameModeBase::OnEvent_GameReady);
    G::ED->AddEventListener(GAME_START, this, &GameModeBase::OnEvent_GameStart);
    G::ED->AddEventListener(GAME_RESUME, this, &GameModeBase::OnEvent_GameResume);
    G::ED->AddEventListener(CLICK_EXIT_INGAME, this, &GameModeBase::OnClick_ExitInGame);
    G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &GameModeBase::OnUIEvent_ChangeGameQuality);
    startCounterFirst = CreateCounter(true);
    startCounterResume = CreateCounter(false);
    CTSTween::instance().Init();
    IdentityQuery::instance().Init();
}

// ---- the track, and what drives on it

void GameModeBase::BuildStage() {
    engine::Ref<GameModeBase> self = this;
    Owner().Add<BuilderNormalTrack>().Build(G::mapDataList, G::mapData, [self](std::string way) {
        if (!self) return;
        self->roadPath = std::move(way);
        self->StartFreeRoutine(self->LazyInitControls());
    });
}

engine::Routine GameModeBase::LazyInitControls() {
    co_await FrameEnd{};
    InitControls();
}

void GameModeBase::InitControls() {
    if (const auto* effects = ResourceAssetService::Load<engine::Template>("Game/_GamePlayFX")) {
        ctlFx = effects->Instantiate().Get<GameFX>();
        ctlFx->Init();
    }
    mgrTrack = std::make_unique<TrackManager>(*this);
    mgrTrack->Init(*world.Find("_Track"));
    mgrLap = std::make_unique<LapManager>(*this, mgrTrack->LapCount());
    ctlCamera = Owner().GetBelow<GameCamera>();
    if (ctlCamera) ctlCamera->SetFollowTarget(mgrTrack->StartSignTransform());
    StartFreeRoutine(RefreshStatus());
    StartFreeRoutine(StartCountDown());
}

void GameModeBase::SetStageLoadCompleted() {
    isStageLoaded = true;
    G::DispatchEvent(EventCreator::CompleteInGameStageLoad());
}

void GameModeBase::InitControls_End() { InitGame(); }

void GameModeBase::InitGame() {
    mgrTrack->UpdateWeather();
    startCountDown = true;
}

// ---- the countdown

engine::Routine GameModeBase::StartCountDown() {
    while (!startCountDown) co_await Seconds{0.1f};
    co_await Seconds{0.3f};
    if (ctlCamera) ctlCamera->StartZoomIn();
    PimloDoor* door = mgrTrack->StartDoor();
    if (door) door->PlayAnimation_Start();
    if (door && Game::gameRule->useIntroAnimOnFirstStage && G::stageId == 1) co_await Seconds{door->Delay()};
    G::DispatchEvent(EventCreator::GameReadyEvent(true));
}

CounterBase* GameModeBase::CreateCounter(bool isStart) {
    SceneObject* root = PopupControl::FindRootUI();
    const auto* found = ResourceAssetService::Load<engine::Template>(PrefabUtil::GetStartCounter(isStart));
    if (!root || !found) return nullptr;
    SceneObject& counter = engine::UiRoot::AddChild(*root, *found);
    PopupDepthControl::SetDepths(counter, 9'000);  // over all panels
    counter.SetActive(false);
    auto* component = counter.Get<CounterBase>();
    component->onClose = [self = engine::Ref(this), isStart] {
        if (self) self->OnEnd_Counter(isStart);
    };
    return component;
}

void GameModeBase::HideAllStartCounter() {
    for (auto* counter : {&startCounterFirst, &startCounterResume}) {
        if (*counter) (*counter)->Owner().SetActive(false);
    }
}

void GameModeBase::OnEvent_GameReady(EGameEvent& e) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::game);
    HideAllStartCounter();
    const bool isFirst = e.isFirst;
    CounterBase* counter = (isFirst ? startCounterFirst : startCounterResume).Get();
    counter ? counter->Play() : OnEnd_Counter(isFirst);
}

void GameModeBase::OnEnd_Counter(bool isStart) {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    HideAllStartCounter();
    G::DispatchEvent(isStart ? EventCreator::GameStartEvent() : EventCreator::GameResumeEvent());
}

}  // namespace pimlo
