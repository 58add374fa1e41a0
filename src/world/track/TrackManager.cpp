/*
 * Answers questions about a built track and switches its parts during a race: gates and start
 * places, the ground below a car, check points and tutorial signs. The methods share lists of
 * references that can turn null when objects are destroyed, so the loops here test each entry
 * before they use it. The start sign and the stage setting are used without a test in several
 * places, so Init() has to come before those calls. TouchCheckPoint() and BringBack() work as a
 * pair: the first saves the state that the second restores.
 */
#include "world/track/TrackManager.h"
#include <algorithm>
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleControl.h"
#include "hazards/signs/SignTurn.h"
#include "hazards/signs/SignTutorial.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "world/stage/StageSetting.h"
#include "world/timing/ParticleTimer.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

TrackManager::TrackManager(GameModeBase& ctlGame) : ctlGame(ctlGame) {}

// Starts moving blocks first, then bosses, shooters and moving obstacles, and particle timers
// last.
void TrackManager::StartRace() {
    auto start = [](auto& list) {
        for (auto& each : list) {
            if (each) each->LazyStart();
        }
    };
    start(movingList);
    start(bossControlList);
    start(obsControlList);
    start(obsMovingList);
    for (auto& timer : particleList) {
        // Timers without autoStart are left alone here.
        if (timer && timer->autoStart) timer->LazyStart();
    }
}

// ---- gates and road

SceneObject* TrackManager::StartSignTransform() const { return startSign ? &startSign->Owner() : nullptr; }
SceneObject* TrackManager::EndSignTransform() const { return endSign ? &endSign->Owner() : nullptr; }
// On a track without an end sign the start sign is also the finish.
SceneObject* TrackManager::FinishSignTransform() const { return endSign ? EndSignTransform() : StartSignTransform(); }
PimloDoor* TrackManager::StartDoor() const { return startSign ? startSign->door.Get() : nullptr; }
PimloDoor* TrackManager::EndDoor() const { return endSign ? endSign->door.Get() : nullptr; }
// A track with an end sign is driven once from start to end, whatever lap count the stage has.
int TrackManager::LapCount() const { return endSign ? 1 : setting->lapCount; }

/// A replay has no player's car: racer 0 gets the player's place, and the others move up by one.
Vec3 TrackManager::GetStartPosition(int racer, bool isReplay) const {
    // Needs a start sign, whose own position is the player's place.
    const Vec3 first = startSign->Position();
    // The decrement happens only in a replay. There racer 2 gets otherPosList[1], while in a
    // normal race racer 2 gets otherPosList[2].
    if (isReplay && racer-- == 0) return first;
    const auto& others = startSign->otherPosList;
    const bool hasOwn = racer >= 0 && racer < int(others.size());
    // An index outside the list is logged but still gives a position: the last place in the list,
    // or the player's place if the list is empty.
    if (!hasOwn)
        engine::Log::Error("[PIMLO::TrackManager] GetStartPosition:: replay={} , idx={} , length={}", isReplay, racer, others.size());
    if (others.empty()) return first;
    const auto& place = hasOwn ? others[std::size_t(racer)] : others.back();
    return place ? place->Position() : first;
}

// Only for tracks that have both signs. The end sign is made active before its waiting animation
// is started.
void TrackManager::ReplaceStartSignToEndSign() {
    startSign->Owner().SetActive(false);
    endSign->Owner().SetActive(true);
    endSign->PlayAni_Wait();
}

bool TrackManager::IsFalling(const SceneObject& car) const { return car.Position().y < deadPos; }

// The ray starts slightly above the point, so that a floor exactly level with it is still hit. Its
// length of 0.3 counts from that raised start.
static engine::RayHit LookDown(Vec3 from, std::uint32_t layers) {
    return engine::Physics::Ray(from + Constants::VEC_UP_0d1, -engine::up3, 0.3f, layers);
}

// Rounds to the nearest block, so (2.4, 0, 6.7) becomes the tile (2, 0, 7). This has to agree with
// the way the keys in mapTiles are made.
static std::tuple<int, int, int> TileAt(Vec3 position) {
    return {engine::RoundToInt(position.x), engine::RoundToInt(position.y), engine::RoundToInt(position.z)};
}

// Doubt counts as being on the road: a car in the air, or one with no floor within reach of the
// ray, gives true. False needs both a floor hit and a ground block at the car's tile.
bool TrackManager::IsLocatedOnRoad(const SceneObject& car, bool isGrounded) const {
    if (Game::triggeredSign || !isGrounded) return true;
    const Vec3 position = car.Position();
    return !LookDown(position, Constants::LAYER_FLOOR) || !mapTiles.contains(TileAt(position));
}

// The first side that rests on a known moving block decides, so sidePos[0] wins if the two sides
// stand on different ones.
MovingBlock* TrackManager::GetMovingFloor(bool isGrounded, const Vec3 (&sidePos)[2]) const {
    if (!isGrounded) return nullptr;
    for (Vec3 side : sidePos) {
        engine::RayHit floor = LookDown(side, engine::Physics::UsualLayers());
        // The end iterator stands for both failures: no floor was hit, or the floor belongs to no
        // moving block.
        auto found = floor ? movingBlockInfos.find(floor.object->id) : movingBlockInfos.end();
        if (found != movingBlockInfos.end()) return found->second.Get();
    }
    return nullptr;
}

// ---- the stage

TYPE_WEATHER TrackManager::Weather() const { return setting->weather; }
void TrackManager::UpdateWeather() { setting->UpdateWeather(); }
SceneObject* TrackManager::SlotCamPos() const { return endSign ? endSign->slotCamPos.Get() : nullptr; }
void TrackManager::ShowTrack() { track->SetActive(true); }
void TrackManager::HideTrack() { track->SetActive(false); }

void TrackManager::DestroyTrack() {
    if (track) world.Destroy(*track);
}

BossControl* TrackManager::Boss() const { return bossControlList.empty() ? nullptr : bossControlList[0].Get(); }

// ---- signs

void TrackManager::TouchCheckPoint(SignCheck* sign) {
    for (auto& each : signCheckList) {
        if (each) each->Toggle(each == sign);
    }
    for (auto& each : reviveList) {
        if (each) each->OnRevivePoint();
    }
}

void TrackManager::BringBack() {
    for (auto& each : reviveList) {
        if (each) each->OnRevive();
    }
}

// The search keeps a sign from being counted twice when it is passed again.
void TrackManager::AddGreatSign(SignTurn& sign) {
    if (std::ranges::find(signTurnList, engine::Ref(&sign)) == signTurnList.end()) signTurnList.push_back(&sign);
}

void TrackManager::ResetSignActionState() {
    for (auto& sign : signList) {
        if (sign) sign->ClearActionState();
    }
}

// The group is remembered even if its signs are hidden already, but only once. On a track without
// tutorial signs nothing is recorded.
void TrackManager::SetDeactiveTutorialSign(int group) {
    if (signTutorialList.empty()) return;
    if (std::ranges::find(signTutorialGroups, group) == signTutorialGroups.end()) signTutorialGroups.push_back(group);
    for (auto& sign : signTutorialList) {
        if (sign && sign->group == group) sign->Owner().SetActive(false);
    }
}

void TrackManager::SetActiveTutorialSign() {
    for (auto& sign : signTutorialList) {
        // Signs of groups that were not hidden through SetDeactiveTutorialSign() keep their state.
        if (sign && std::ranges::find(signTutorialGroups, sign->group) != signTutorialGroups.end()) sign->Owner().SetActive(true);
    }
    signTutorialGroups.clear();
}

}  // namespace pimlo
