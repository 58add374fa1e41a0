// TrackManager::Init(): collects the objects of a built track.
#include <algorithm>
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Numbers.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/items/FieldItems.h"
#include "hazards/items/Pickups.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleControl.h"
#include "hazards/signs/SignTriggers.h"
#include "hazards/signs/SignTutorial.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "world/stage/StageSetting.h"
#include "world/timing/ParticleTimer.h"
#include "world/track/ReviveTarget.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Template;
using engine::Vec3;
using engine::world;

/// Calls each(component) for the objects with a tag that have such a component.
template <class T, class F>
static void EachTagged(const char* tag, F each) {
    for (SceneObject* object : world.FindAllTagged(tag)) {
        if (T* component = object->Get<T>()) each(*component);
    }
}

// Collects the components of a type from the whole world, not just from below the track's root,
// and keeps them as Refs.
template <class T>
static std::vector<engine::Ref<T>> FindAll() {
    std::vector<T*> found = world.FindComponents<T>();
    return {found.begin(), found.end()};
}

// Fills the lists in an order that matters: the signs come first, so that gates created here exist
// before the sign lists are collected; the trigger targets must be known before moving blocks and
// obstacles are sorted; and the projectile pools need the boss list from FindObstacles().
void TrackManager::Init(SceneObject& root) {
    track = &root;
    setting = &root.GetOrAdd<StageSetting>();
    setting->CreateWeatherEffect();
    FindGround();
    CreateSigns();
    signCheckList = FindAll<SignCheck>();
    reviveList = FindAll<IReviveTarget>();
    signList = FindAll<SignBase>();
    signTurnList.reserve(signList.size());
    FindPickups();
    const std::set<engine::Id> triggered = FindTriggerTargets();
    FindMovingBlocks(triggered);
    FindObstacles(triggered);
    particleList = FindAll<ParticleTimer>();
    signTutorialList = FindAll<SignTutorial2>();
    isIndexed = true;
    InitProjectilePools();
    InitCoinPool();
    InitShadowPool();
}

// Derives deadPos from the lowest road or moving block, and records where the "map" tiles lie.
// With the lowest block at y = -3, deadPos becomes -5.
void TrackManager::FindGround() {
    // Starts far above the track, so that the first block found replaces it.
    deadPos = 9999999;
    for (const char* tag : {"road", "moving"}) {
        for (SceneObject* block : world.FindAllTagged(tag)) deadPos = std::min(deadPos, block->Position().y);
    }
    deadPos -= 2;
    for (SceneObject* block : world.FindAllTagged("map")) {
        const Vec3 at = block->Position();
        // Rounding gives whole coordinates as keys: tiles at 1.9999 and 2.0001 both count as 2.
        mapTiles.insert({engine::RoundToInt(at.x), engine::RoundToInt(at.y), engine::RoundToInt(at.z)});
    }
}

/// Finds the start and the end gate, or creates them. Only a damaged map has no start gate: it gets one at its first road block. A map
/// without an end gate ends where it starts, so a hidden end gate is placed there.
void TrackManager::CreateSigns() {
    auto create = [this](const std::string& name, const SceneObject& at, SceneObject* parent) -> SceneObject& {
        const auto* original = ResourceAssetService::Load<Template>(PrefabUtil::GetStagePrefabPath(name));
        // Without the template a bare object of that name takes its place. The callers use
        // GetOrAdd(), so the sign component exists in either case.
        return original ? original->Instantiate(at.Position(), at.Rotation(), parent) : world.Create(name, parent);
    };
    startSign = world.FindComponent<SignStart>();
    if (!startSign) {
        engine::Log::Error("[PIMLO::TrackManager] CreateSign:: the track has no start");
        const SceneObject* road = world.FindTag("road");
        // A track without a road block gets the gate at the position of the track itself.
        startSign = &create("P_Sign_00_StartPoint", road ? *road : *track, track.Get()).GetOrAdd<SignStart>();
    }
    startSign->ctlGame = &ctlGame;
    endSign = world.FindComponent<SignEnd>();
    if (endSign) return;
    SceneObject& start = startSign->Owner();
    // The end gate takes the variant of the start gate: a start whose name ends in "_R" gets the
    // end gate with "_R".
    const std::string name = start.name.ends_with("_R") ? "P_Sign_00_EndPoint_R" : "P_Sign_00_EndPoint";
    endSign = &create(name, start, start.Parent()).GetOrAdd<SignEnd>();
    endSign->UpdateDirection();
    endSign->Owner().SetActive(false);
}

// Sorts the pickups into lists by tag and component. An object with the right tag but without the
// component is left out.
void TrackManager::FindPickups() {
    EachTagged<ItemCoin>("coin", [this](ItemCoin& item) { coinList.push_back(&item); });
    EachTagged<ItemScore>("score", [this](ItemScore& item) { scoreList.push_back(&item); });
    EachTagged<ItemBattery>("battery", [this](ItemBattery& item) { batteryList.push_back(&item); });
    EachTagged<FieldItemBase>("field_item", [this](FieldItemBase& item) { itemList.push_back(&item); });
}

/// Returns the ids of objects that are started by a sign and therefore must not start with the race.
std::set<engine::Id> TrackManager::FindTriggerTargets() const {
    std::set<engine::Id> targets;
    EachTagged<SignTriggerStart>("sign", [&](SignTriggerStart& sign) {
        for (const auto& target : sign.targetList) {
            // Empty entries in a sign's targetList are skipped. As the result is a set, a target
            // shared by several signs appears once.
            if (target) targets.insert(target->id);
        }
    });
    return targets;
}

