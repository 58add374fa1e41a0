// GameModeBase: parts shared by the modes in which the player drives, from the creation of the car to the result panel.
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
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/signs/gates/PimloDoor.h"
#include "ingame_ui/hud/BtnSkill.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/GameModeBase.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/PerfectClearChecker.h"
#include "modes/counting/ScoreManager.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "results/PanelGameClearShow.h"
#include "ui/PopupControl.h"
#include "world/track/TrackManager.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;

// ---- before the start

int GameModeBase::TrialTrack(int first) { return G::stageId / 1000 == first / 1000 ? G::stageId : first; }

// The modes call this in InitScene() when Game::result is null, before the base version and
// BuildStage(), because both the player and the map data have to be there by then. A player or car
// that already exists is kept; only a missing one is filled in.
void GameModeBase::StartTrial(int track) {
    isTrial = true;
    if (!G::ME) G::ME = std::make_shared<DUserMe>();
    if (!G::ME->car) G::ME->car = std::make_shared<DCar>(1, true);
    // A track without a shipped file gives an empty string instead of stopping here, so the parser
    // on the next line has to cope with empty text.
    G::mapData = engine::Files::ReadShipped("stage/" + std::to_string(track)).value_or("");
    G::mapDataList = BuilderUtil::ParseMapData(G::mapData);
    constexpr int hearts = 3;
    Game::InitData(nullptr, hearts * EnergyParam::HEART_ONE, {});
}

void GameModeBase::OnDestroyAfter() {
    if (isTrial) Game::result = nullptr;  // the next scene recognises a trial by the missing result
}

// `place` labels only the boosters; the key is reported under the stage id. The loop index starts
// at 0 and the names at 1, so useBooster1 is reported as BOOSTER_1.
void GameModeBase::TrackStart(std::string_view key, const std::string& place) {
    AnalyticServiceImpl& analytics = *AnalyticService::impl;
    if (!key.empty()) analytics.TrackUse(key, 1, std::to_string(G::stageId));  // duels cost no key
    const bool boosters[]{Game::useBooster1, Game::useBooster2, Game::useBooster3};
    for (int i = 0; i < 3; ++i) {
        if (boosters[i]) analytics.TrackUse(engine::Format("BOOSTER_{0}", i + 1), 1, place);
    }
}

// Needs mgrTrack with its start sign, and has to run before OpenHud() or UseHud(), which read the
// energy of the car created here. Only the position is taken from the sign, not its rotation.
void GameModeBase::CreateCar(int mid) {
    const std::string model = PrefabUtil::GetCarModel(mid, TYPE_CP_MODEL::actor);
    SceneObject& car = *ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetCarBundleName(mid));
    SceneObject& start = *mgrTrack->StartSignTransform();
    car.name = "Car";
    car.Place(start.Position(), engine::noRotation);
    ctlCar = car.Get<CarActor>();
    ctlCar->Init(*this, start, G::ME);
    if (isTrial) ctlCar->ctlParam->revive->buyableCount = 0;  // revives are bought from the server
}

// For HUDs whose Init() needs nothing but the mode. A HUD that takes more, like that of
// GameModeRace, is opened by the mode itself and handed to UseHud().
void GameModeBase::OpenHud(TYPE_POPUP type) {
    auto* hud = PopupControl::OpenPopup<PanelGameUiBase>(type);
    hud->Init(*this);
    UseHud(*hud);
    ctlCar->CreateRoadPathManager(roadPath);
}

// From the first line on, UpdateStatus() and the message functions reach the HUD; before that they
// do nothing. The energy comes from the car, so CreateCar() must have run. A HUD may lack a skill
// button.
void GameModeBase::UseHud(PanelGameUiBase& hud) {
    ctlBaseUI = &hud;
    hud.LazyInit(ctlCar->ctlParam->energy->remains, ctlCar->ctlParam->setting->energyMax);
    if (hud.btnSkill) hud.btnSkill->Init(*this, ctlCar->mgrAbility->ActiveAbility());
}

// Both branches end in InitControls_OpenLoading(), at once or after the drawing, so a mode calls
// this as the last step of its InitControls().
void GameModeBase::Preload() {
    ResourcePreLoader* loader = UserStorage::Setting::preload ? ResourcePreLoader::Get() : nullptr;
    if (!loader) return InitControls_OpenLoading();
    // The callback may run much later, so it tests its reference to the mode before using it.
    loader->Load(GetPreloadingTarget(), [self = engine::Ref(this)] {
        if (self) self->InitControls_OpenLoading();
    });
}

// CanUpdatingStatus() calls this again and again. It returns false until the car is loaded, then
// starts car and track once; after that the first line answers true and nothing is started twice.
bool GameModeBase::StartCar() {
    if (isStarted) return true;
    if (!ctlCar || !ctlCar->isLoaded) return false;
    ctlCar->StartRace(roadPath, Game::gameMode);
    mgrTrack->StartRace();
    return isStarted = true;
}

// ---- end of the run

