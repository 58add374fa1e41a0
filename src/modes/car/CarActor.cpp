/*
 * Runs the player's car from its creation through the countdown into the race. Awake(), Init() and
 * OnParamInit() build it up, and the last of them sets the step that lets Update() work. Until
 * Game::isReady the start door moves the car; then it drives by itself, while gates, checkpoints
 * and temporary effects come in as calls and events. StartRace(), the gates and the checkpoints
 * keep the revive point in ctlParam up to date. With a usable ghost recorder, the start and the
 * temporary effects are written to it.
 */
#include "modes/car/CarActor.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/constants/Constants.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/items/ItemActionManager.h"
#include "hazards/signs/gates/PimloDoor.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/car/looks/UnBeatableStateActor.h"
#include "modes/counting/LapManager.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/StatusParam.h"
#include "modes/pet/PetControl.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DMap.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(CarActor) {}

// ---- from the creation to the start

void CarActor::Awake() {
    CarActionRecevier::Awake();
    // Without this flag CanRecordGhost() stays false and OnHitObstacle() returns at once.
    isActor = true;
}

void CarActor::Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) {
    // Comes first because it sets ctlGame, whose lap manager the ghost recorder needs below.
    CarActionRecevier::Init(game, start, std::move(info));
    G::ED->AddEventListener(PimloEventType::FEVER_START, this, &CarActor::OnFeverStart);
    G::ED->AddEventListener(PimloEventType::FEVER_END, this, &CarActor::OnFeverEnd);
    G::ED->AddEventListener(PimloEventType::BATTERY_DAMAGE, this, &CarActor::OnBatteryDamage);
    G::ED->AddEventListener(PimloEventType::PARAM_START, this, &CarActor::OnParam);
    G::ED->AddEventListener(PimloEventType::PARAM_END, this, &CarActor::OnParam);
    ctlLogger = std::make_unique<ActionLogger>();
    ctlParam->InitActor();
    if (Game::gameRule->useGhostRecorder) CreateGhostRecorder();
    StartFreeRoutine(CheckGameOver());
}

void CarActor::CreateGhostRecorder() {
    ghostRec = std::make_unique<GhostRecorder>(ctlGame->mgrLap.get());
    if (!ghostRec->isAvailable) return;
    // Car, pet and map, such as "3|0|" for car 3 without a pet or a map.
    raceInitData = engine::Format("{0}|{1}|{2}", G::ME->car->mid, G::ME->pet ? G::ME->pet->mid : 0, Game::map ? Game::map->hash : "");
}

void CarActor::OnParamInit() {
    ctlParam->move->SetDirIdx(ToDirIndex(Owner().Rotation()), Position(), bodyBounds);
    if (Game::gameRule->usePet && G::ME && G::ME->pet) CreatePet();
    modelTransform->Add<engine::StaysFine>();
    if (ctlPet) ctlPet->Owner().Add<engine::StaysFine>();
    CreateBalloon();
    // Comes before the setting is read, so that what the abilities change in it counts for the
    // collider scale and the skill effect.
    mgrAbility->ExecuteChangeParam();
    CarSetting& setting = *ctlParam->setting;
    if (setting.ColliderScale() != 1) ctlGame->mgrTrack->SetItemColliderScale(setting.ColliderScale());
    setting.CalcSkillEffect(*ctlParam);
    Owner().Add<UnBeatableStateActor>().Init();
    isLoaded = true;
    // Comes after CreatePet(), so that the pet is hidden as well.
    Hide();
    Owner().SetPosition({0, -999, 0});  // out of sight
    G::DispatchEvent(EventCreator::CarInitEvent(this));
    step = Step::beforeStart;
}

void CarActor::CreatePet() {
    const int mid = G::ME->pet->mid;
    const std::string model = PrefabUtil::GetPetModel(mid, TYPE_CP_MODEL::actor);
    SceneObject* pet = ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetPetBundleName(mid));
    // A pet that can't be created leaves ctlPet null; the car then drives without one.
    if (!pet) return;
    pet->name = "Pet";
    pet->Place(Position(), Owner().Rotation());
    ctlPet = pet->Get<PetControl>();
    ctlPet->Init(*this, false);
}

void CarActor::CreateBalloon() {
    gfxBalloon = ResourceAssetService::CreateGameObject(&Owner(), "GameKit/Effect/P_VFX_Car_BalloonStuck");
    if (!gfxBalloon) return;
    gfxBalloon->SetLocalPosition({0, bodyBounds.centerY, 0});
    HideBalloon();
}

