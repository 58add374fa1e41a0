#include "modes/GameModeStage.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "core/services/RecordService.h"
#include "core/time/CTSTween.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/pools/ResourcePreLoader.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/sound/SoundManager.h"
#include "data/storage/UserStorage.h"
#include "engine/files/Files.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/signs/gates/PimloDoor.h"
#include "ingame_ui/hud/BtnSkill.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/InGamePanelControl.h"
#include "modes/LapManager.h"
#include "modes/MissionManager.h"
#include "modes/PerfectClearChecker.h"
#include "modes/ScoreManager.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "results/EndOfGame.h"
#include "results/PanelGameClearShow.h"
#include "results/adventure/PanelGameClearAdv.h"
#include "results/adventure/PanelGameFailStage.h"
#include "ui/PopupControl.h"
#include "world/track/BuilderUtil.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;
using engine::Until;

DESCRIBE(GameModeStage) {}

static void StartTrial() {
    if (!G::ME) G::ME = std::make_shared<DUserMe>();
    if (!G::ME->car) G::ME->car = std::make_shared<DCar>(1, true);
    if (!G::LOBBY_ADV) G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(G::stageId);
    G::mapData = engine::Files::ReadShipped("stage/" + std::to_string(G::stageId)).value_or("");
    G::mapDataList = BuilderUtil::ParseMapData(G::mapData);
    constexpr int hearts = 3;
    Game::InitData(nullptr, hearts * EnergyParam::HEART_ONE, {});
}

void GameModeStage::Awake() {
    sceneType = TYPE_SCENE::GameAdventure;
    InitOnAwake(TYPE_GAME_MODE::adventure);
}

void GameModeStage::OnDestroyAfter() {
    if (isTrial) Game::result = nullptr;  // the next one may be a trial, too
}

static void TrackStart() {
    AnalyticServiceImpl& analytics = *AnalyticService::impl;
    analytics.TrackAdventurePlaying(G::stageId);
    analytics.TrackUse("KEY_1", 1, std::to_string(G::stageId));
    const bool boosters[]{Game::useBooster1, Game::useBooster2, Game::useBooster3};
    for (int i = 0; i < 3; ++i) {
        if (boosters[i]) analytics.TrackUse(engine::Format("BOOSTER_{0}", i + 1), 1, engine::Format("ADV_{0}", G::stageId));
    }
}

void GameModeStage::InitScene() {
    using enum PimloEventType;
    isTrial = !Game::result;
    if (isTrial) StartTrial();
    GameModeBase::InitScene();
    G::ED->AddEventListener(GAME_OVER, this, &GameModeStage::OnEvent_GameOver);
    G::ED->AddEventListener(BATTERY_REVIVE, this, &GameModeStage::OnEvent_BatteryRevive);
    G::ED->AddEventListener(REVIVE, this, &GameModeStage::OnEvent_Revive);
    G::ED->AddEventListener(GAME_END, this, &GameModeStage::OnEvent_GameEnd);
    G::ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &GameModeStage::OnEndOpeningWholePopup);
    BuildStage();
    TrackStart();
    InGameTutorialControl::instance().ResetId();
}

void GameModeStage::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    mgrMission = std::make_unique<MissionManager>(*this);
    mgrMission->Init(G::LOBBY_ADV->stage->mission.get());
    CreateCar();
    OpenHud();
    ResourcePreLoader* loader = UserStorage::Setting::preload ? ResourcePreLoader::Get() : nullptr;
    if (!loader) return InitControls_OpenLoading();
    loader->Load(GetPreloadingTarget(), [self = engine::Ref(this)] {
        if (self) self->InitControls_OpenLoading();
    });
}

void GameModeStage::CreateCar() {
    const int mid = G::ME->car->mid;
    const std::string model = PrefabUtil::GetCarModel(mid, TYPE_CP_MODEL::actor);
    SceneObject& car = *ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetCarBundleName(mid));
    SceneObject& start = *mgrTrack->StartSignTransform();
    car.name = "Car";
    car.Place(start.Position(), engine::noRotation);
    ctlCar = car.Get<CarActor>();
    ctlCar->Init(*this, start, G::ME);
    if (isTrial) ctlCar->ctlParam->revive->buyableCount = 0;  // nobody sells one
}

void GameModeStage::OpenHud() {
    ctlBaseUI = PopupControl::OpenPopup<PanelGameUiBase>(TYPE_POPUP::gameUiStage);
    ctlBaseUI->Init(*this);
    ctlBaseUI->LazyInit(ctlCar->ctlParam->energy->remains, ctlCar->ctlParam->setting->energyMax);
    if (ctlBaseUI->btnSkill) ctlBaseUI->btnSkill->Init(*this, ctlCar->mgrAbility->ActiveAbility());
    ctlCar->CreateRoadPathManager(roadPath);
}

void GameModeStage::InitControls_OpenLoading() { OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(TYPE_POPUP::gameLoadingStage)); }

bool GameModeStage::StartGame() {
    if (isStarted) return true;
    if (!ctlCar || !ctlCar->isLoaded) return false;
    ctlCar->StartRace(roadPath, Game::gameMode);
    mgrTrack->StartRace();
    return isStarted = true;
}

void GameModeStage::UpdateGame() {
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, engine::RoundToInt(mgrLap->time));
}

// ---- the end

