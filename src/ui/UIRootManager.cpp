/*
 * Replaces the stored UI root with the one a newly loaded scene brings, moving the children marked
 * with DontDestroy across before the old root is destroyed. Init() starts the search, which
 * compares the roots in the world with the stored one. The root and its scene name are remembered
 * for the next call.
 */
#include "ui/UIRootManager.h"
#include <algorithm>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiRoot.h"
#include "ui/DontDestroy.h"

namespace pimlo {

using engine::SceneObject;
using engine::UiRoot;
using engine::world;

DESCRIBE(DontDestroy) {}
DESCRIBE(UIRootManager) {}

void DontDestroy::Awake() { world.Keep(Owner()); }

void UIRootManager::Init() { uiRoot = FindUIRoot(); }

UiRoot* UIRootManager::FindNewUIRoot() {
    std::vector<UiRoot*> roots = world.FindComponents<UiRoot>();
    auto found = std::ranges::find_if(roots, [this](UiRoot* root) { return uiRoot != root; });
    if (found == roots.end()) {
        // Finding no other root is an error only if the active scene has changed since the last
        // root was adopted.
        if (!roots.empty() && scene != world.ActiveScene()) engine::Log::Error("There is no new UIRoot in cur scene");
        return nullptr;
    }
    scene = world.ActiveScene();
    (*found)->Owner().GetOrAdd<DontDestroy>();
    return *found;
}

/// Returns the current root if the scene has no other, for instance when Init() is called twice in one scene.
UiRoot* UIRootManager::FindUIRoot() {
    UiRoot* next = FindNewUIRoot();
    if (!next || !uiRoot) return next ? next : uiRoot.Get();
    SceneObject& old = uiRoot->Owner();
    for (SceneObject& child : old.Children()) {
        if (!child.Get<DontDestroy>()) continue;
        child.SetParent(&next->Owner(), engine::Placing::KeepLocal);
    }
    old.name = "Old UI Root";
    // Comes after the loop, so that the marked children no longer hang below the root that goes.
    world.DestroyNow(old);
    return next;
}

}  // namespace pimlo
