/*
 * Builds and drives the motion model of one car, from the server's data for the player or from a
 * recorded line for a ghost. InitActor or InitGhost fills world and setting, then CreateParts
 * builds the parts, which get a reference to this object and reach one another through it. Each
 * frame CalcVelocity combines heading, speed, slope, pushes and fall into one vector. The Proc
 * methods start actions by changing the state of the parts, which later frames act on, and Revive
 * resets most parts at a stored or given place.
 */
#include "modes/motion/ParamControl.h"
#include <algorithm>
#include <array>
#include <cstdlib>
#include "core/G.h"
#include "core/Game.h"
#include "core/cipher/ConvertUtil.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/moves/AlignParam.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"
#include "net/records/runs/DScore.h"
#include "net/records/runs/FinalGameScore.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::JsonValue;
using engine::Quat;
using engine::SceneObject;
using engine::Vec3;

ParamControl::ParamControl(CarControl& ctlCar) : ctlCar(ctlCar) {}
// Defined here because unique_ptr cannot delete the parts where they are only declared, as in the
// header.
ParamControl::~ParamControl() = default;

// ---- initialisation

/// Bonus to the top speed by length of the combo. The table is in the server's unit of speed.
static std::vector<float> ComboSpeeds() {
    // Entry 0 belongs to a combo of 1, so a combo of 4 adds 11.
    constexpr std::array speeds{3,  6,  8,  11, 13, 15, 17, 18, 20, 23, 24, 25, 26, 27, 28, 29, 30, 31, 31, 34, 35, 36, 36, 37, 37,
                                38, 38, 38, 38, 41, 42, 42, 42, 42, 43, 43, 43, 43, 43, 46, 46, 47, 47, 47, 47, 47, 47, 47, 47, 48};
    std::vector<float> converted;
    for (int speed : speeds) converted.push_back(ConvertUtil::ConvertSpeedH2M(float(speed)));
    return converted;
}

void ParamControl::InitActor() {
    // Set before CreateParts, because the constructor of MoveParam already asks whether this is
    // the player's car when it clears the pause.
    isActor = true;
    world = std::make_unique<WorldEnvironment>();
    setting = std::make_unique<CarSetting>(true);
    setting->energyMax = Game::heart;
    if (Game::carInfo) setting->ReadServer(*Game::carInfo);
    InitAbilities();
    CreateParts();
}

/// Creates the abilities of car and pet from the server's records. Missing and unreadable records are skipped.
void ParamControl::InitAbilities() {
    static const JsonValue none;
    const JsonValue& car = Game::carInfo ? *Game::carInfo : none;
    const JsonValue& pet = Game::petInfo ? *Game::petInfo : none;
    AbilityManager& abilities = *ctlCar.mgrAbility;
    abilities.Init(car["feverRT"].Int(), car["feverRP"].Float());
    // Order of creation: ab1 to ab5 of the car, the same of the pet, then the sab records
    // likewise.
    for (const char* key : {"ab{0}", "sab{0}"}) {
        for (const JsonValue* unit : {&car, &pet}) {
            for (int i = 1; i <= 5; ++i) {
                const JsonValue& record = (*unit)[engine::Format(key, i)];
                if (!record.IsNull()) abilities.Create(record);
            }
        }
    }
    if (Game::useBooster2) abilities.SetFullCharge();
}

void ParamControl::InitGhost(std::string_view params) {
    isActor = false;
    world = std::make_unique<WorldEnvironment>();
    setting = std::make_unique<CarSetting>(false);
    const std::vector<std::string_view> fields = engine::Split(params, "|");
    // A record with fewer than 13 fields, such as an empty string, is ignored as a whole. In a
    // full one, a field that cannot be parsed leaves just its own default.
    if (fields.size() >= 13) {  // field 0 is the key of the record
        auto read = [&](std::size_t field, float& to) { to = engine::ParseFloat(fields[field]).value_or(to); };
        auto readWhole = [&](std::size_t field, int& to) { to = engine::ParseInt(fields[field]).value_or(to); };
        auto readList = [&](std::size_t field, std::vector<float>& to) {
            // A list shorter than the default is dropped, since ProcTurn and MoveParam::CheckGear
            // index these lists without checking their size.
            if (std::vector<float> list = ToFloatArray(fields[field]); list.size() >= to.size()) to = std::move(list);
        };
        read(1, world->gravity);
        read(2, world->groundFriction);
        readWhole(3, setting->energyMax);
        read(4, setting->speedMax);
        read(5, setting->acc);
        readList(6, setting->gearAccList);
        read(7, setting->feverSpeedMax);
        read(8, setting->feverAcc);
        readList(9, setting->actionPenaltySpeed);
        read(10, setting->gravityBase);
        readWhole(11, setting->jumpCountMax);
        readList(12, setting->slopeDecList);
    }
    CreateParts();
}

