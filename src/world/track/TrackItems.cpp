// TrackManager: pickups, and obstacles that turn into pickups.
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/TransformExtensions.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/items/ItemBase.h"
#include "hazards/obstacles/Obstacle.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

// Keeps the scale for pickups that CreateItem() makes later, and applies it to the present ones.
// CheckRemoved() runs first because the loop uses each reference without testing it.
void TrackManager::SetItemColliderScale(float scale) {
    itemColliderScale = scale;
    CheckRemoved();
    for (auto* list : {&coinList, &scoreList, &batteryList, &itemList}) {
        for (auto& item : *list) item->SetColliderScale(scale);
    }
}

// Does nothing until isIndexed is set. A second call with the same obstacle changes nothing, so
// one RemoveObsTarget() or one conversion is enough to take it out.
void TrackManager::AddObsTarget(Obstacle& obstacle) {
    if (!isIndexed || !obstacle.isBulletTarget) return;
    if (std::ranges::find(obsSpawnedList, engine::Ref(&obstacle)) == obsSpawnedList.end()) obsSpawnedList.push_back(&obstacle);
}

void TrackManager::RemoveObsTarget(Obstacle& obstacle) { std::erase(obsSpawnedList, engine::Ref(&obstacle)); }

/// Bosses cannot be converted: their stage is won by beating them.
static bool CanConvert(const Obstacle& obstacle) { return obstacle.IsColliderEnabled() && !obstacle.Owner().GetAbove<BossControl>(); }

// Goes from the newest spawned obstacle to the oldest. The closing event is sent if the list held
// anything at the start, even if CanConvert() refused every obstacle.
void TrackManager::ReplaceObs2Item(TYPE_ITEM item) {
    CheckRemoved();
    const Refs<Obstacle> spawned = obsSpawnedList;  // copied, because converted obstacles leave the list
    for (auto obstacle = spawned.rbegin(); obstacle != spawned.rend(); ++obstacle) {
        if (!*obstacle || !CanConvert(**obstacle)) continue;
        // The random number is drawn only for coins during the first play. About half of those
        // obstacles then become a big coin.
        const bool isLucky = item == TYPE_ITEM::coin && Game::isFirstPlay && MathUtil::Chance01(0.5f);
        ConvertObstacleToItem(**obstacle, isLucky ? TYPE_ITEM::coinBig : item);
    }
    if (!spawned.empty()) G::DispatchEvent(EventCreator::EndChangingObstacleIntoItem());
}

// Covers both target lists, but only obstacles up to and including `distance` from the position:
// with 5, one at exactly 5 is converted and one at 5.1 stays.
void TrackManager::ReplaceObs2Item(Vec3 position, float distance, TYPE_ITEM item) {
    CheckRemoved();
    // Read before the loop, because conversions shorten the lists. The closing event therefore
    // tells that there were targets, not that one was in range.
    const bool hasAny = !obsTargetList.empty() || !obsSpawnedList.empty();
    for (const Refs<Obstacle>& targets : {Refs<Obstacle>(obsTargetList), Refs<Obstacle>(obsSpawnedList)}) {
        for (auto obstacle = targets.rbegin(); obstacle != targets.rend(); ++obstacle) {
            if (!*obstacle || !CanConvert(**obstacle)) continue;
            if (glm::distance((*obstacle)->Position(), position) > distance) continue;
            ConvertObstacleToItem(**obstacle, item);
            // The loop runs over copies, so erasing from the member list does not disturb the
            // iteration.
            std::erase(obsTargetList, *obstacle);
        }
    }
    if (hasAny) G::DispatchEvent(EventCreator::EndChangingObstacleIntoItem());
}

// `distance` shrinks to the best match so far. With a limit of 10 and obstacles at 10, 6 and 6,
// the first is accepted, the second replaces it, and the third is skipped because a tie keeps the
// earlier one. Returns null if nothing is in range.
Obstacle* TrackManager::FindClosestObstacle(Vec3 position, float distance) const {
    Obstacle* closest = nullptr;
    for (const auto& obstacle : obsTargetList) {
        if (!obstacle) continue;
        const float away = glm::distance(obstacle->Position(), position);
        if (away > distance || (closest && away == distance)) continue;
        closest = obstacle.Get();
        distance = away;
    }
    return closest;
}

