// How objects begin and end: the part of the world that runs their hooks.
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace engine {

// ---- activity: first the flags are noted through the tree, then the hooks follow

void World::Follow(SceneObject& object) {
    bool now = object.active && !object.closed && (!object.parent || object.parent->activeInTree);
    if (now == object.activeInTree) return;
    object.activeInTree = now;
    if (!now) {
        object.components.ForAll([](Component& component) { ++component.spell; });  // its routines end
    }
    object.children.ForAll([this](SceneObject& child) { Follow(child); });
}

void World::Gather(SceneObject& tree) {
    tree.components.ForAll([this](Component& component) { scratch.push_back(&component); });
    tree.children.ForAll([this](SceneObject& child) { Gather(child); });
}

/// Every Awake, parents first, then every OnEnable or OnDisable. Hooks may change anything, so each step asks for the state anew.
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

/// Takes in a whole tree, whose components have been filled.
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

/// What comes below a dying object dies with it, in its own turn.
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

// ---- destruction: out of all lists at once, hooks later, memory last

void World::Doom(SceneObject& tree) {
    tree.doomed = true;
    tree.components.ForAll([](Component& component) { component.doomed = true; });
    tree.children.ForAll([this](SceneObject& child) { Doom(child); });
}

void World::Destroy(SceneObject& object) {
    if (object.doomed) return;
    Doom(object);
    // It keeps its link upwards: running code may go on asking for its parent and its placement.
    if (Owned own = Detach(object)) dying.push_back(std::move(own));
}

void World::Destroy(Component& component) {
    if (component.doomed) return;
    component.doomed = true;
    dying.push_back(component.owner->components.Take([&](auto& other) { return other.get() == &component; }));
}

/// Inactive for good: nothing wakes on it any more, whatever its last hooks do.
void World::Close(SceneObject& tree) {
    tree.doomed = tree.closed = true;
    tree.activeInTree = false;
    tree.components.ForAll([](Component& component) { component.doomed = true; });
    tree.children.ForAll([this](SceneObject& child) { Close(child); });
}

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

/// Only where no hook is on the stack. Routines go first, since their locals may touch the owner.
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