/// The order matters: constructors may use the parts created before them.
void ParamControl::CreateParts() {
    setting->comboSpeedList = ComboSpeeds();
    energy = std::make_unique<EnergyParam>(*this);
    fever = std::make_unique<FeverParam>(*this);
    shield = std::make_unique<ShieldParam>(*this);
    // Needs speedMax, acc and gearAccList in setting. As combo does not exist yet, the constructor
    // must not reach MoveParam::SpeedMax, which reads combo->count.
    move = std::make_unique<MoveParam>(*this);
    slope = std::make_unique<SlopeParam>(*this);
    turn = std::make_unique<TurnParam>(*this);
    jump = std::make_unique<JumpParam>(*this);
    teleport = std::make_unique<TeleportParam>(*this);
    align = std::make_unique<AlignParam>(*this);
    combo = std::make_unique<ComboParam>(*this);
    revive = std::make_unique<ReviveParam>(*this);
    status = std::make_unique<StatusParam>(*this);
    effect = std::make_unique<EffectEnvironment>(*this, ctlCar.ctlGame->mgrTrack->Weather());
    isLoaded = true;
    ctlCar.OnParamInit();
}

// ---- each frame

void ParamControl::UpdateStatus() {
    fever->Update();
    status->Update();
}

void ParamControl::UpdateSpeed() { move->UpdateSpeedWith(jump->Active(), turn->Active()); }

void ParamControl::CheckStatus(SceneObject& car, bool isGrounded) {
    // Goes first: a landing found here ends the jump, so the slope under the car is checked in the
    // same call.
    jump->CheckPhase(isGrounded);
    if (!jump->Active()) slope->CheckGround(car, move->dirIdx);
}

// Must run once per frame, because CalcFall takes off one frame of gravity at each call.
Vec3 ParamControl::CalcVelocity(bool forwardHit, bool groundHit) {
    // Replaces speedFinal but not speed. UpdateSpeedWith sets speedFinal from speed again each
    // frame, so the effect of the slope does not pile up here.
    if (!forwardHit && !jump->Active()) move->speedFinal = slope->CalcSpeed(move->speedFinal);
    constexpr float pressing = 0.1f;  // blocks per second, just enough to touch the wall again in the next move
    const float ahead = forwardHit ? pressing : jump->Active() ? jump->forwardSpeed : move->speedFinal;
    Vec3 velocity = move->dir * ahead;
    if (!turn->Active()) velocity += effect->pushClampOffset;
    if (status->IsReverse()) velocity = -velocity;
    if (energy->remains <= 0) velocity = Vec3(0);
    // Set last, so that neither reversal nor lack of energy affects the fall: a car without energy
    // stops at once but still drops to the ground.
    velocity.y = jump->CalcFall(groundHit);
    return velocity;
}

void ParamControl::CalcRotation(SceneObject& car, SceneObject& carBody, bool slipped) {
    turn->ApplyRotation(car);
    jump->Active() ? jump->ApplyRotation(car) : slope->ApplyRotation(car);
    if (slipped || (carBody.LocalPosition() == Vec3(0) && carBody.LocalRotation() == engine::noRotation)) return;
    carBody.SetLocalRotation(engine::noRotation);
    carBody.SetLocalPosition(Vec3(0));
}

void ParamControl::CalcAlign(SceneObject& car) { align->CheckAlign(car); }

// ---- actions

void ParamControl::HideBalloon() {
    if (isActor) ctlCar.HideBalloon();
}

