/*
 * Handles the gates that a car drives through: start, end and checkpoints. The start and end gates
 * create their door as they come to life and pass a car's entry and exit on to the car, which
 * decides what follows. The start gate also watches the car's distance and asks the track to put
 * the end gate in its place. Checkpoints have no door; they report the entry and switch between
 * two looks.
 */
#include "hazards/signs/gates/SignGates.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "hazards/signs/gates/PimloDoor.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "world/track/TrackManager.h"

namespace pimlo {

DESCRIBE(SignStart) { FIELDS(holder, otherPosList); }

DESCRIBE(SignEnd) { FIELDS(holder, slotCamPos); }

DESCRIBE(SignCheck) { FIELDS(aniOn, aniOff, isLeft); }

// Creates the door below `holder`, or below the sign itself if there is none, and aligns it with
// that object. Returns null if no object was created, so callers have to check `door` before each
// use.
static PimloDoor* CreateDoor(int kind, SignBase& sign, const engine::Ref<engine::SceneObject>& holder) {
    engine::SceneObject& place = holder ? *holder : sign.Owner();
    engine::SceneObject* door = ResourceAssetService::CreateGameObject(&place, PrefabUtil::GetDoor(kind));
    if (!door) return nullptr;
    door->Place(place.Position(), place.Rotation());
    return door->Get<PimloDoor>();
}

// ---- start

void SignStart::Start() {
    door = CreateDoor(GameModeBase::HasIntro() ? 2 : 1, *this, holder);
    engine::SceneObject* places = Owner().Child("ShowinAniPivot");
    // Without a pivot child, the gate's own object supplies the animation and the places. This
    // call also hides the door.
    if (door) door->Regist_StartAnim(places ? *places : Owner());
}

/// Swaps the start gate for the end gate once the car has driven away. Waits for the race, before which the car can be anywhere.
void SignStart::Update() {
    if (isReady || !ctlGame || !ctlGame->IsReady() || !ctlGame->ctlCar || !ctlGame->ctlCar->controlable) return;
    engine::Vec3 way = ctlGame->ctlCar->Position() - Position();
    // Only the distance on the ground counts, so a jump on the spot does not trigger the swap. A
    // car 1.5 to the side and 2 ahead is exactly 2.5 away and still too close.
    way.y = 0;
    if (glm::length(way) <= 2.5f) return;
    // Set before the swap, so that later updates return early and the swap is requested once.
    isReady = true;
    ctlGame->mgrTrack->ReplaceStartSignToEndSign();
}

void SignStart::OnSignAction(CarActor& car) {
    // At a count of 0 or 1 the car is told and the count goes up; from 2 on, entries are ignored.
    // The exit is passed on only below 2, so not after the second counted entry.
    if (touchCount >= 2) return;
    touchCount++;
    car.OnEnterSignStart(*this);
}

void SignStart::OnSignActionEnd(CarActor& car) {
    if (touchCount < 2) car.OnExitSignStart(*this);
}

// ---- end

void SignEnd::Awake() {
    SignBase::Awake();
    door = CreateDoor(1, *this, holder);
}

void SignEnd::PlayAni_Wait() {
    if (door) door->PlayAnimation_Wait();
}

void SignEnd::OnSignAction(CarActor& car) {
    touchCount++;
    if (door) door->PlayAnimation_Finish();
    if (auto* box = Owner().Get<engine::BoxCollider>()) {
        // From now on the box reaches from 0 to 3 in height and from -0.4 to 0.6 in depth,
        // relative to the sign.
        box->SetCentre({0, 1.5f, 0.1f});
        box->SetSize({1, 3, 1});
    }
    car.OnEnterSignEnd(*this);
}

void SignEnd::OnSignActionEnd(CarActor& car) { car.OnExitSignEnd(*this); }

// ---- checkpoints

void SignCheck::OnSignAction(CarActor& car) {
    touchCount++;
    car.OnEnterSignCheck(*this);
}

void SignCheck::Toggle(bool on) {
    if (aniOn) aniOn->SetActive(on);
    if (aniOff) aniOff->SetActive(!on);
    // Only switching on sends an event; switching off just changes the look.
    if (on) G::DispatchEvent(isLeft ? EventCreator::CheckPointLeftOn() : EventCreator::CheckPointRightOn());
}

}  // namespace pimlo
