/*
 * Holds what a car needs whoever drives it: the parts found on its object in Awake(), the links to
 * the game from Init(), and movement, jumps, hits and death. UpdateParams() and UpdateMovement()
 * are the steps of a frame, which CarActor calls in that order; the state they work on sits in
 * ctlParam. Beside them CheckStatus() runs as a routine of its own at longer intervals. isReady,
 * isDead and Game::isPaused decide through CancelUpdate() whether the car may move. StartRace()
 * opens a run and OnGameOver() ends it.
 */
#include "modes/car/CarControl.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/TransformExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/sound/PimloSfxRepository.h"
#include "data/storage/UserStorage.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/items/ItemActionManager.h"
#include "modes/GameModeBase.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/car/looks/CarAnimationEventListener.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/StatusParam.h"
#include "modes/pet/PetControl.h"
#include "world/stage/Shadows.h"
#include "world/timing/CTSAnimation.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

DESCRIBE(CarControl) {
    FIELDS(bodyAnimationSpeed);
    OPERATIONS(DoAction_Fall, DoAction_Sound, DoAction_Center);
}

CarControl::CarControl() = default;
CarControl::~CarControl() = default;

// ---- from the creation to the start

void CarControl::Awake() {
    coll = ctlCharacter = Owner().Get<engine::CharacterController>();
    ctlParam = std::make_unique<ParamControl>(*this);
    mgrAbility = std::make_unique<AbilityManager>(*this);
    modelTransform = Owner().Child("model");
    modelAnim = modelTransform->Get<CTSAnimation>();
    bodyAnim = &Owner().Add<CarBodyAnimation>();
    bodyAnim->Init(*modelTransform->Child("body"));
    bodyBounds = CarBounds(Owner(), *modelTransform);
    trailBase = &CarHelper::CreateTrailBase(Owner(), bodyBounds);
    sfxRepository = Owner().Get<PimloSfxRepository>();
    // A model may lack the listener. It needs the car to find out whether the wheels are on the
    // ground.
    if (auto* listener = Owner().GetBelow<CarAnimationEventListener>(true)) listener->ctlCar = this;
    if (G::ED) {
        G::ED->AddEventListener(PimloEventType::HIT_OBSTACLE, this, &CarControl::OnHitObstacle);
        G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &CarControl::OnChangeGameQuality);
    }
    CreateShadow();
    // Runs from now on but waits for startStatusChecker, since ctlGame, which it uses, is not set
    // until Init().
    StartFreeRoutine(CheckStatus());
}

void CarControl::Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) {
    ctlGame = &game;
    mgrAction = std::make_unique<ItemActionManager>(game, *this);
    mgrAnimation = std::make_unique<AnimationManager>(*this);
    startTransform = &start;
    Owner().Place(start.Position(), start.Rotation());
    userInfo = std::move(info);
    // Awake() has created the shadow already; later changes of the quality arrive through
    // OnChangeGameQuality().
    ChooseShadow(shadow.Get(), UserStorage::Setting::gameQuality);
    CreateSmoke();
}

void CarControl::CreateRoadPathManager(std::string_view roadPath) { roadPathChecker = std::make_unique<RoadPathChecker>(*this, roadPath); }

void CarControl::StartRace(std::string_view, TYPE_GAME_MODE) {
    isReady = true;
    isDead = false;
    hitStatus.Reset();
    bodyAnim->Play(TYPE_CAR_BODY_BASE_ANIM::Run);
    ShowSmokeTrail();
}

void CarControl::Show() {
    modelTransform->SetActive(true);
    SetShadowActive(true);
    // A car shown before StartRace() has no smoke yet; ShowSmokeTrail() there turns it on.
    if (vfxSmoke) vfxSmoke->SetActive(isReady);
    if (ctlPet) ctlPet->Show();
}

void CarControl::Hide() {
    modelTransform->SetActive(false);
    SetShadowActive(false);
    HideSmokeTrail();
    if (ctlPet) ctlPet->Hide();
}

// ---- state

Vec3 CarControl::Position() const { return Owner().Position(); }
bool CarControl::IsGrounded() const { return ctlCharacter->IsGrounded(); }
bool CarControl::CancelUpdate() const { return Game::isPaused || !isReady || isDead; }
bool CarControl::CanRecordGhost() const { return isActor && ghostRec && ghostRec->isAvailable; }