void CarActor::StartRace(std::string_view roadPath, TYPE_GAME_MODE gameMode) {
    CarActionRecevier::StartRace(roadPath, gameMode);
    fate = Fate::alive;
    ctlParam->effect->ApplyWeatherEffect();
    ctlGame->mgrTrack->TouchCheckPoint(nullptr);
    // Until a gate or checkpoint replaces it, the revive point lies one step ahead of the start.
    SetRevivePoint(*startTransform, 1);
    if (!ghostRec || !ghostRec->isAvailable) return;
    ghostRec->Start();
    ghostRec->AddAction(TYPE_GHOST_ACTION::gameInit, raceInitData);
    ghostRec->AddAction(TYPE_GHOST_ACTION::gameStart, ctlParam->ToString());  // settings of the car, including the effect of the weather
}

void CarActor::Destroy() {
    // The pet is created without a parent, so destroying the car would not remove it.
    if (ctlPet) world.Destroy(ctlPet->Owner());
    world.Destroy(Owner());
}

// ---- each frame

void CarActor::Update() {
    // Two tests instead of an else: in the frame in which the race begins, UpdateBeforeStart()
    // changes the step and the car drives at once.
    if (step == Step::beforeStart) UpdateBeforeStart();
    if (step == Step::inGame) UpdateInGame();
}

/// Until the race begins, the animation of the start door moves the car.
void CarActor::UpdateBeforeStart() {
    if (!ctlGame->isStageLoaded) return;
    const PimloDoor* door = ctlGame->mgrTrack->StartDoor();
    const bool isHidden = !modelTransform->IsActive();
    if (!Game::isReady) {
        if (!door) return;
        if (door->IsSync() && isHidden) Show();
        door->SyncPosition(Owner(), ctlPet ? &ctlPet->Owner() : nullptr);
        return;
    }
    // Sets the car exactly on the start, wherever the door's animation has left it.
    Owner().Place(startTransform->Position(), startTransform->Rotation());
    if (isHidden) {  // the countdown has ended before the door's animation
        Show();
        if (ctlPet) ctlPet->Reset();
    }
    step = Step::inGame;
    // Lets CheckStatus() do its work, the check for game over begin and the player jump.
    startStatusChecker = startCheckingGameOver = controlable = true;
    ctlGame->SetCameraFollowTarget(Owner());
}

void CarActor::UpdateInGame() {
    if (CancelUpdate()) return;
    mgrAbility->Update();
    mgrAction->Check();
    // Taken before UpdateParams(), so that the distance also covers a move made there, not just
    // the one of UpdateMovement().
    const Vec3 before = Position();
    UpdateParams();
    // Read after UpdateParams(), so a teleport that starts or ends there counts in this same
    // frame.
    const bool isDriving = !ctlParam->teleport->active;
    if (isDriving) UpdateMovement();
    Game::carMovedDistance = glm::distance(Position(), before);
    if (!isDriving) return;
    hitStatus.Update();
    CheckHideBalloon();
}

// CheckStatus() in CarControl asks this too, so its checks rest during a teleport.
bool CarActor::CanUpdatingMove() const { return !CancelUpdate() && !ctlParam->teleport->active; }
void CarActor::UseAbility() { mgrAbility->ExecuteActive(); }

// ---- gates and checkpoints

void CarActor::SetRevivePoint(const SceneObject& sign, float ahead) {
    // The direction is one of the fixed ones in DIRECTIONS, picked by the rotation of the sign.
    // With 1 the point lies beyond the sign, with 0 right at it.
    const Vec3 way = Constants::DIRECTIONS[std::size_t(ToDirIndex(sign.Rotation()))] * ahead;
    ctlParam->SetReviveData(sign.Position() + way, sign.Rotation(), roadPathChecker ? roadPathChecker->PathIdx() : 0);
}

void CarActor::OnEnterSignStart(SignStart& sign) {
    // The start gate ends a lap on tracks without an end sign; otherwise the exit of the end gate
    // does, and counting both would end it twice.
    if (sign.isReady && !ctlGame->mgrTrack->EndSignTransform()) EndLap(sign);
}

void CarActor::OnEnterSignEnd(SignEnd& sign) {
    endSign = &sign;
    controlable = false;
}

