// The part of World that creates and destroys objects and calls their Awake, OnEnable, OnDisable and OnDestroy hooks.
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace engine {

// ---- activity: first the flags of the whole tree are updated, then the hooks are called

/// Updates `activeInTree` of the object and everything below it. Calls no hooks.
void World::Follow(SceneObject& object) {
    bool now = object.active && !object.closed && (!object.parent || object.parent->activeInTree);
    if (now == object.activeInTree) return;
    object.activeInTree = now;
    if (!now) {
        object.components.ForAll([](Component& component) { ++component.spell; });  // ends its routines
    }
    object.children.ForAll([this](SceneObject& child) { Follow(child); });
}

/// Appends all components of the tree to `scratch`, parents first.
void World::Gather(SceneObject& tree) {
    tree.components.ForAll([this](Component& component) { scratch.push_back(&component); });
    tree.children.ForAll([this](SceneObject& child) { Gather(child); });
}

/// Calls Awake on the components in `scratch` from index `from` on, then OnEnable or OnDisable. Hooks may change anything, so the state of
/// each component is checked again before its call.
void World::Settle(std::size_t from) {
    std::size_t to = scratch.size();
    for (std::size_t i = from; i < to; ++i) {
        Component& component = *scratch[i];
        if (component.awake || component.doomed || !component.owner->activeInTree) continue;
        component.awake = true;
        component.Awake();
    }
    for (std::size_t i = from; i < to; ++i) Sync(*scratch[i]);
    scratch.resize(from);
}

void World::Settle(SceneObject& tree) {
    std::size_t from = scratch.size();
    Gather(tree);
    Settle(from);
}

/// Calls OnEnable or OnDisable if the component's activity has changed since the last such call.
void World::Sync(Component& component) {
    bool want = component.IsActive();
    if (!component.awake || component.gone || want == component.on || (want && component.doomed)) return;
    component.on = want;
    if (!want) return component.OnDisable();
    if (component.started) {
        Join(component);
    } else {
        starting.push_back(&component);
    }
    component.OnEnable();
}

/// Adds the component to the per-frame lists of the hooks that its class overrides.
void World::Join(Component& component) {
    component.resting = false;
    std::uint8_t missing = component.info->hooks & ~component.listed;
    if (missing & hookUpdate) updates.push_back(&component);
    if (missing & hookAnimate) animated.push_back(&component);
    if (missing & hookLateUpdate) lates.push_back(&component);
    component.listed |= missing & (hookUpdate | hookAnimate | hookLateUpdate);
}

// ---- the tree

SceneObject& World::Create(std::string name, SceneObject* parent) { return Enter(std::make_unique<SceneObject>(std::move(name)), parent); }

/// Adds a complete tree, whose fields have been filled, and calls its first hooks. While a scene is built, ChangeScene() calls them later.
SceneObject& World::Enter(Owned tree, SceneObject* parent) {
    SceneObject& object = *tree;
    object.parent = parent;
    object.Moved();
    Attach(std::move(tree));
    if (building) return object;
    Follow(object);
    if (object.activeInTree) Settle(object);
    if (object.parent && object.parent->doomed) Doom(object);
    return object;
}

/// An object that is attached below a dying one is added to the dying objects, too.
void World::Attach(Owned object) {
    SceneObject* parent = object->parent;
    if (parent && parent->doomed) {
        dying.push_back(std::move(object));
    } else {
        (parent ? parent->children : roots).Add(std::move(object));
    }
}

World::Owned World::Detach(SceneObject& object) {
    auto is = [&](const Owned& other) { return other.get() == &object; };
    if (object.parent) return object.parent->children.Take(is);
    if (Owned taken = roots.Take(is)) return taken;
    return kept.Take(is);
}

void World::Keep(SceneObject& object) {
    if (Owned root = Detach(object.Root())) kept.Add(std::move(root));
}

// ---- destruction: objects leave all lists at once, their last hooks follow, their memory is freed last

void World::Doom(SceneObject& tree) {
    tree.doomed = true;
    tree.components.ForAll([](Component& component) { component.doomed = true; });
    tree.children.ForAll([this](SceneObject& child) { Doom(child); });
}

void World::Destroy(SceneObject& object) {
    if (object.doomed) return;
    Doom(object);
    // `parent` stays set, because running code may still ask for the parent and the placement.
    if (Owned own = Detach(object)) dying.push_back(std::move(own));
}

void World::Destroy(Component& component) {
    if (component.doomed) return;
    component.doomed = true;
    dying.push_back(component.owner->components.Take([&](auto& other) { return other.get() == &component; }));
}

/// Makes the tree inactive for good: whatever its last hooks do, nothing in it can awake or be enabled again.
void World::Close(SceneObject& tree) {
    tree.doomed = tree.closed = true;
    tree.activeInTree = false;
    tree.components.ForAll([](Component& component) { component.doomed = true; });
    tree.children.ForAll([this](SceneObject& child) { Close(child); });
}

/// Calls OnDisable and OnDestroy on the components in `scratch` from index `from` on, then invalidates all references to them.
void World::End(std::size_t from) {
    std::size_t to = scratch.size();
    for (std::size_t i = from; i < to; ++i) {
        Component& component = *scratch[i];
        if (!component.on) continue;
        component.on = false;
        component.OnDisable();
    }
    for (std::size_t i = from; i < to; ++i) {
        Component& component = *scratch[i];
        if (!component.awake || component.gone) continue;
        component.gone = true;
        component.OnDestroy();
    }
    for (std::size_t i = from; i < to; ++i) {
        scratch[i]->gone = true;
        Living::Remove(scratch[i]->id);
    }
    scratch.resize(from);
}

/// Invalidates all references to the objects of the tree.
static void Forget(SceneObject& tree) {
    Living::Remove(tree.id);
    for (SceneObject& child : tree.Children()) Forget(child);
}

void World::DestroyNow(SceneObject& object) {
    Close(object);
    if (Owned own = Detach(object)) graves.push_back(std::move(own));
    std::size_t from = scratch.size();
    Gather(object);
    End(from);
    Forget(object);
}

void World::DestroyNow(Component& component) {
    component.doomed = true;
    auto own = component.owner->components.Take([&](auto& other) { return other.get() == &component; });
    if (own) graves.push_back(std::move(own));
    std::size_t from = scratch.size();
    scratch.push_back(&component);
    End(from);
}

/// Calls the last hooks of everything that was destroyed, including what these hooks destroy.
void World::Reap() {
    while (!dying.empty()) {
        dyingNow.swap(dying);
        std::size_t from = scratch.size();
        for (auto& own : dyingNow) {
            if (auto* object = dynamic_cast<SceneObject*>(own.get())) {
                Close(*object);
                Gather(*object);
            } else {
                scratch.push_back(static_cast<Component*>(own.get()));
            }
        }
        End(from);
        for (auto& own : dyingNow) {
            if (auto* object = dynamic_cast<SceneObject*>(own.get())) Forget(*object);
            graves.push_back(std::move(own));
        }
        dyingNow.clear();
    }
}

/// Frees destroyed objects. Must not be called while a hook runs. Routines are freed first, since their locals may use the owner.
void World::Bury() {
    if (graves.empty()) return;
    routines.Sweep();
    gravesNow.swap(graves);
    gravesNow.clear();
}

void World::Clear() {
    next = {};
    for (Roots* list : {&roots, &kept}) {
        for (SceneObject& root : list->Each()) Destroy(root);
    }
    Reap();
    Bury();
    routines.Sweep();
}

}  // namespace engine