bool CarControl::JumpAvailable() const {
    const bool isHeld = ctlParam->status->IsAbnormal() || ctlParam->effect->hasTween || ctlParam->energy->remains <= 0;
    return controlable && !isHeld && ctlParam->jump->Available();
}

bool CarControl::FeverAvailable() const {
    const bool isHeld = ctlParam->status->IsAbnormal() || ctlParam->effect->hasTween || ctlParam->teleport->active;
    return !isHeld && IsGrounded() && !ctlParam->jump->Active() && ctlParam->fever->Available();
}

bool CarControl::OnGrounded() const {
    if (IsGrounded()) return true;
    // A second chance for a car just past an edge: the ray starts 0.22 behind it and 0.6 above,
    // and with a length of 0.64 it reaches 0.04 below the car's position.
    const Vec3 ahead = MathUtil::MoveByDirectionIndex(ToDirIndex(Owner().Rotation()), 0.22f);
    return bool(engine::Physics::Ray(Position() - ahead + Vec3(0, 0.6f, 0), -engine::up3, 0.64f, Constants::LAYER_FLOOR));
}

float CarControl::CalcJumpHeight() const {
    if (IsGrounded()) return 0;
    // Starts 0.2 above the car, so that a floor right at its position is found, and reaches 4.4
    // below it. Over a gap or a deeper floor the height counts as 0.
    const engine::RayHit floor = engine::Physics::Ray(Position() + Vec3(0, 0.2f, 0), -engine::up3, 4.6f, Constants::LAYER_FLOOR);
    return floor ? Position().y - floor.point.y : 0;
}

// ---- each frame

void CarControl::UpdateParams() {
    ctlParam->UpdateStatus();
    bodyAnim->SetSpeed(ctlParam->move->speed * bodyAnimationSpeed);
}

void CarControl::UpdateMovement() {
    ctlParam->UpdateSpeed();
    ProcMove();
    // The path checker comes last, because it needs the position that ProcMove() has reached.
    if (roadPathChecker) roadPathChecker->Update(Position());
}

void CarControl::ProcMove() {
    ParamControl& param = *ctlParam;
    // Remembered now, because the turn may end during the calculations below, and the step that
    // ends it still has to be kept within the limits.
    const bool wasTurning = param.turn->Active(), isHeld = !param.move->active;
    Vec3 velocity(0);
    if (isHeld || param.status->IsStun()) {
        velocity.y = param.jump->CalcFall(hitStatus.groundHit);  // gravity also applies to a car that is held
    } else {
        // Both hits are those of the previous Move(); the new ones are stored after the move
        // below.
        velocity = param.CalcVelocity(hitStatus.forwardHit, hitStatus.groundHit);
        param.CalcRotation(Owner(), *modelTransform, param.effect->hasTween);
        param.CalcAlign(Owner());
    }
    const auto contacts = ctlCharacter->Move(velocity * Game::DeltaTime());
    hitStatus.forwardHit = contacts.sides;
    hitStatus.groundHit = contacts.below;
    if (isHeld) param.jump->CheckPhase(IsGrounded());  // CheckStatus() doesn't run for a car that stands
    if (isHeld || (!wasTurning && param.effect->pushClampOffset == Vec3(0))) return;
    const MoveParam& move = *param.move;
    // Index 0 is x and 2 is z; the height is not limited.
    const int across = move.useX ? 0 : 2;
    const auto& [low, high] = move.useX ? move.positionLimitX : move.positionLimitZ;
    // With limits of 1.6 and 2.4 a car at 2.7 is set back to 2.4. clamp() requires that low does
    // not exceed high.
    const float at = Position()[across], kept = std::clamp(at, low, high);
    if (kept != at) Owner().SetPosition(WithAxis(Position(), across, kept));
}

engine::Routine CarControl::CheckStatus() {
    // The wait between two checks is 0.1 s at normal speed or slower, and 0.025 s at a time scale
    // of 4.
    for (;;) {
        if (startStatusChecker && CanUpdatingMove() && (ctlParam->move->active || ctlParam->jump->Active())) {
            ctlParam->CheckStatus(Owner(), IsGrounded());
            helper.FindMovingFloor(*ctlGame->mgrTrack, Owner(), ctlParam->move->useX, IsGrounded(), bodyBounds.halfWidth);
        }
        // More often in a fast replay: a ghost that has not noticed its landing ignores the next jump and falls into the gap.
        co_await Seconds{0.1f / std::max<float>(Game::timeScale, 1)};
    }
}

