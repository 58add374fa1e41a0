/*
 * Replays a recorded run as a car beside the player's. SetHistory supplies the records,
 * OnParamInit sets up the replay, and Update then compares the race time of the lap manager with
 * the next record. Due records are applied to the car's parameter objects by ProcHistoryAction;
 * between them the ghost moves by its own motion and, until its first turn or teleport, is pulled
 * towards the recorded positions. The cursor historyIdx is shared by all these steps, and 0 means
 * that there is nothing left to play.
 */
#include "modes/ghost/CarGhost.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/TransformExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/looks/MaterialColorManager.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/car/looks/GiantSwing.h"
#include "modes/counting/LapManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/pet/PetControl.h"
#include "net/records/runs/DRaceLobby.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using engine::world;

DESCRIBE(CarGhost) {}

CarGhost::CarGhost() = default;
CarGhost::~CarGhost() = default;

// ---- from the creation to the start

void CarGhost::Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) {
    CarControl::Init(game, start, std::move(info));
    giant = std::make_unique<GiantSwing>(Owner());
    SetAlpha(1);
}

void CarGhost::SetHistory(std::vector<GhostHistory> run, std::string_view start) {
    // The records must be in place before OnParamInit runs, since it derives the cursor and the
    // first turn from them.
    historys = std::move(run);
    ctlParam->InitGhost(start);
}

void CarGhost::OnParamInit() {
    ctlParam->move->SetDirIdx(ToDirIndex(Owner().Rotation()), Position(), bodyBounds);
    // Record 0 is not replayed. With fewer than two records the cursor stays at 0, and Update does
    // nothing.
    historyIdx = historys.size() > 1 ? 1 : 0;
    const auto turn = std::ranges::find(historys, TYPE_GHOST_ACTION::actTurn, &GhostHistory::actionType);
    // Without a turn, or with one at time 0 or earlier, ComeOver is not needed.
    isPassedFirstAction = turn == historys.end() || turn->actionTime <= 0;
    lastPos = Position();
    CreatePet();
    isLoaded = true;
    startStatusChecker = true;
    // Without a player's car there is nothing to fade for, so the routine is not started.
    if (ctlGame->ctlCar) StartFreeRoutine(UpdateTransparent());
    G::DispatchEvent(EventCreator::GhostInitEvent(this));
}

void CarGhost::CreatePet() {
    const int mid = userInfo->petMid;
    if (mid == 0) return;
    const std::string model = PrefabUtil::GetPetModel(mid, TYPE_CP_MODEL::actor);
    SceneObject* pet = ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetPetBundleName(mid));
    // The ghost also runs without a pet; Destroy and SetAlpha check ctlPet for null.
    if (!pet) return;
    pet->Place(Position(), Owner().Rotation());
    ctlPet = pet->Get<PetControl>();
    ctlPet->Init(*this, true);
}

void CarGhost::Show() {
    // A ghost without records has nothing to replay and is not shown.
    if (!historys.empty()) CarControl::Show();
}

void CarGhost::Destroy() {
    // The pet was created without a parent, so destroying the car would not remove it.
    if (ctlPet) world.Destroy(ctlPet->Owner());
    world.Destroy(Owner());
}

void CarGhost::OnDestroy() {
    // The manager may already be gone when the scene is torn down.
    if (MaterialColorManager::IsExistInstance()) MaterialColorManager::instance().RevertMaterial(*modelTransform);
}

// ---- each frame

bool CarGhost::CanUpdatingMove() const { return !isFinish && !CancelUpdate() && !WaitsForPlayer(); }

// Holds the ghost while the player's car is not updating, so that the two stay comparable. Without
// a player's car there is no waiting.
bool CarGhost::WaitsForPlayer() const {
    const CarActor* player = ctlGame ? ctlGame->ctlCar.Get() : nullptr;
    return player && player->CancelUpdate();
}

void CarGhost::Update() {
    if (Game::isPaused || isFinish || WaitsForPlayer()) return;
    // A dead ghost gets past this check, because the record that revives it still has to be
    // played.
    if (historyIdx == 0 || !(isReady || isDead)) return;
    // Due records set the position themselves, so the ordinary movement is skipped in this frame.
    if (IsDue()) return PlayDueActions();
    if (isDead) return;
    UpdateParams();
    if (!ctlParam->teleport->active) UpdateMovement();
    if (!isPassedFirstAction) ComeOver();
}

