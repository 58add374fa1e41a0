/*
 * Lets a pet trail the car and look at it. After Init(), each Update() moves it part of the way to
 * a point behind the car, StandOnGround() corrects the height, LookAtCar() turns it, and the
 * position is written last. The calculation leaves out `heightOffset`, which is taken off on
 * reading and added again on writing. A ghost's pet skips the ground and rotation work while out
 * of view.
 */
#include "modes/pet/PetControl.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/VectorExtensions.h"
#include "data/looks/MaterialColorManager.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "world/stage/Shadows.h"
#include "world/timing/CTSAnimation.h"
#include "world/timing/VisibleCheck.h"

namespace pimlo {

using engine::Quat;
using engine::Vec3;

DESCRIBE(PetControl) { FIELDS(heightOffset); }

PetControl::PetControl() = default;
PetControl::~PetControl() = default;

void PetControl::Init(CarControl& car, bool ofGhost) {
    isGhost = ofGhost;
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &PetControl::OnChangeGameQuality);
    anim = Owner().GetBelow<CTSAnimation>(true);
    modelTransform = Owner().Child("model");
    ctlCar = &car;
    // Places the pet by the car's position, so `ctlCar` must be set by now.
    Reset();
    isReady = true;

    shadow = ResourceAssetService::CreateGameObject(&Owner(), "Game/PetShadowProjector");
    if (shadow) shadow->SetLocalPosition(Vec3(0)), shadow->SetLocalScale(Vec3(1));
    shadowRotationFix = Owner().GetBelow<ShadowRotationFix>(true);
    SetShadowActive(G::gameQuality);
    if (!isGhost) return;
    // Only a ghost's pet tracks whether it is in view; for the player's own pet Update() does the
    // full work regardless.
    visibleCheck = std::make_unique<VisibleCheckControl>(Owner());
    visibleCheck->AddListener([this] { SetVisible(true); }, [this] { SetVisible(false); });
    MaterialColorManager::instance().SetAlpha(Owner(), 1);
}

void PetControl::OnDestroy() {
    if (MaterialColorManager::IsExistInstance()) MaterialColorManager::instance().RevertMaterial(Owner());
}

// ---- appearance

void PetControl::Show() {
    modelTransform->SetActive(true);
    if (shadow) shadow->SetActive(true);
}
void PetControl::Hide() {
    modelTransform->SetActive(false);
    if (shadow) shadow->SetActive(false);
}

void PetControl::SetAlpha(float alpha) {
    MaterialColorManager::instance().SetAlpha(Owner(), alpha);
    // A pet that is even slightly transparent has no shadow: an alpha of 0.99 switches it off.
    if (shadow) shadow->SetActive(alpha >= 1);
}

void PetControl::SetShadowActive(float gameQuality) {
    ChooseShadow(shadow ? shadow->GetBelow<engine::BlobShadow>(true) : nullptr, gameQuality);
}

void PetControl::OnChangeGameQuality(EUIEvent& e) { SetShadowActive(e.quality); }

void PetControl::SetVisible(bool on) {
    visible = on;
    if (shadowRotationFix) shadowRotationFix->SetEnabled(on);
}

// ---- following the car

/// Returns the point half a block behind the centre of the car.
Vec3 PetControl::CalcTargetPosition() const {
    const Vec3 car = ctlCar->Position();
    const Vec3 tail = ctlCar->bodyBounds.tailTransform->Position();
    // The tail is taken at the car's own height, so a pitched car does not move the point up or
    // down.
    return car + engine::Normalised(Vec3(tail.x, car.y, tail.z) - car) * 0.5f;
}

// Starts a little further back than the point that it follows: 1.3 times 0.5 puts it 0.65 blocks
// behind the car.
void PetControl::Reset() {
    const Vec3 car = ctlCar->Position();
    Owner().Place(car + (CalcTargetPosition() - car) * 1.3f + engine::up3 * heightOffset, ctlCar->Owner().Rotation());
}

void PetControl::Update() {
    if (!isReady || !ctlCar) return;
    if (anim) anim->SetSpeed(ctlCar->ctlParam->move->speed * bodyAnimationSpeed);
    const Vec3 current = Owner().Position() - engine::up3 * heightOffset;
    // Covers a share of the remaining way: if `moveSpeed` were 5, a frame of 0.02 s would cover a
    // tenth. The clamp keeps a long frame from overshooting.
    Vec3 next = engine::Lerp(current, CalcTargetPosition(), engine::Clamp01(moveSpeed * Game::DeltaTime()));
    if (!isGhost || visible) {
        Quat tilt = engine::noRotation;
        const bool onGround = StandOnGround(current, next, tilt);
        LookAtCar(next, onGround, tilt);
    }
    Owner().SetPosition(next + engine::up3 * heightOffset);
}

/// Lifts the pet to the ground at once and lowers it gradually, but not while the car is in the air. Returns true if it was lifted.
bool PetControl::StandOnGround(Vec3 current, Vec3& next, Quat& tilt) const {
    // The ray starts 1 above the pet and is 1.1 long, so it finds floor at most 0.1 below the pet.
    // Higher up, the height simply follows the car.
    const auto floor = engine::Physics::Ray(current + engine::up3, -engine::up3, 1.1f, Constants::LAYER_FLOOR);
    if (!floor) return false;
    // Filled in for any floor found, but LookAtCar() uses it only if the pet was lifted.
    tilt = engine::FromTo(engine::up3, floor.normal);
    if (next.y < floor.point.y) {
        next.y = floor.point.y;
        return true;
    }
    const ParamControl& param = *ctlCar->ctlParam;
    // Closes 8% of the gap per frame: 0.1 above the floor becomes 0.092.
    if (!param.jump->Active() && !param.teleport->active) next.y = engine::Lerp(next.y, floor.point.y, 0.08f);
    return false;
}

void PetControl::LookAtCar(Vec3 from, bool onGround, Quat tilt) {
    Quat look = engine::LookAlong(ctlCar->Position() - from);
    if (onGround) {
        const Vec3 angles = engine::ToEuler(look);
        // The tilt of the ground takes the place of the pitch towards the car, so the pet leans
        // with the slope.
        look = tilt * engine::FromEuler({0, angles.y, angles.z});
    }
    Owner().SetRotation(engine::Slerp(Owner().Rotation(), ToQuaternion(look, COORDINATE_SYSTEM::toKiva7), rotateSpeed));
}

}  // namespace pimlo