void ParamControl::ProcTurn(SceneObject& car, SceneObject& sign, int amount, int resultIdx, bool isFirstTouch) {
    HideBalloon();
    // The penalty is a share of the current speed: at speed 10 an entry of 0.2 takes off 2, before
    // IncrSpeed applies the limits. It is charged even if the heading stays the same.
    move->IncrSpeed(-move->speed * setting->actionPenaltySpeed[std::size_t(resultIdx)]);

    const int before = move->dirIdx;
    const int heading = amount == 0 ? ToDirIndex(sign.Rotation()) : MathUtil::AddDirectionIndex(before, amount);
    // Counts the quarter turns for InitAction. Headings run from 0 to 3, so 0 to 2 is a half turn,
    // while 0 to 3 differs by 3 but is a single quarter turn.
    if (amount == 0 && heading != before) amount = std::abs(heading - before) == 2 ? 2 : 1;
    if (amount != 0) {
        // Has to precede InitAction, which takes the new dirY. The changed dirIdx also makes
        // AlignParam drop a running slide.
        move->SetDirIdx(heading, sign.Position(), ctlCar.bodyBounds);
        turn->InitAction(car.Euler(), move->dirY, move->SpeedPercent(), std::abs(amount));
    }
    combo->CalcCombo(resultIdx, isFirstTouch);
}

bool ParamControl::ProcJump(bool isMulti) {
    // A multi jump depends on the jumps left, a single one on no jump being active. Refused jumps
    // are not recorded.
    if (isMulti ? !jump->Available() : jump->Active()) return false;
    HideBalloon();
    if (ctlCar.CanRecordGhost()) {
        ctlCar.ghostRec->AddAction(isMulti ? TYPE_GHOST_ACTION::actJumpX : TYPE_GHOST_ACTION::actJump1, ctlCar.Position());
    }
    isMulti ? jump->InitAction_Multi() : jump->InitAction_Single(true);
    return true;
}

void ParamControl::ProcJumpPress() {
    HideBalloon();
    jump->count = 0;
    // Recorded before the calls below change the jump, so the speeds are those from before the
    // bounce.
    if (ctlCar.CanRecordGhost()) ctlCar.ghostRec->AddAction(TYPE_GHOST_ACTION::actJumpP, ctlCar.Position(), ToSyncParam());
    // Sets phase and speeds without a clip. The multi jump then finds an active jump, raises the
    // upward speed to downSpeedMax and plays its own clip.
    jump->InitAction_Single(false);
    jump->InitAction_Multi();
    // The two calls left count at 2. With 1, a car whose jumpCountMax is 2 can still jump once
    // more after the bounce.
    jump->count = 1;
}

void ParamControl::ProcJumpCustom(float downSpeed, float forwardSpeed) {
    HideBalloon();
    jump->InitAction_Custom(downSpeed, forwardSpeed);
}

void ParamControl::ProcPause(bool on) {
    ctlCar.bodyAnim->Play(on ? TYPE_CAR_BODY_BASE_ANIM::Pause : TYPE_CAR_BODY_BASE_ANIM::Run);
    on ? move->Pause() : move->Resume();
}

/// Ends a jump before a flight, which has to start with a level car.
void ParamControl::EndJump(SceneObject& car) {
    if (!jump->Active()) return;
    jump->Reset();
    // Reset has zeroed downSpeedMax, so this adds no lift and leaves the angle of the slope as the
    // pitch.
    jump->ApplyRotation(car);
}

void ParamControl::ProcTeleport(SceneObject& car, Vec3 toPos, Vec3 toRot) {
    HideBalloon();
    EndJump(car);
    teleport->InitAction(car, toPos, toRot);
}

void ParamControl::ProcAttack(SceneObject& car, SceneObject& to, BossControl& target, int damage) {
    HideBalloon();
    EndJump(car);
    teleport->InitAction(car, to, target, damage);
    if (IsFinishAttack(target, damage)) G::DispatchEvent(EventCreator::StartFinishAttackToBoss(&car));
}

void ParamControl::ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf) {
    // The time to drive one block: 0.2 s at speed 5. The lower bound matters because speed falls
    // to 0 when the energy is used up.
    ProcAlign(car, sign, to, sizeHalf, 1 / std::max(move->speed, setting->speedMin));
}

