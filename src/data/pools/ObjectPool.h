#pragma once
#include <deque>
#include <memory_resource>
#include <unordered_map>
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/template/Template.h"

namespace pimlo {

/// When the pools in ObjectPool::startupPools are created.
NAMED_ENUM(StartupPoolMode, Awake, Start, CallManually)

/// An entry of ObjectPool::startupPools, which is set in the content.
struct StartupPool {
    struct Description;
    int size = 0;
    engine::Ref<engine::Template> prefab;
};

/// Keeps inactive copies of templates (coins, effects, shots, sounds), so that a running game does not create objects.
/// Call `CreatePool(coin, 30)` while the scene starts, then `Spawn` and `Recycle`. A pool that is empty grows.
/// All pools are removed when a new scene starts.
class ObjectPool : public SingletonMB<ObjectPool> {
    struct Description;

public:
    using Template = engine::Template;
    using SceneObject = engine::SceneObject;

    /// Does nothing if the template already has a pool.
    static void CreatePool(const Template* original, int initialPoolSize);
    /// The same for sounds. Also loads their audio data, so that the first playback is not delayed.
    static void CreatePool_Sound(const Template* original, int initialPoolSize);

    /// Returns an active copy, placed relative to its parent. If the template has no pool, a new copy is created.
    static SceneObject& Spawn(const Template& original, SceneObject* parent, engine::Vec3 position = engine::Vec3(0),
                              engine::Quat rotation = engine::noRotation);
    static SceneObject& Spawn(const Template& original, engine::Vec3 position = engine::Vec3(0),
                              engine::Quat rotation = engine::noRotation) {
        return Spawn(original, nullptr, position, rotation);
    }
    /// Returns a copy to its pool. A copy that came from no pool, or was returned already, is only deactivated.
    static void Recycle(SceneObject& copy);
    static void Recycle(engine::Component& component) { Recycle(component.Owner()); }
    static void RecycleAll(const Template& original);
    static void RecycleAll();
    /// Removes all pools, for a new scene. Copies that are still in use are destroyed when they are recycled.
    static void AllClear();

    static bool IsSpawned(const SceneObject& copy);
    static int CountPooled(const Template& original);
    static int CountAllPooled();
    static int CountSpawned(const Template& original);
    static std::vector<SceneObject*> GetPooled(const Template& original);
    static std::vector<SceneObject*> GetSpawned(const Template& original);

    void CreateStartupPools();

protected:
    void Awake() override;
    void Start() override;

private:
    using Copies = std::pmr::deque<engine::Ref<SceneObject>>;
    struct Spawned {
        engine::Ref<SceneObject> copy;
        const Template* original;
    };

    SceneObject* TakePooled(Copies& copies);

    // The memory of removed entries is reused: entries are added and removed all the time.
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::unordered_map<const Template*, Copies> pooledObjects{&memory};
    std::pmr::unordered_map<engine::Id, Spawned> spawnedObjects{&memory};

    StartupPoolMode startupPoolMode = StartupPoolMode::Awake;
    std::vector<StartupPool> startupPools;
    bool startupPoolsCreated = false;
};

/// Another name for the same functions.
using ObjectPoolExtensions = ObjectPool;

/// The pool of one template. Spawn() returns the component T of the copy.
template <class T>
class ObjectPoolInstance {
public:
    ObjectPoolInstance(const engine::Template& original, int initialPoolSize) : original(original) {
        ObjectPool::CreatePool(&original, initialPoolSize);
    }

    /// Takes the same arguments as ObjectPool::Spawn(), without the template.
    template <class... Place>
    T& Spawn(Place... place) const {
        return GetComponent(ObjectPool::Spawn(original, place...));
    }
    T& GetComponent(engine::SceneObject& copy) const { return *copy.Get<T>(); }

private:
    const engine::Template& original;
};

}  // namespace pimlo
