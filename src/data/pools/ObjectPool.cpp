/*
 * Hands out copies of templates and takes them back for reuse. `pooledObjects` holds the resting
 * copies of each template, and `spawnedObjects` remembers by id which template a copy in use came
 * from. Spawn() moves a copy from the first to the second, and Recycle() moves it back. The static
 * functions work on the single instance, and a template needs CreatePool() before its copies are
 * reused.
 */
#include "data/pools/ObjectPool.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"

using engine::Quat;
using engine::Vec3;
using engine::world;

namespace pimlo {

DESCRIBE_RECORD(StartupPool) { FIELDS(size, prefab); }

DESCRIBE(ObjectPool) { FIELDS(startupPoolMode, startupPools); }

void ObjectPool::Awake() {
    if (startupPoolMode == StartupPoolMode::Awake) CreateStartupPools();
}

void ObjectPool::Start() {
    if (startupPoolMode == StartupPoolMode::Start) CreateStartupPools();
}

void ObjectPool::CreateStartupPools() {
    // This method is public, for CallManually, so it may run more than once; only the first call
    // creates the pools.
    if (startupPoolsCreated) return;
    startupPoolsCreated = true;
    for (const StartupPool& pool : startupPools) CreatePool(pool.prefab.Get(), pool.size);
}

void ObjectPool::CreatePool(const Template* original, int initialPoolSize) {
    ObjectPool& pool = instance();
    if (!original || pool.pooledObjects.contains(original)) return;
    Copies& copies = pool.pooledObjects[original];
    pool.Owner().ReserveChildren(4096);
    for (int i = 0; i < initialPoolSize; i++) {
        SceneObject& copy = original->Instantiate(&pool.Owner());
        copy.SetActive(false);
        copies.push_back(&copy);
    }
}

void ObjectPool::CreatePool_Sound(const Template* original, int initialPoolSize) {
    CreatePool(original, initialPoolSize);
    if (!original) return;
    for (SceneObject* copy : GetPooled(*original)) {
        if (auto* source = copy->Get<engine::AudioSource>(); source && source->clip) source->clip->Preload();
    }
}

engine::SceneObject& ObjectPool::Spawn(const Template& original, SceneObject* parent, Vec3 position, Quat rotation) {
    ObjectPool& pool = instance();
    const auto copies = pool.pooledObjects.find(&original);
    const bool hasPool = copies != pool.pooledObjects.end();

    SceneObject* const rested = hasPool ? pool.TakePooled(copies->second) : nullptr;
    if (rested) rested->SetParent(parent, engine::Placing::KeepLocal);
    SceneObject& copy = rested ? *rested : original.Instantiate(parent);
    copy.SetLocalPosition(position);
    copy.SetLocalRotation(rotation);
    // A reused copy is activated last, so that it does not become active at its old place or below
    // the pool.
    if (rested) copy.SetActive(true);
    // An empty pool still counts as a pool: the copy created for it is recorded too and joins it
    // in Recycle(), which is how a pool grows.
    if (hasPool) pool.spawnedObjects.insert_or_assign(copy.id, Spawned{&copy, &original});
    return copy;
}

/// Returns the copy that was recycled first. Skips those that were destroyed while they were in the pool.
engine::SceneObject* ObjectPool::TakePooled(Copies& copies) {
    while (!copies.empty()) {
        SceneObject* const copy = copies.front().Get();
        copies.pop_front();
        if (copy) return copy;
    }
    return nullptr;
}

void ObjectPool::Recycle(SceneObject& copy) {
    ObjectPool& pool = instance();
    const auto spawned = pool.spawnedObjects.find(copy.id);
    if (spawned == pool.spawnedObjects.end()) return copy.SetActive(false);

    // The pool is looked up before the erase, which invalidates `spawned`.
    const auto copies = pool.pooledObjects.find(spawned->second.original);
    pool.spawnedObjects.erase(spawned);
    if (copies == pool.pooledObjects.end()) return world.Destroy(copy);  // from a pool of an earlier scene
    // The copy goes to the back and TakePooled() takes from the front: with A and B resting, a
    // recycled C is spawned third.
    copies->second.push_back(&copy);
    copy.SetActive(false);
    copy.SetParent(&pool.Owner(), engine::Placing::KeepLocal);
}

void ObjectPool::RecycleAll(const Template& original) {
    // GetSpawned() returns a list of its own, so Recycle() can erase entries of `spawnedObjects`
    // during the loop.
    for (SceneObject* copy : GetSpawned(original)) Recycle(*copy);
}

void ObjectPool::RecycleAll() {
    std::vector<engine::Ref<SceneObject>> all;
    for (const auto& [id, spawned] : instance().spawnedObjects) all.push_back(spawned.copy);
    for (const auto& copy : all) {
        // Recycle() may destroy objects, so each reference is tested right before its use.
        if (copy) Recycle(*copy);
    }
}

void ObjectPool::AllClear() {
    ObjectPool& pool = instance();
    for (auto& [original, copies] : pool.pooledObjects) {
        for (auto& copy : copies) {
            if (copy) world.Destroy(*copy);
        }
    }
    pool.pooledObjects.clear();
    // Entries of living copies stay, so that Recycle() still finds their template. If that has a
    // new pool by then, the copy joins it.
    std::erase_if(pool.spawnedObjects, [](const auto& entry) { return !entry.second.copy; });
}

bool ObjectPool::IsSpawned(const SceneObject& copy) { return instance().spawnedObjects.contains(copy.id); }
int ObjectPool::CountPooled(const Template& original) { return int(GetPooled(original).size()); }
int ObjectPool::CountSpawned(const Template& original) { return int(GetSpawned(original).size()); }

int ObjectPool::CountAllPooled() {
    int count = 0;
    for (const auto& [original, copies] : instance().pooledObjects) count += CountPooled(*original);
    return count;
}

std::vector<engine::SceneObject*> ObjectPool::GetPooled(const Template& original) {
    std::vector<SceneObject*> all;
    const auto copies = instance().pooledObjects.find(&original);
    if (copies == instance().pooledObjects.end()) return all;
    for (const auto& copy : copies->second) {
        if (copy) all.push_back(copy.Get());
    }
    return all;
}

std::vector<engine::SceneObject*> ObjectPool::GetSpawned(const Template& original) {
    std::vector<SceneObject*> all;
    // Entries are kept by copy and not by template, so each call walks through all spawned
    // objects.
    for (const auto& [id, spawned] : instance().spawnedObjects) {
        if (spawned.original == &original && spawned.copy) all.push_back(spawned.copy.Get());
    }
    return all;
}

}  // namespace pimlo