// ---- jumps

void CarControl::JumpSingle() {
    // No event for a jump that ProcJump() refuses. The flag tells a single jump from a multiple
    // one.
    if (!isDead && ctlParam->ProcJump(false)) G::DispatchEvent(EventCreator::JumpEvent(Position(), false));
}

void CarControl::JumpMulti() {
    if (!isDead && ctlParam->ProcJump(true)) G::DispatchEvent(EventCreator::JumpEvent(Position(), true));
}

void CarControl::JumpPress() {
    if (isDead) return;
    ctlParam->ProcJumpPress();
    G::DispatchEvent(EventCreator::JumpEvent(Position(), true));
}

void CarControl::JumpCustom(float downSpeed, float forwardSpeed) {
    // Written before the jump, so the position is that of the take-off.
    if (CanRecordGhost()) {
        ghostRec->AddAction(TYPE_GHOST_ACTION::actJumpC, Position(), engine::Format("{0}|{1}", downSpeed, forwardSpeed));
    }
    ctlParam->ProcJumpCustom(downSpeed, forwardSpeed);
}

// ---- death and end of the run

void CarControl::PlayPause() {
    bodyAnim->StopSkill();
    bodyAnim->Play(TYPE_CAR_BODY_BASE_ANIM::Pause);
}

void CarControl::ProcDead(TYPE_GAMEOVER) {
    PlayPause();
    OnGameOver(false);
}

void CarControl::OnGameOver(bool isClear) {
    PlayPause();
    // Otherwise a timed death that is still waiting would kill a car that has already finished.
    StopTimedDead();
    // After a clear run the car isn't dead, yet CancelUpdate() holds it because it is no longer
    // ready.
    isReady = false;
    isDead = !isClear;
}

void CarControl::ProcTimedDead(TYPE_GAMEOVER type, float duration) { StartRoutine(DieAfter(type, duration)); }
// Finds the routine by its name, so this string has to change along with the name of DieAfter().
void CarControl::StopTimedDead() { StopRoutine("DieAfter"); }

engine::Routine CarControl::DieAfter(TYPE_GAMEOVER type, float duration) {
    co_await CTSWaitForSeconds(duration);
    // Has to stay the last step: by way of OnGameOver() the base ProcDead() stops this very
    // routine.
    ProcDead(type);
}

// ---- hits

/// Only the player's car reacts: ghosts are not hit by obstacles.
void CarControl::OnHitObstacle(EHitObstacleEvent& e) {
    if (!isActor || e.gfx == TYPE_OBSTACLE_GFX::none) return;
    // The energy at the moment of the event decides: with some left the crash clip plays, with
    // none left the crying one, which is forced.
    if (ctlParam->energy->remains > 0) {
        bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Crash);
    } else {
        bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    }
}

// ---- operations called by animation clips

void CarControl::DoAction_Fall() { ctlParam->jump->Fall(); }

void CarControl::DoAction_Center() {
    const int across = ctlParam->move->useX ? 0 : 2;
    // Fallback without a floor below: the nearest whole block across the road, 2.3 becoming 2. If
    // a floor is found, its own position replaces all three coordinates.
    Vec3 centre = WithAxis(Position(), across, float(engine::RoundToInt(Position()[across])));
    if (auto floor = engine::Physics::Ray(Position() + Constants::VEC_UP_0d5, -engine::up3, 5, Constants::LAYER_FLOOR)) {
        centre = floor.object->Position();
    }
    ctlParam->ProcAlign(Position(), centre, 0, bodyBounds.halfWidth, 0.15f);
    // Same format as in CarActionRecevier::OnSign_Align(), with the side 0 for the centre, because
    // both write actAlign.
    if (CanRecordGhost()) {
        ghostRec->AddAction(TYPE_GHOST_ACTION::actAlign, Position(),
                            engine::Format("{0}|{1}|{2}", ToStringCode(centre), 0, bodyBounds.halfWidth));
    }
}

}  // namespace pimlo