void GameModeBase::OnEvent_GameEnd(EGameEvent&) {
    // Reaching the end isn't enough: with 0 energy left the run goes to OnDead(), with any
    // positive rest to OnClear().
    const bool arrives = ctlCar->ctlParam->energy->remains > 0;
    ctlCar->OnGameOver(arrives);
    EndRun(arrives);
}

// Runs after EndRun() has set isClear, which goes into the action log, and before anything that
// reads the result: StopRecording(), FireBonus() and the reports of the modes.
void GameModeBase::FillResult(float time) {
    const ParamControl& param = *ctlCar->ctlParam;
    const ActionLogger& logger = *ctlCar->ctlLogger;
    DGameResult& result = *Game::result;
    result.Init(param.CalcFinalScore(mgrScore->Score(), mgrLap->BonusScore(), int(mgrTrack->GreatSigns().size())), time, mgrScore->Coin(),
                param.GetRemainHeartNum());
    result.comboMax = mgrScore->ComboMax();
    result.AppendActionLog(logger.Save(isClear, std::to_string(G::stageId)));
    // For example, a count of 120 and a best combo of 15 are stored as "120,15". comboMax must
    // therefore be set before this line.
    result.logCount = engine::Format("{0},{1}", logger.GetCountEx(), result.comboMax);
    // The ghost's data are gone after this. A mode that wants to send them has to copy them first,
    // as GameModeRace::EndRace() does.
    if (ctlCar->ghostRec && ctlCar->ghostRec->isAvailable) ctlCar->ghostRec->ClearData();
}

void GameModeBase::StopRecording(std::map<std::string, std::string> about) const {
    if (!RecordService::impl->IsRecordStarted()) return;
    const DGameResult& result = *Game::result;
    // insert() leaves existing keys alone, so if a mode passes a label with one of these names,
    // the mode's value stays.
    about.insert({{"status", isClear ? "CLEAR" : "FAIL"},
                  {"stage", std::to_string(G::stageId)},
                  {"score", std::to_string(result.score())},
                  {"combo", std::to_string(result.comboMax)},
                  {"time", engine::Format("{0}", result.time)}});
    RecordService::impl->Stop(about);
}

// The panel may fail to open; the fanfare and the bonus events follow all the same. FireBonus() is
// started and not awaited, so it runs alongside whatever the caller does next.
void GameModeBase::ShowBanner() {
    if (auto* show = PopupControl::OpenPopup<PanelGameClearShow>(TYPE_POPUP::gameClearShow)) {
        show->Init(perfectClearChecker->IsPerfectClear());
    }
    SoundManager::instance().FadeOutBgm();
    G::DispatchEvent(EventCreator::FireSignResultFanfare());
    StartRoutine(FireBonus());
}

// Takes about 1.8 seconds in all: 0.3 until the gate moves and 1.5 for its animation. The camera
// is addressed directly because SetCameraFollowTarget() takes a reference and can't clear the
// target.
engine::Routine GameModeBase::Celebrate() {
    ctlCamera->SetFollowTarget(nullptr);
    ShowBanner();
    co_await Seconds{0.3f};
    if (PimloDoor* door = mgrTrack->EndDoor()) door->PlayAnimation_Slot();
    co_await Seconds{1.5f};
}

/// Fires one bonus event for each great turn, but at most five, because more could not be told apart.
engine::Routine GameModeBase::FireBonus() {
    // No great turn still gives one shot, 3 turns give 3, and 8 give 5.
    const int most = 5, shots = std::clamp(int(mgrTrack->GreatSigns().size()), 1, most);
    // The bonus is part of the final score, so FillResult() must have run. Without a positive
    // bonus no event is fired.
    if (!Game::result->finalScore || Game::result->finalScore->bonusScore <= 0) co_return;
    co_await Seconds{0.3f};  // until the banner is there
    for (int i = 1; i <= shots; i++) {
        // The two flags mark the first and the last shot. A single shot carries both.
        G::DispatchEvent(EventCreator::FireSignResult(i == 1, i == shots));
        co_await Seconds{0.1f};
    }
}

// Opening any other popup leaves the stage alone. DestroyStage() is virtual, so a mode can remove
// its own objects too.
void GameModeBase::OnEndOpeningWholePopup(EUIEvent& e) {
    using enum TYPE_POPUP;
    for (TYPE_POPUP result :
         {gameClearStage, gameFailStage, gameClearCrazy, gameFailCrazy, gameClearRace5, gameFailRace5, gameClearRace2, gameFailRace2}) {
        if (e.popupType == result) return DestroyStage();
    }
}

// Car and HUD may be missing, as in modes without a player's car, but mgrTrack must be set.
// GameModeRace removes its ghosts before it calls this.
void GameModeBase::DestroyStage() {
    CTSTween::Clear();
    if (ctlBaseUI) ctlBaseUI->DestroyWithoutTween();
    mgrTrack->DestroyTrack();
    if (ctlCar) ctlCar->Destroy();
}

}  // namespace pimlo
