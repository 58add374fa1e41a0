#include "engine/scene/World.h"
#include <algorithm>
#include "engine/base/Log.h"
#include "engine/template/ClassInfo.h"
#include "engine/template/Resources.h"
#include "engine/template/Template.h"

namespace engine {

World world;

// ---- activity: first the flags are noted through the tree, then the hooks follow

void World::Follow(SceneObject& object) {
    bool now = object.active && !object.closed && (!object.parent || object.parent->activeInTree);
    if (now == object.activeInTree) return;
    object.activeInTree = now;
    if (!now) {
        for (Component& component : object.Components()) ++component.spell;  // its routines end
    }
    for (SceneObject& child : object.Children()) Follow(child);
}

void World::Gather(SceneObject& tree) {
    for (Component& component : tree.Components()) scratch.push_back(&component);
    for (SceneObject& child : tree.Children()) Gather(child);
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
        (parent ? parent->children : scene).Add(std::move(object));
    }
}

World::Owned World::Detach(SceneObject& object) {
    auto is = [&](const Owned& other) { return other.get() == &object; };
    if (object.parent) return object.parent->children.Take(is);
    if (Owned taken = scene.Take(is)) return taken;
    return kept.Take(is);
}

void World::Keep(SceneObject& object) {
    if (Owned root = Detach(object.Root())) kept.Add(std::move(root));
}

// ---- searches

std::vector<SceneObject*> World::ActiveRoots() {
    std::vector<SceneObject*> roots;
    for (Roots* list : {&scene, &kept}) {
        for (SceneObject& root : list->Each()) {
            if (root.activeInTree) roots.push_back(&root);
        }
    }
    return roots;
}

/// Calls `see` on every active object below until it says that this was enough.
template <class F>
static bool Visit(SceneObject& object, const F& see) {
    if (!object.IsActive()) return false;
    if (see(object)) return true;
    for (SceneObject& child : object.Children()) {
        if (Visit(child, see)) return true;
    }
    return false;
}

SceneObject* World::Find(std::string_view path) {
    std::size_t cut = path.find('/');
    std::string_view head = path.substr(0, cut);
    SceneObject* found = nullptr;
    for (SceneObject* root : ActiveRoots()) {
        bool done = Visit(*root, [&](SceneObject& object) {
            if (object.name != head) return false;
            found = cut == path.npos ? &object : object.Child(path.substr(cut + 1));
            return found && found->IsActive();
        });
        if (done) return found;
    }
    return nullptr;
}

SceneObject* World::FindTag(std::string_view tag) {
    SceneObject* found = nullptr;
    for (SceneObject* root : ActiveRoots()) {
        bool done = Visit(*root, [&](SceneObject& object) {
            found = &object;
            return object.tag == tag;
        });
        if (done) return found;
    }
    return nullptr;
}

std::vector<SceneObject*> World::FindAllTagged(std::string_view tag) {
    std::vector<SceneObject*> found;
    for (SceneObject* root : ActiveRoots()) {
        Visit(*root, [&](SceneObject& object) {
            if (object.tag == tag) found.push_back(&object);
            return false;
        });
    }
    return found;
}

static void SendBelow(SceneObject& object, std::string_view operation) {
    object.Send(operation);
    for (SceneObject& child : object.Children()) SendBelow(child, operation);
}

void World::SendToAll(std::string_view operation) {
    for (Roots* list : {&scene, &kept}) {
        for (SceneObject& root : list->Each()) SendBelow(root, operation);
    }
}

// ---- destruction: out of all lists at once, hooks later, memory last

void World::Doom(SceneObject& tree) {
    tree.doomed = true;
    for (Component& component : tree.Components()) component.doomed = true;
    for (SceneObject& child : tree.Children()) Doom(child);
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
    for (Component& component : tree.Components()) component.doomed = true;
    for (SceneObject& child : tree.Children()) Close(child);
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
    routines.Sweep();
    if (graves.empty()) return;
    auto old = std::move(graves);
    graves.clear();
}

void World::Clear() {
    for (Roots* list : {&scene, &kept}) {
        for (SceneObject& root : list->Each()) Destroy(root);
    }
    Reap();
    Bury();
}

// ---- scenes

static const Template* SceneTemplate(const std::string& name) { return Resources::Load<Template>("Scenes/" + name); }

bool World::LoadScene(std::string name) {
    if (!SceneTemplate(name)) {
        Log::Error("no scene {}", name);
        return false;
    }
    next = std::move(name);
    inBackground = false;
    return true;
}

bool World::LoadSceneInBackground(std::string name) {
    if (!LoadScene(std::move(name))) return false;
    inBackground = true;
    return true;
}

void World::ChangeScene() {
    if (next.empty()) return;
    sceneName = std::exchange(next, {});
    while (scene.Count()) {  // an OnDestroy may make new objects
        for (SceneObject& root : scene.Each()) Destroy(root);
        Reap();
    }
    building = true;
    SceneTemplate(sceneName)->InstantiateScene();
    building = false;
    for (SceneObject& root : scene.Each()) Follow(root);
    std::size_t from = scratch.size();
    for (SceneObject& root : scene.Each()) Gather(root);
    Settle(from);
}

// ---- the frame

static FrameStep* firstStep = nullptr;

FrameStep::FrameStep(Phase phase, void (*run)(), int order) : phase(phase), order(order), run(run) {
    FrameStep** link = &firstStep;
    while (*link && (*link)->order <= order) link = &(*link)->next;
    next = *link;
    *link = this;
}

void World::Run(Phase phase) {
    for (FrameStep* step = firstStep; step; step = step->next) {
        if (step->phase == phase) step->run();
    }
}

void World::RunStarts() {
    startingNow.swap(starting);
    for (Ref<Component>& ref : startingNow) {
        Component* component = ref.Get();
        if (!component || !component->on || component->started || component->doomed) continue;
        component->started = true;
        Join(*component);
        component->Start();
    }
    startingNow.clear();
}

template <void (Component::*hook)()>
void World::RunSteps(StepList& list, std::uint8_t bit) {
    std::size_t count = list.size(), to = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = list[i].Get();
        if (!component) continue;
        if (!component->on || component->doomed) {
            component->listed &= ~bit;
            continue;
        }
        list[to++] = list[i];
        (component->*hook)();
    }
    list.erase(list.begin() + to, list.begin() + count);
}

void World::Frame(float seconds) {
    realTime += seconds;
    if (paused) return;
    ending = false;
    ++frame;
    realDeltaTime = seconds;
    deltaTime = std::min(seconds, 0.1f) * timeScale;  // a hitch must not carry a car through a trigger one block wide
    time += deltaTime;
    Run(Phase::Input);
    RunStarts();
    RunSteps<&Component::Update>(updates, hookUpdate);
    routines.Run(false);
    RunSteps<&Component::Animate>(animated, hookAnimate);
    Run(Phase::Motion);
    Run(Phase::Contacts);
    RunSteps<&Component::LateUpdate>(lates, hookLateUpdate);
    Reap();
    Run(Phase::Draw);
    ending = true;
    Run(Phase::End);
    routines.Run(true);
    Reap();
    ChangeScene();
    Reap();
    Bury();
}

void World::SetPaused(bool to) {
    paused = to;
    for (SceneObject* root : ActiveRoots()) {
        for (Component* component : root->GetAllBelow<Component>()) component->OnApplicationPause(to);
    }
}

}  // namespace engine
