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

NAMED_ENUM(StartupPoolMode, Awake, Start, CallManually)

struct StartupPool {
    struct Description;
    int size = 0;
    engine::Ref<engine::Template> prefab;
};

/// Keeps inactive copies of templates, so that a running game creates no objects: coins, effects, shots, sounds.
/// `CreatePool(coin, 30)` while the scene starts, then `Spawn` and `Recycle`. A pool that runs dry grows.
/// Every scene starts without pools.
class ObjectPool : public SingletonMB<ObjectPool> {
    struct Description;

public:
    using Template = engine::Template;
    using SceneObject = engine::SceneObject;

    /// A template that has a pool already keeps it as it is.
    static void CreatePool(const Template* original, int initialPoolSize);
    /// The same; and the first play of each copy will not wait for its sound.
    static void CreatePool_Sound(const Template* original, int initialPoolSize);

    /// A copy, placed relative to its parent. Without a pool it is simply a new one.
    static SceneObject& Spawn(const Template& original, SceneObject* parent, engine::Vec3 position = engine::Vec3(0),
                              engine::Quat rotation = engine::noRotation);
    static SceneObject& Spawn(const Template& original, engine::Vec3 position = engine::Vec3(0),
                              engine::Quat rotation = engine::noRotation) {
        return Spawn(original, nullptr, position, rotation);
    }
    /// Takes a copy back. One that came from no pool, or is back already, is only hidden.
    static void Recycle(SceneObject& copy);
    static void Recycle(engine::Component& component) { Recycle(component.Owner()); }
    static void RecycleAll(const Template& original);
    static void RecycleAll();
    /// For a new scene. What is still out then is destroyed when it comes back.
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

    // Entries come and go all the time: their memory is used again, not given back.
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::unordered_map<const Template*, Copies> pooledObjects{&memory};
    std::pmr::unordered_map<engine::Id, Spawned> spawnedObjects{&memory};

    StartupPoolMode startupPoolMode = StartupPoolMode::Awake;
    std::vector<StartupPool> startupPools;
    bool startupPoolsCreated = false;
};

/// The same operations, thought of as something that a template can do.
using ObjectPoolExtensions = ObjectPool;

/// One template's pool, for those who want a certain component of each copy.
template <class T>
class ObjectPoolInstance {
public:
    ObjectPoolInstance(const engine::Template& original, int initialPoolSize) : original(original) {
        ObjectPool::CreatePool(&original, initialPoolSize);
    }

    /// Takes whatever `ObjectPool::Spawn` takes after the template.
    template <class... Place>
    T& Spawn(Place... place) const {
        return GetComponent(ObjectPool::Spawn(original, place...));
    }
    T& GetComponent(engine::SceneObject& copy) const { return *copy.Get<T>(); }

private:
    const engine::Template& original;
};

}  // namespace pimlo
