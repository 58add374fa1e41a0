/*
 * Moves the pet towards a spot behind the character. Watch checks at short intervals whether the
 * pet has to walk, and Update makes one step per frame until the spot is reached, then dispatches
 * the move-end event. CreatePet builds the model and runs again when the player picks another pet,
 * while a change of the character's model just renews the references to body and tail. Follow has
 * to come before the first CreatePet, which builds nothing without a body.
 */
#include "maps/stage/PetOnStageMap.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"
#include "maps/stage/CharacterOnStageMap.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::Quat;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using engine::world;

DESCRIBE(PetOnStageMap) {}

PetOnStageMap& PetOnStageMap::Create(SceneObject& stageMap, const CharacterOnStageMap& character) {
    if (SceneObject* old = world.Find("PetOnStageMap")) world.DestroyNow(*old);
    auto& made = world.Create("PetOnStageMap").Add<PetOnStageMap>();
    made.parent = &stageMap;
    made.fall = &made.Owner().Add<CharacterFall>();
    made.Follow(character);
    made.CreatePet();
    return made;
}

void PetOnStageMap::Start() {
    StartFreeRoutine(Watch());
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::CHANGE_MY_PIMLO_ON_STAGE_MAP, this, &PetOnStageMap::OnChangeMyPimlo);
    G::ED->AddEventListener(PimloEventType::CHANGE_MY_PET_ON_UI, this, &PetOnStageMap::OnChangeMyPet);
}

void PetOnStageMap::CreatePet() {
    if (pet) world.Destroy(*pet);
    pet = nullptr;
    // The old pet is already gone at this point, so a player without a pet ends up with none on
    // the map.
    if (!parent || !carBody || !G::ME || !G::ME->pet) return;
    const int mid = G::ME->pet->mid;
    pet = ResourceAssetService::CreateGameObject(parent.Get(), PrefabUtil::GetPetModel(mid, TYPE_CP_MODEL::lobby),
                                                 AssetBundleSettings::GetPetBundleName(mid));
    if (!pet) return;
    pet->SetLocalScale(CHARACTER_SCALE);
    fall->SetCharacter(*pet);
    if (auto* box = pet->Get<engine::BoxCollider>()) box->SetEnabled(false);
    Reset();
    G::DispatchEvent(EventCreator::CreateLobbyPet(LobbySceneType::Stage, pet));
}

/// Places the pet a little behind its spot, so that it walks up to the character.
void PetOnStageMap::Reset() {
    constexpr float BEHIND_SPOT = 1.3f;
    // A factor above 1 goes past the spot: the spot is 0.5 from the body, so the pet starts at
    // 0.65 and has 0.15 left to walk.
    if (pet && carBody) pet->Place(glm::mix(carBody->Position(), CalcTargetPosition(), BEHIND_SPOT), carBody->Rotation());
}

void PetOnStageMap::SetActive(bool on) {
    if (pet) pet->SetActive(on);
}

void PetOnStageMap::Fall(float fromY, float toY, float duration, Action onEnd) {
    // Tracking is off during the fall, or Step would put the pet on the ground in the same frames.
    StopTrack();
    const Vec3 spot = CalcTargetPosition();
    fall->Fall({spot.x, fromY, spot.z}, {spot.x, toY, spot.z}, duration, [this, then = std::move(onEnd)] {
        StartTrack();
        if (then) then();
    });
}

// ---- behind the character

void PetOnStageMap::Follow(const CharacterOnStageMap& character) {
    carBody = character.GetCharacter();
    carTail = character.GetTail();
}
void PetOnStageMap::OnChangeMyPimlo(EUIEvent& e) {
    if (e.characterOnStageMap) Follow(*e.characterOnStageMap);
}

Vec3 PetOnStageMap::CalcTargetPosition() const {
    constexpr float DISTANCE = 0.5f;
    // Without a character the pet's own position is the target, so it counts as being on its spot.
    if (!carBody || !carTail) return pet ? pet->Position() : Vec3(0);
    const Vec3 body = carBody->Position(), tail = carTail->Position();
    // The tail's height is replaced by the body's, which keeps the direction level. A body at (2,
    // 1, 3) with its tail at (2, 1.2, 4) gives the spot (2, 1, 3.5).
    return body + engine::Normalised(Vec3(tail.x, body.y, tail.z) - body) * DISTANCE;
}

/// Ignores the height: on a slope the pet does not stand level with the character.
bool PetOnStageMap::IsOnSpot() const {
    const Vec3 way = CalcTargetPosition() - pet->Position();
    return std::hypot(way.x, way.z) <= 0.01f;
}

engine::Routine PetOnStageMap::Watch() {
    constexpr float EVERY = 0.1f;  // seconds
    for (;;) {
        // Once true it stays so until Update clears it on arrival, where the end event is sent; a
        // missing tail or pet also resets it. The pet is tested first because IsOnSpot uses it
        // unchecked.
        isFollowing = carTail && pet && (isFollowing || !IsOnSpot());
        co_await Seconds{EVERY};
    }
}

void PetOnStageMap::Update() {
    if (!isFollowing || !track || !pet || !carBody) return;
    if (!IsOnSpot()) return Step();
    isFollowing = false;
    G::DispatchEvent(EventCreator::MoveEndPetOnStageMap());
}

void PetOnStageMap::Step() {
    // ROTATE_SPEED: share of the remaining turn that is made in a frame, at 60 frames per second.
    constexpr float MOVE_SPEED = 4, ROTATE_SPEED = 0.16f, FRAMES_PER_SECOND = 60;
    const Vec3 from = pet->Position();
    // Covers a share of the remaining way: 1/15 in a frame of 1/60 s. A frame of 0.5 s would give
    // 2 and overshoot, hence the limit of 1.
    Vec3 to = glm::mix(from, CalcTargetPosition(), std::min(MOVE_SPEED * world.deltaTime, 1.f));
    Quat tilt = engine::noRotation;
    // Starts above the pet, so that ground rising in front of it is found too. Without a hit the
    // height comes from the mix and the pet stands upright.
    if (const engine::RayHit ground = engine::Physics::Ray(from + engine::up3, -engine::up3, 2)) {
        to.y = ground.point.y;
        tilt = engine::FromTo(engine::up3, ground.normal);
    }
    const Vec3 away = to - carBody->Position();  // models look along their -z
    const Quat heading = tilt * engine::LookAlong({away.x, 0, away.z});
    // Makes the turn independent of the frame rate: a frame of 1/60 s makes 0.16 of the remaining
    // turn, one of 1/30 s makes 1 - 0.84 * 0.84 = 0.2944, the same as two short ones.
    const float turn = 1 - std::pow(1 - ROTATE_SPEED, world.deltaTime * FRAMES_PER_SECOND);
    pet->Place(to, engine::Slerp(pet->Rotation(), heading, turn));
}

}  // namespace pimlo