/// Tolerates 5 % of a frame, because the sum of the frame times is not exact.
bool CarGhost::IsDue() const { return ctlGame->mgrLap->time >= historys[historyIdx].actionTime - 0.05f * Game::DeltaTime(); }

void CarGhost::PlayDueActions() {
    // Plays as many records as the clock has passed, so a long frame loses none of them and keeps
    // their order.
    while (historyIdx != 0 && IsDue()) {
        const GhostHistory& action = historys[historyIdx];
        // The modulo turns the cursor to 0 after the last record: with 5 records, 4 becomes 0,
        // which ends the loop instead of starting the run again.
        historyIdx = (historyIdx + 1) % historys.size();
        Owner().SetPosition(action.actionPos);
        ProcHistoryAction(action);
        lastPos = Position();  // not actionPos: a revival moves the car
        lastTime = action.actionTime;
    }
}

/// Interpolates the horizontal position towards that of the next action. The height still comes from the car's own motion.
void CarGhost::ComeOver() {
    const GhostHistory& next = historys[historyIdx];
    // With the last record at 2 s, the next at 4 s and the clock at 2.5 s, way is 0.25. The lower
    // bound of the divisor prevents a division by zero when both records have the same time.
    const float way = engine::Clamp01((ctlGame->mgrLap->time - lastTime) / std::max(next.actionTime - lastTime, 1e-3f));
    const Vec3 there = engine::Lerp(lastPos, next.actionPos, way);
    Owner().SetPosition({there.x, Position().y, there.z});
}

// ---- recorded actions

void CarGhost::ProcHistoryAction(const GhostHistory& action) {
    using enum TYPE_GHOST_ACTION;
    ParamControl& param = *ctlParam;
    switch (action.actionType) {
        case gameEnd:
            return ProcEnd(action.actionTime);
        case actJump1:
            if (param.jump->Active()) param.jump->Reset();  // it has landed, but no status check has noticed it yet
            // The cast discards the result, so the case can act and return in one statement.
            return void(param.ProcJump(false));
        case actJumpX:
            return void(param.ProcJump(true));
        case actJumpC:
            return param.ProcJumpCustom(action.jumpParamC->downSpeed, action.jumpParamC->forwardSpeed);
        case actJumpP:
            Sync(action);
            // The count is 1 just for this call and 0 afterwards, whatever it was before.
            param.jump->count = 1;
            param.ProcJump(true);
            param.jump->count = 0;
            return;
        case actTurn:
            return ProcTurn(action);
        case actPause:
            Sync(action);
            return param.ProcPause(*action.pauseParam);
        case actTeleport:
            isPassedFirstAction = true;  // it lands on the recorded line
            Sync(action);
            return param.ProcTeleport(Owner(), action.teleportParam->to, action.teleportParam->toRot);
        case actRevive:
            return ProcRevive(*action.reviveParam);
        case actAlign:
            return param.ProcAlign(action.alignParam->car, action.alignParam->sign, action.alignParam->to, action.alignParam->signHalf);
        case paramSpeedEnergy:
            return void(param.move->speed = *action.speedEnergyParam);
        case timeParamFever:
            return ProcFever(*action.timeFeverParam);
        case timeParamGiant:
            return ProcGiant(*action.timeGiantParam);
        case timeParamSpeedMax:
            return void(param.setting->speedMax = *action.timeSpeedMax);
        case timeParamAcc:
            return void(param.setting->acc = *action.timeAccParam);
        case timeParamGravity:
            return void(param.setting->gravityBase = *action.timeGravityParam);
        case timeParamJump:
            return void(param.setting->jumpCountMax = *action.timeJumpParam);
        // Only marks the death. Update then stops moving the ghost until a revive record clears
        // the flag.
        case hitObsDeath:
            return void(isDead = true);
        case hitObsEnvOnceEnter:
            return void(param.move->speed = *action.hitObsEnvOnceEnter);
        case hitObsEnvStayEnter:
            // Both offsets stay in force until the matching exit record sets them to zero.
            param.effect->pushClampOffset = action.hitObsEnvStayEnter->pushClampOffset;
            param.effect->pushOffset = action.hitObsEnvStayEnter->pushOffset;
            return;
        case hitObsEnvStayExit:
            param.effect->pushClampOffset = param.effect->pushOffset = Vec3(0);
            return;
        // Nothing to apply here: PlayDueActions has already moved the car to the recorded
        // position.
        case gameInit:
        case gameStart:
        case hitObsEnvOnceExit:
            return;
    }
}