void CarActor::OnExitSignEnd(SignEnd& sign) {
    endSign = nullptr;
    EndLap(sign);
}

void CarActor::OnEnterSignCheck(SignCheck& sign) {
    G::DispatchEvent(EventCreator::ActionCheckPointEvent(sign.Position()));
    ctlGame->mgrTrack->TouchCheckPoint(&sign);
    SetRevivePoint(sign.Owner(), 0);
}

void CarActor::EndLap(SignBase& sign) {
    // As at the start of the race: no checkpoint of the new lap is touched yet.
    ctlGame->mgrTrack->TouchCheckPoint(nullptr);
    SetRevivePoint(sign.Owner(), 1);
    G::DispatchEvent(EventCreator::LapEndEvent(Position()));
}

// ---- shooting

void CarActor::FireGun(int type, bool fromCar) { Fire(PrefabUtil::GetBullet(type), fromCar); }
void CarActor::FireMissile(int type, bool fromCar) { Fire(PrefabUtil::GetMissile(type), fromCar); }

void CarActor::Fire(const std::string& shot, bool fromCar) {
    const bool byPet = !fromCar && ctlPet;
    const engine::Vec3 from = byPet ? ctlPet->Owner().Position() : Position();
    SceneObject* flying = ResourceAssetService::CreateGameObject(shot);
    if (!flying) return;
    // Snapped to one of the fixed rotations, so a shot fired in the middle of a turn still gets a
    // main direction.
    flying->Place(from, Constants::ROTATIONS[std::size_t(ToDirIndex(Owner().Rotation()))]);
    // The prefab must have a BulletControlBase. The second argument lies one above the car's speed
    // limit in a fever, so a limit of 8 gives 9.
    flying->Get<BulletControlBase>()->Init(from.y + (byPet ? 0.18f : bodyBounds.halfHeight), ctlParam->setting->feverSpeedMax + 1);
}

// ---- event handlers

void CarActor::OnFeverStart(EFeverEvent& e) {
    AddGfxTrail_Fever(e.duration);
    bodyAnim->PlaySkill();
}

void CarActor::OnFeverEnd(EFeverEvent&) {
    bodyAnim->StopSkill();
    ctlParam->status->SetMomentaryShield(1);
}

void CarActor::OnBatteryDamage(EBatteryEvent&) { ctlParam->combo->Reset(); }

/// Adds the start or end of a temporary effect to the ghost record: "1" or "0", the new value, and at its end the duration.
void CarActor::OnParam(EParamEvent& e) {
    using Value = float (*)(const CarSetting&);
    struct Row {
        std::string_view name;
        TYPE_GHOST_ACTION action;
        Value value;
    };
    // One row for each effect that is recorded. Rows with nullptr write no value; the others add
    // what the setting has at that moment. A raised speedMax could give "1|7" at its start and
    // "0|5|3" at its end, after a duration of 3.
    static constexpr Row rows[]{
        {"fever", TYPE_GHOST_ACTION::timeParamFever, nullptr},
        {"giant", TYPE_GHOST_ACTION::timeParamGiant, nullptr},
        {"speedMax", TYPE_GHOST_ACTION::timeParamSpeedMax, [](const CarSetting& s) { return s.speedMax; }},
        {"acc", TYPE_GHOST_ACTION::timeParamAcc, [](const CarSetting& s) { return s.acc; }},
        {"gravity", TYPE_GHOST_ACTION::timeParamGravity, [](const CarSetting& s) { return s.Gravity(); }},
        {"jumpCountMax", TYPE_GHOST_ACTION::timeParamJump, [](const CarSetting& s) { return float(s.jumpCountMax); }},
    };
    const bool isStart = e.type == PimloEventType::PARAM_START;
    // Comes before the test for a recorder, because the shadow has to follow the size without one
    // too.
    if (e.paramName == "giant") isStart ? SetShadowSize_Giant() : SetShadowSize_Origin();
    if (!CanRecordGhost()) return;
    for (const Row& row : rows) {
        if (row.name != e.paramName) continue;
        std::string extra = isStart ? "1" : "0";
        if (row.value) extra += engine::Format("|{0}", row.value(*ctlParam->setting));
        // Asked before AddAction() enters the end, with the action of the row, which start and end
        // share.
        if (!isStart) extra += engine::Format("|{0}", ghostRec->GetElapsedTime(row.action));
        ghostRec->AddAction(row.action, Position(), std::move(extra));
    }
}

}  // namespace pimlo
