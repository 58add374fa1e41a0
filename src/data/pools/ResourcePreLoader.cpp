/*
 * Builds one copy of each distinct block and effect below the stage object, shows them to loadCam
 * for a short time, then hides them and calls back. Load fills targets before it starts WarmUp,
 * and WarmUp empties the list at its end. The save and restore methods work apart from this: they
 * note camera depths and pool layers, and write them back later to the objects that still exist.
 */
#include "data/pools/ResourcePreLoader.h"
#include <set>
#include "data/bundles/AssetBundleSettings.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/audio/AudioSource.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

using engine::Frames;
using engine::SceneObject;
using engine::Seconds;

namespace pimlo {

DESCRIBE(ResourcePreLoader) { FIELDS(loadCam, stage); }

namespace {

/// Already visible before the game begins.
const std::set<std::string> SEEN_ANYWAY = {"P_Sign_00_StartPoint", "P_Sign_00_EndPoint", "P_Sign_00_EndPoint_R"};

template <class C>
void Disable(SceneObject& target) {
    for (C* component : target.GetAllBelow<C>(true)) component->SetEnabled(false);
}

// Walks the whole tree, so parts that are inactive in the template are switched on and drawn as
// well.
void ActivateAll(SceneObject& target) {
    target.SetActive(true);
    for (SceneObject& child : target.Children()) ActivateAll(child);
}

}  // namespace

void ResourcePreLoader::Load(const std::vector<SceneObject*>& targetRoots, std::function<void()> callback) {
    // Stored before the routine starts, because WarmUp calls it at its end. It must hold a
    // function: calling an empty std::function throws.
    onEnd = std::move(callback);
    for (SceneObject* root : targetRoots) LoadBlocks(*root);
    for (SceneObject* effect : CreateEffects()) {
        Disable<AutoRecycleAfterSecond>(*effect);
        Add(*effect);
    }
    StartRoutine(WarmUp());
}

/// Adds a copy of each kind of object below the root.
void ResourcePreLoader::LoadBlocks(SceneObject& root) {
    // Starting from these names makes them count as duplicates. The set is local to the call, so a
    // name below two roots is copied once for each root. Children A, B, A give copies of A and B.
    std::set<std::string> names = SEEN_ANYWAY;
    for (SceneObject& child : root.Children()) {
        if (!names.insert(child.name).second) continue;
        const std::string path = PrefabUtil::GetStagePrefabPath(child.name);
        // An unknown or missing block gives null and is left out. Its name stays in the set, so
        // later siblings of that name don't try again.
        if (SceneObject* const copy = ResourceAssetService::CreateGameObject(stage.Get(), path, AssetBundleSettings::GetBundleName(path))) {
            Add(*copy);
        }
    }
}

/// Colliders and sounds are disabled, because the copy must only be drawn.
void ResourcePreLoader::Add(SceneObject& target) {
    Disable<engine::Collider>(target);
    Disable<engine::AudioSource>(target);
    targets.push_back(&target);
}

engine::Routine ResourcePreLoader::WarmUp() {
    loadCam->Owner().SetActive(true);
    for (const auto& target : targets) {
        target->SetPosition(stage->Position());
        ActivateAll(*target);
        for (auto* particles : target->GetAllBelow<engine::ParticleSystem>()) particles->Play(false);
        for (auto* animation : target->GetAllBelow<engine::Animation>()) animation->Play();
    }
    // The waits follow one another, so the camera stays on for a frame and then a second more.
    co_await Frames{1};
    co_await Seconds{1};
    loadCam->Owner().SetActive(false);
    for (const auto& target : targets) {
        // A copy may have been destroyed during the waits, so each reference is tested again.
        if (target) target->SetActive(false);
    }
    targets.clear();
    onEnd();
}

// ---- save and restore

void ResourcePreLoader::SaveCamInfos() {
    camInfos.clear();
    for (engine::Camera* camera : engine::world.FindComponents<engine::Camera>()) camInfos.emplace_back(camera, camera->depth);
}

void ResourcePreLoader::RestoreCamInfos() {
    for (const auto& [camera, depth] : camInfos)
        if (camera) camera->depth = depth;
}

void ResourcePreLoader::SaveObjectPoolInfoForRestore() {
    engine::SceneObject& pool = ObjectPool::instance().Owner();
    originLayers.clear();
    for (engine::SceneObject& copy : pool.Children()) originLayers.emplace_back(&copy, copy.Layer());
    // The pool must be added last, since RestoreObjectPoolInfo takes it from the back of the list.
    originLayers.emplace_back(&pool, pool.Layer());
}

void ResourcePreLoader::RestoreObjectPoolInfo() {
    // The list is empty before a save and after a restore, so a second restore does nothing.
    if (originLayers.empty()) return;
    if (const auto& pool = originLayers.back().first) {
        pool->SetParent(nullptr, engine::Placing::KeepLocal);
        pool->SetLocalPosition(engine::Vec3(0));
        // The pool's layer is set before those of its copies, so that the loop below has the last
        // word on each copy.
        pool->SetLayerOfAll(originLayers.back().second);
    }
    originLayers.pop_back();
    for (const auto& [copy, layer] : std::exchange(originLayers, {}))
        if (copy) copy->SetLayerOfAll(layer);
}

}  // namespace pimlo
