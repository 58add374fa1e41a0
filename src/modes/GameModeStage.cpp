#include "modes/GameModeStage.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "hazards/signs/PimloDoor.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/LapManager.h"
#include "modes/ScoreManager.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/CarBodyAnimation.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/EndOfGame.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DGameResult.h"
#include "net/records/DUserMe.h"
#include "results/PanelGameResult.h"
#include "ui/PopupControl.h"
#include "world/maps/MapDataLoader.h"
#include "world/track/BuilderUtil.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;

DESCRIBE(GameModeStage) {}

/// A run that the server knows of; otherwise somebody only tries a track.
static bool IsReported() { return G::ME && G::LOBBY_ADV && G::LOBBY_ADV->stage && !Game::txData.empty(); }

void GameModeStage::Awake() {
    sceneType = TYPE_SCENE::GameAdventure;
    if (G::mapDataList.empty()) {
        G::mapData = engine::Files::ReadShipped("stage/" + std::to_string(G::stageId)).value_or("");
        G::mapDataList = BuilderUtil::ParseMapData(G::mapData);
        Game::heart = 6;
    }
    if (!Game::result) Game::result = std::make_shared<DGameResult>();
    InitOnAwake(TYPE_GAME_MODE::adventure);
}

void GameModeStage::InitScene() {
    using enum PimloEventType;
    GameModeBase::InitScene();
    G::ED->AddEventListener(GAME_OVER, this, &GameModeStage::OnEvent_GameOver);
    G::ED->AddEventListener(BATTERY_REVIVE, this, &GameModeStage::OnEvent_BatteryRevive);
    G::ED->AddEventListener(REVIVE, this, &GameModeStage::OnEvent_Revive);
    G::ED->AddEventListener(GAME_END, this, &GameModeStage::OnEvent_GameEnd);
    G::curPlayingAdvStage = G::stageId;
    BuildStage();
}

void GameModeStage::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    CreateCar();
    ctlBaseUI = PopupControl::OpenPopup<PanelGameUiBase>(TYPE_POPUP::gameUiStage);
    if (ctlBaseUI) ctlBaseUI->Init(*this);
    SetStageLoadCompleted();
    PopupControl::CloseLoadingPopup();
    InitControls_End();
}

void GameModeStage::CreateCar() {
    const int mid = G::ME && G::ME->car ? G::ME->car->mid : 1;
    const std::string model = PrefabUtil::GetCarModel(mid, TYPE_CP_MODEL::actor);
    SceneObject* car = ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetCarBundleName(mid));
    if (!car) return;
    car->name = "Car";
    ctlCar = car->Get<CarActor>();
    ctlCar->Init(*this, *mgrTrack->StartSignTransform(), G::ME ? G::ME : std::make_shared<DUserMe>());
    ctlCar->CreateRoadPathManager(roadPath);
}

bool GameModeStage::StartGame() {
    if (isStarted) return true;
    if (!ctlCar || !ctlCar->isLoaded) return false;
    ctlCar->StartRace(roadPath, Game::gameMode);
    mgrTrack->StartRace();
    return isStarted = true;
}

// ---- the end

void GameModeStage::OnEvent_GameEnd(EGameEvent&) {
    const bool hasEnergy = ctlCar->ctlParam->energy->remains > 0;
    ctlCar->OnGameOver(hasEnergy);
    hasEnergy ? OnClear() : OnDead();
}

void GameModeStage::FillResult(bool clear) {
    Game::isReady = false;
    isClear = clear;
    DGameResult& result = *Game::result;
    result.finalScore = ctlCar->ctlParam->CalcFinalScore(mgrScore->Score(), 0, int(mgrTrack->GreatSigns().size()));
    result.time = mgrLap->time;
    result.coin = mgrScore->Coin();
    result.remainHeartNum = ctlCar->ctlParam->GetRemainHeartNum();
    result.comboMax = mgrScore->ComboMax();
    result.star = 0;
    if (G::LOBBY_ADV && G::LOBBY_ADV->stage) {
        for (int limit : G::LOBBY_ADV->stage->starMission) result.star += result.score() >= limit;
    }
    result.AppendActionLog(ctlCar->ctlLogger->Save(clear, std::to_string(G::stageId)));
    result.logCount = ctlCar->ctlLogger->GetCountEx() + "," + std::to_string(result.comboMax);
}

void GameModeStage::OnClear() {
    FillResult(true);
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    G::DispatchEvent(EventCreator::InGameClear());
    if (IsReported()) RequestAdventureClear::Request();
    StartFreeRoutine(StartClearGFX());
}

engine::Routine GameModeStage::StartClearGFX() {
    if (ctlCamera) ctlCamera->SetFollowTarget(nullptr);
    G::DispatchEvent(EventCreator::FireSignResultFanfare());
    co_await Seconds{0.3f};
    if (PimloDoor* door = mgrTrack->EndDoor()) door->PlayAnimation_Slot();
    co_await Seconds{1.5f};
    while (IsReported() && !RequestAdventureClear::response) co_await Seconds{0.02f};
    ShowResult();
}

void GameModeStage::OnDead() {
    GameModeBase::OnDead();
    FillResult(false);
    if (!IsReported()) return ShowResult();
    RequestAdventureFail::RequestInfo([self = engine::Ref(this)](bool, bool, int, const engine::JsonValue*) {
        if (self) self->ShowResult();
    });
}

void GameModeStage::ShowResult() {
    G::curPlayingAdvStage = 0;
    const TYPE_POPUP kind = isClear ? TYPE_POPUP::gameClearStage : TYPE_POPUP::gameFailStage;
    if (auto* panel = PopupControl::OpenPopup<PanelGameResult>(kind)) panel->Init(*Game::result);
}

}  // namespace pimlo