void ParamControl::ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf, float duration) {
    HideBalloon();
    align->InitAction(car, sign, to, sizeHalf, duration);
}

void ParamControl::ProcHold(bool on) {
    HideBalloon();
    isHold = on;
}

// ---- revives

void ParamControl::SetReviveData(Vec3 position, Quat rotation, int pathIdx) {
    // The shorter Revive returns to this point. It does not use lastSpeed but restarts at a fixed
    // share of speedMax.
    revive->lastPosition = position;
    revive->lastRotation = rotation;
    revive->lastSpeed = move->speed;
    revive->pathIdx = pathIdx;
}

void ParamControl::Revive(SceneObject& car, TYPE_REVIVE reviveType) {
    Revive(car, reviveType, revive->lastPosition, revive->lastRotation, revive->pathIdx);
}

void ParamControl::Revive(SceneObject& car, TYPE_REVIVE reviveType, Vec3 pos, Quat rot, int pathIdx) {
    ctlCar.bodyAnim->StopSkill();
    ctlCar.bodyAnim->ForcePlay(TYPE_CAR_BODY_BASE_ANIM::Run, true);
    // Placed before the parts are reset, since MoveParam::Reset derives the lane limits from the
    // position of the car.
    car.Place(pos, rot);
    if (isActor && reviveType >= TYPE_REVIVE::item) {  // other revivals are paid with energy and keep the rest of it
        const bool more = setting->reviveEnergyIncr >= 1 && MathUtil::Chance01(setting->reviveEnergyProb);
        energy->Reset(setting->reviveEnergy + (more ? setting->reviveEnergyIncr : 0));
    }
    fever->Reset();
    shield->Reset();
    // Restarts at 80 % of the top speed, 8 for a speedMax of 10. Reset also ends a pause, as it
    // calls Resume.
    move->Reset(ToDirIndex(rot), 0.8f * setting->speedMax);
    slope->Reset();
    turn->Reset();
    jump->Reset();
    teleport->Reset();
    align->Reset();
    status->Reset();
    effect->Reset();
    if (ctlCar.roadPathChecker) ctlCar.roadPathChecker->Reset(pathIdx);
    // The values below are global and belong to the player's car, so a ghost must not write them.
    if (!isActor) return;

    Game::triggeredSign = nullptr;
    Game::carEnergy = energy->remains;
    Game::carEnergyPercent = energy->Percent();
}

// ---- the end of the run

int ParamControl::GetRemainHeartNum() const { return std::min(3, energy->remains / EnergyParam::HEART_ONE); }

static int PointsFor(TYPE_SCORE type) {
    auto found = Game::scores.find(type);
    return found == Game::scores.end() ? 0 : found->second->score;
}

std::shared_ptr<FinalGameScore> ParamControl::CalcFinalScore(int inGameScore, int timeScore, int greatSignCount) const {
    const int hearts = GetRemainHeartNum();
    auto score = std::make_shared<FinalGameScore>();
    score->gameScore = inGameScore;
    // The scale applies to the points, and the increment is added per heart: 3 hearts of 100
    // points with scale 1.1 and increment 10 give 330 + 30 = 360.
    score->heartScore =
        engine::RoundToInt(float(hearts * PointsFor(TYPE_SCORE::heart)) * setting->EnergyScoreScale()) + hearts * setting->energyScoreIncr;
    score->bonusScore = timeScore + greatSignCount * PointsFor(TYPE_SCORE::turnFinal);
    const int total = score->Score();
    // Just the gain from the scale goes into the bonus: a total of 1000 at 1.2 adds 200. The total
    // has to be taken after the other scores are set.
    score->bonusScore += engine::RoundToInt(float(total) * setting->FinalScoreScale()) - total;
    return score;
}

bool ParamControl::IsFinishAttack(const BossControl& boss, int damage) { return damage >= boss.Health(); }

// ---- format of recorded runs

std::string ParamControl::ToString() const { return world->ToString() + "|" + setting->ToString(); }
std::string ParamControl::ToSyncParam() const { return move->ToSyncParam() + "|" + jump->ToSyncParam(); }

}  // namespace pimlo