// Initializes each tagged moving block, but lists only those that start by themselves; a block
// that waits for a sign gets autoStart = false. Then maps the blocks carried by a holder to that
// holder's MovingBlock.
void TrackManager::FindMovingBlocks(const std::set<engine::Id>& triggered) {
    EachTagged<MovingBlock>("moving_holder", [&](MovingBlock& block) {
        block.Init(ctlGame);
        block.autoStart = !triggered.contains(block.Owner().id);
        if (block.autoStart) movingList.push_back(&block);
    });
    SceneObject* holders = track->Child("_Moving");
    if (!holders) return;
    for (SceneObject& holder : holders->Children()) {
        auto* block = holder.Get<MovingBlock>();
        if (!block) continue;
        // Keyed by the id of the carried block, so that the MovingBlock can be found from the
        // block itself. Only direct children of a holder with the tag "moving" are entered.
        for (SceneObject& carried : holder.Children()) {
            if (carried.tag == "moving") movingBlockInfos[carried.id] = block;
        }
    }
}

// Sorts the tagged obstacles by their components. The three checks are independent, so an object
// with several of these components enters several lists.
void TrackManager::FindObstacles(const std::set<engine::Id>& triggered) {
    for (SceneObject* object : world.FindAllTagged("obstacle")) {
        const bool isFree = !triggered.contains(object->id);
        // Bosses are listed even when a sign starts them, since InitProjectilePools() needs the
        // projectiles of them all.
        if (auto* boss = object->Get<BossControl>()) bossControlList.push_back(boss);
        if (auto* shooter = object->Get<ObstacleControl>()) {
            shooter->autoStart = isFree;
            if (isFree) obsControlList.push_back(shooter);
        }
        if (auto* obstacle = object->Get<Obstacle>()) {
            obstacle->movingAutoStart = isFree;
            if (obstacle->isMoveable && isFree) obsMovingList.push_back(obstacle);
            // Being a target for bullets does not depend on how the obstacle starts, so isFree
            // plays no part here.
            if (obstacle->isBulletTarget) obsTargetList.push_back(obstacle);
        }
    }
}

/// Prepares one pool for each projectile template. Those of shooters exist since ObstacleControl::Awake(); those of bosses start with
/// the largest projectileLimit.
void TrackManager::InitProjectilePools() {
    EachTagged<ObstacleControl>("obstacle", [](ObstacleControl& shooter) {
        if (!shooter.projectile) return;
        ObjectPool::CreatePool(shooter.projectile.Get(), 0);
        shooter.InitPool(*shooter.projectile);
    });
    std::vector<std::pair<Template*, int>> sizes;  // in the order of the bosses; a map sorted by address would vary between runs
    for (const auto& boss : bossControlList) {
        if (!boss->projectile) continue;
        // Bosses that share a template share one entry, found by comparing the template pointers.
        auto known = std::ranges::find(sizes, boss->projectile.Get(), &std::pair<Template*, int>::first);
        if (known == sizes.end()) known = sizes.insert(known, {boss->projectile.Get(), 0});
        // A limit below 1 counts as 20. Two bosses with one template and the limits 0 and 12 give
        // max(20, 12) = 20; the limits are not added up.
        known->second = std::max(known->second, boss->projectileLimit < 1 ? 20 : boss->projectileLimit);
    }
    for (const auto& [projectile, size] : sizes) ObjectPool::CreatePool(projectile, size);
    // A second pass, so that each pool already has its final size when a boss is connected to it.
    for (const auto& boss : bossControlList) {
        if (boss->projectile) boss->InitPool(*boss->projectile);
    }
}

// Loads the two coin templates and creates their pools with the sizes from the game rule. Without
// a rule the default values of GameRuleItemInfo apply. A template that fails to load leaves its
// member null and gets no pool.
void TrackManager::InitCoinPool() {
    // Static, so that the reference below does not refer to a temporary object.
    static const GameRuleItemInfo none;
    const GameRuleItemInfo& rule = Game::gameRule ? *Game::gameRule : none;
    coin = ResourceAssetService::Load<Template>(PrefabUtil::GetFieldItem(TYPE_ITEM::coin));
    bigCoin = ResourceAssetService::Load<Template>(PrefabUtil::GetFieldItem(TYPE_ITEM::coinBig));
    if (coin) ObjectPool::CreatePool(coin, rule.coinPoolSize);
    if (bigCoin) ObjectPool::CreatePool(bigCoin, rule.bigCoinPoolSize);
}

// Loads a small and a big shadow for each key from 1 to 4 and creates a pool for each one that
// exists.
void TrackManager::InitShadowPool() {
    static const GameRuleItemInfo none;
    const GameRuleItemInfo& rule = Game::gameRule ? *Game::gameRule : none;
    for (int key = 1; key <= 4; key++) {
        // The result is stored even when it is null, so each of the four keys has an entry in both
        // containers.
        const auto* small = itemShadows[key] = ResourceAssetService::Load<Template>(PrefabUtil::GetItemShadow(key));
        const auto* big = bigItemShadows[key] = ResourceAssetService::Load<Template>(PrefabUtil::GetItemShadowBig(key));
        // Only the small shadow of key 1 has a pool size of its own; the other small ones and all
        // big ones share itemShadowPoolSize.
        if (small) ObjectPool::CreatePool(small, key == 1 ? rule.itemShadow1PoolSize : rule.itemShadowPoolSize);
        if (big) ObjectPool::CreatePool(big, rule.itemShadowPoolSize);
    }
}

}  // namespace pimlo