void GameModeStage::OnEvent_GameEnd(EGameEvent&) {
    const int energy = ctlCar->ctlParam->energy->remains;
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, int(mgrLap->time));
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::heartRemain, METHOD_MISSION_SCORE::reset,
                                  std::min(3, energy / EnergyParam::HEART_ONE));
    ctlCar->OnGameOver(energy > 0);
    EndRun(energy > 0);
}

static int StarsFor(int score) {
    int star = 0;
    const std::vector<int>& limits = G::LOBBY_ADV->stage->starMission;
    for (std::size_t i = 0; i < std::min<std::size_t>(limits.size(), 3); ++i) {
        if (score >= limits[i]) star = int(i) + 1;
    }
    return star;
}

void GameModeStage::FillResult() {
    const ParamControl& param = *ctlCar->ctlParam;
    const ActionLogger& logger = *ctlCar->ctlLogger;
    DGameResult& result = *Game::result;
    result.Init(param.CalcFinalScore(mgrScore->Score(), mgrLap->BonusScore(), int(mgrTrack->GreatSigns().size())), mgrLap->time,
                mgrScore->Coin(), param.GetRemainHeartNum());
    result.comboMax = mgrScore->ComboMax();
    result.star = StarsFor(result.score());
    result.mission = mgrMission->Result();
    result.AppendActionLog(logger.Save(isClear, std::to_string(G::stageId)));
    result.logCount = engine::Format("{0},{1}", logger.GetCountEx(), result.comboMax);
    if (ctlCar->ghostRec && ctlCar->ghostRec->isAvailable) ctlCar->ghostRec->ClearData();
    AnalyticService::impl->TrackAdventureClear(G::stageId, isClear, result.score(), int(result.time * 1000), result.star, result.mission);
}

void GameModeStage::StopRecording() {
    if (!RecordService::impl->IsRecordStarted()) return;
    const DGameResult& result = *Game::result;
    RecordService::impl->Stop({{"status", isClear ? "CLEAR" : "FAIL"},
                               {"chapter", std::to_string(G::LOBBY_ADV->stage->chapterNo)},
                               {"stage", std::to_string(G::stageId)},
                               {"score", std::to_string(result.score())},
                               {"combo", std::to_string(result.comboMax)},
                               {"time", engine::Format("{0}", result.time)}});
}

void GameModeStage::OnClear() {
    Game::isReady = false;
    ctlBaseUI->ToggleCarControls(false);
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    FillResult();
    G::DispatchEvent(EventCreator::InGameClear());
    isTrial ? void(RequestAdventureClear::response = std::make_shared<engine::JsonValue>()) : RequestAdventureClear::Request();
    StartFreeRoutine(StartClearGFX());
}

engine::Routine GameModeStage::StartClearGFX() {
    if (auto* show = PopupControl::OpenPopup<PanelGameClearShow>(TYPE_POPUP::gameClearShow)) {
        show->Init(perfectClearChecker->IsPerfectClear());
    }
    SoundManager::instance().FadeOutBgm();
    G::DispatchEvent(EventCreator::FireSignResultFanfare());
    RollOut();
    co_await Seconds{0.3f};
    if (PimloDoor* door = mgrTrack->EndDoor()) door->PlayAnimation_Slot();
    co_await Seconds{1.5f};
    StopRecording();
    co_await Until([&] { return RequestAdventureClear::response != nullptr; });
    if (auto* panel = InGamePanelControl::OpenPanel<PanelGameClearAdv>(TYPE_POPUP::gameClearStage))
        panel->Init(*RequestAdventureClear::response);
}

/// From under the gate, and round to whoever has driven it.
void GameModeStage::RollOut() {
    SceneObject& car = ctlCar->Owner();
    const engine::Vec3 ahead = -car.Forward() * 1.4f, toPlayer(0, ctlCamera->Owner().Euler().y, 0);
    auto way = std::make_shared<engine::Sequence>();
    way->Insert(0, engine::Tween::Position(car, car.Position() + ahead, 0.7f, engine::Ease::sineOut));
    way->Insert(0.2f, engine::Tween::Rotation(car, toPlayer, 0.5f, engine::Ease::sineInOut));
    way->Restart();
    ctlCamera->Admire(car.Position() + ahead + engine::up3);  // with room for the banner
}

void GameModeStage::OnDead() {
    GameModeBase::OnDead();
    Game::isReady = false;
    ctlBaseUI->ToggleCarControls(false);
    FillResult();
    StopRecording();
    const auto show = [self = engine::Ref(this)](bool, bool retry, int coin, const engine::JsonValue* reply) {
        auto* panel = self ? InGamePanelControl::OpenPanel<PanelGameFailStage>(TYPE_POPUP::gameFailStage) : nullptr;
        if (panel) panel->Init(retry, coin, reply);
    };
    isTrial ? show(false, false, Game::result->coin, nullptr) : RequestAdventureFail::RequestInfo(show);
}

/// Nobody sees them any more.
void GameModeStage::OnEndOpeningWholePopup(EUIEvent& e) {
    if (e.popupType != TYPE_POPUP::gameClearStage && e.popupType != TYPE_POPUP::gameFailStage) return;
    CTSTween::Clear();
    if (ctlBaseUI) ctlBaseUI->DestroyWithoutTween();
    mgrTrack->DestroyTrack();
    if (ctlCar) ctlCar->Destroy();
}

}  // namespace pimlo