void CarGhost::Sync(const GhostHistory& action) {
    // Both blocks are optional, and a record without one leaves that parameter object as it is.
    if (action.moveParam) ctlParam->move->Sync(*action.moveParam);
    if (action.jumpParamP) ctlParam->jump->Sync(*action.jumpParamP);
}

void CarGhost::ProcTurn(const GhostHistory& action) {
    const GhostHistory::TurnParam& to = *action.turnParam;
    MoveParam& move = *ctlParam->move;
    // Speed and direction have to be set before InitAction, whose arguments are read from the same
    // move object.
    move.speed = to.speed;
    move.SetDirIdx(to.dirIdx, Position(), bodyBounds);
    ctlParam->turn->InitAction(Owner().Euler(), move.dirY, move.SpeedPercent(), to.amount);
    ctlParam->combo->count = to.comboCount;
    isPassedFirstAction = true;
    Sync(action);  // only the record of the first turn has sync parameters
}

void CarGhost::ProcRevive(const GhostHistory::ReviveParam& to) {
    modelTransform->SetLocalRotation(engine::noRotation);
    SetLocalPositionY(*modelTransform, 0);
    isDead = false;
    // Cleared before Revive is called, so the car does not start again with the old combo.
    ctlParam->combo->count = 0;  // losing a heart ends the combo and its speed bonus
    ctlParam->Revive(Owner(), TYPE_REVIVE::none, to.pos, to.rot, to.pathIdx);
    G::DispatchEvent(EventCreator::ReviveGhostEvent(to.pos));
}

void CarGhost::ProcFever(bool on) {
    constexpr float longest = 10;  // seconds
    ctlParam->fever->Toggle(on);
    if (on) {
        // The trail gets a fixed duration, because the length of the fever is not known here; the
        // record that switches fever off removes it.
        AddGfxTrail_FeverGhost(longest);
        bodyAnim->PlaySkill();
    } else {
        RemoveGfxTrail_FeverGhost();
        bodyAnim->StopSkill();
    }
}

void CarGhost::ProcGiant(bool on) {
    ctlParam->isGiantMode = on;
    on ? giant->Grow() : giant->Shrink();
    on ? SetShadowSize_Giant() : SetShadowSize_Origin();
}

/// Uses the recorded time, not that of this frame, to keep the order at the finish.
void CarGhost::ProcEnd(float time) {
    // Only a DUserGhost takes a finish time; for other users the cast gives null and the step is
    // skipped.
    if (auto* user = dynamic_cast<DUserGhost*>(userInfo.get())) user->SetFinish(time);
    // From the next frame on, Update returns at once. UpdateTransparent goes on, as it accepts
    // finished ghosts.
    isFinish = true;
    isReady = false;
    lapTime = time;
}

// ---- appearance

void CarGhost::SetAlpha(float alpha) {
    currentAlpha = alpha;
    MaterialColorManager::instance().SetAlpha(*modelTransform, alpha);
    // The shadow shows only at full opacity, so a faded ghost casts none.
    SetShadowActive(alpha >= 1);
    if (ctlPet) ctlPet->SetAlpha(alpha);
}

/// Makes the ghost transparent while it is close to the player's car.
engine::Routine CarGhost::UpdateTransparent() {
    constexpr float near = 1.3f, most = 0.5f;
    for (;;) {
        co_await Seconds{0.1f};
        const CarActor* player = ctlGame->ctlCar.Get();
        // Keeps the current alpha while the ghost is held. The separate test of isFinish is needed
        // because CanUpdatingMove is false after the finish.
        if (!player || !(isFinish || CanUpdatingMove())) continue;
        const float distance = glm::distance(player->Position(), Position());
        // Fades in proportion to the distance: 0.65 gives 0.25, and just below 1.3 the alpha is
        // close to 0.5. From 1.3 on it jumps to 1.
        const float alpha = distance >= near ? 1 : distance * most / near;
        // The exact comparison works because currentAlpha holds the very value set last. It spares
        // the materials, shadow and pet an update every 0.1 s while the ghost is far away.
        if (alpha != currentAlpha) SetAlpha(alpha);
    }
}

}  // namespace pimlo