/// Destroys the obstacle and creates a pickup in its place, a little higher because pickups float above the road.
void TrackManager::ConvertObstacleToItem(Obstacle& obstacle, TYPE_ITEM item) {
    constexpr float floating = 0.4f;  // blocks
    SceneObject* parent = obstacle.Owner().Parent();
    if (parent && parent->name.starts_with("PO_Normal")) parent = parent->Parent();  // wrapper that is destroyed with the obstacle
    // Parent and position are read while the obstacle still exists. DestroyAll() has to stay the
    // last step, since the pickup and the event both depend on them.
    const Vec3 position = obstacle.Position();
    CreateItem(item, position + engine::up3 * floating, parent);
    G::DispatchEvent(EventCreator::ChangeObstacleIntoItem(position));
    obstacle.DestroyAll();
}

// Coins come from the object pool, all other types are loaded and instantiated. If a coin template
// is not set, the coin takes the second way too. Without any template nothing is created.
void TrackManager::CreateItem(TYPE_ITEM type, Vec3 position, SceneObject* parent) {
    const engine::Template* original = type == TYPE_ITEM::coin ? coin : type == TYPE_ITEM::coinBig ? bigCoin : nullptr;
    // Must be stored before the next line fills `original`, or loaded templates would be taken for
    // pooled ones.
    const bool isPooled = original;
    if (!original) original = ResourceAssetService::Load<engine::Template>(PrefabUtil::GetFieldItem(type));
    if (!original) return;
    SceneObject& object = isPooled ? ObjectPool::Spawn(*original, position) : original->Instantiate(position);
    if (parent) object.SetParent(parent);
    auto* item = object.Get<ItemBase>();
    if (item) item->SetColliderScale(itemColliderScale);
    // Comes before InitShadows(), so that the item already has its shadow object when that is
    // called.
    CreateItemShadow(object, type);
    Refs<ItemBase>* list = type == TYPE_ITEM::score || type == TYPE_ITEM::scoreBig       ? &scoreList
                           : type == TYPE_ITEM::battery || type == TYPE_ITEM::batteryBig ? &batteryList
                           : isPooled                                                    ? &coinList
                                                                                         : nullptr;
    if (!item) return;
    item->InitShadows();
    if (list) list->push_back(item);
}

/// Shadows fall on roads, slopes and the collider boxes that the map has below its roads.
static bool TakesShadows(const SceneObject& floor) {
    return floor.tag == "slope" || floor.tag == "road2" || floor.tag == "road3" || (floor.Parent() && floor.Parent()->name == "_Colliders");
}

// The ray starts 0.3 above the item's centre and is 1.5 long, so it finds floors down to 1.2 below
// the centre. An item that is higher, or above a floor that takes no shadows, gets none.
void TrackManager::CreateItemShadow(SceneObject& item, TYPE_ITEM type) {
    const Vec3 centre = GetCenterPosition(item);
    const engine::RayHit floor = engine::Physics::Ray(centre + Vec3(0, 0.3f, 0), -engine::up3, 1.5f, Constants::LAYER_FLOOR);
    if (!floor || !TakesShadows(*floor.object)) return;
    // The limits include the 0.3 by which the ray starts higher. A centre 0.4 above the floor
    // gives a distance of 0.7 and so key 2; from just under 0.7 above the floor upwards the key is
    // 4.
    const int key = floor.distance <= 0.495f ? 1 : floor.distance <= 0.795f ? 2 : floor.distance <= 0.995f ? 3 : 4;
    // Depends on the order of the values in TYPE_ITEM: all from score to coin count as small.
    const bool isSmall = type >= TYPE_ITEM::score && type <= TYPE_ITEM::coin;
    // A key that is not in the map yields a null entry, which the next line turns into "no
    // shadow".
    const engine::Template* original = (isSmall ? itemShadows : bigItemShadows)[key];
    if (!original) return;
    SceneObject& shadow = ObjectPool::Spawn(*original, &item);
    // Straight below the centre at the height of the hit, and tilted to the floor's normal so that
    // it lies flat on slopes.
    shadow.Place({centre.x, floor.point.y, centre.z}, engine::FromTo(engine::up3, floor.normal));
    shadow.SetLocalScale(engine::one3);
}

// Call this before a loop that uses the lists without null tests. References to destroyed objects
// are dropped from all six lists.
void TrackManager::CheckRemoved() {
    auto isGone = [](const auto& each) { return !each; };
    for (auto* list : {&scoreList, &batteryList, &itemList}) std::erase_if(*list, isGone);
    for (auto* list : {&obsTargetList, &obsSpawnedList}) std::erase_if(*list, isGone);
    // Coins are pooled, so one that is out of use can still exist as an inactive object. A null
    // test alone would keep it in the list.
    std::erase_if(coinList, [](const auto& each) { return !each || !each->Owner().IsActive(); });
}

}  // namespace pimlo
