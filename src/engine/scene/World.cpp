#include "engine/scene/World.h"
#include <algorithm>
#include "engine/template/ClassInfo.h"

namespace engine {

World world;

World::World() { roots.Reserve(256); }  // avoids allocations when effects come and go

// ---- the frame

static FrameStep* firstStep = nullptr;

FrameStep::FrameStep(Phase phase, void (*run)(), int order, const char* file) : phase(phase), order(order), run(run), file(file) {
    FrameStep** link = &firstStep;
    while (*link && (*link)->order <= order) link = &(*link)->next;
    next = *link;
    *link = this;
}

void World::Run(Phase phase) {
    for (FrameStep* step = firstStep; step; step = step->next) {
        if (step->phase != phase) continue;
        step->run();
        if (onPart) onPart(step->file);
    }
}

void World::RunStarts() {
    for (Ref<Component>& ref : startingNow) {
        Component* component = ref.Get();
        if (!component || !component->on || component->started || component->doomed) continue;
        component->started = true;
        Join(*component);
        component->Start();
        if (onPart) onPart(component->info->file);
    }
    startingNow.clear();
}

/// Calls a hook on all listed components, and drops those that are destroyed, inactive or resting.
template <void (Component::*hook)()>
void World::RunSteps(StepList& list, std::uint8_t bit) {
    std::size_t count = list.size(), to = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = list[i].Get();
        if (!component) continue;
        if (!component->on || component->doomed || component->resting) {
            component->listed &= ~bit;
            continue;
        }
        list[to++] = list[i];
        (component->*hook)();
        if (onPart) onPart(component->info->file);
    }
    list.erase(list.begin() + to, list.begin() + count);
}

void World::Frame(float seconds) {
    realTime += seconds;
    if (paused) return;
    assert(ending && "a frame within a frame: its end would free what the outer one still runs on");
    ending = false;
    ++frame;
    realDeltaTime = seconds;
    deltaTime = std::min(seconds, longestFrame) * timeScale;
    time += deltaTime;
    // Before the input phase, so that what a touch creates starts in the next frame, like everything created during a frame.
    startingNow.swap(starting);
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
    for (Component* component : FindComponents<Component>()) {
        if (component->info->hooks & hookPause && component->on) component->OnApplicationPause(to);
    }
    if (!to) return;
    // Frames have stopped, but what was created for the pause still starts, such as the last request to a server.
    startingNow.swap(starting);
    RunStarts();
}

// ---- scenes

void World::ChangeScene() {
    if (!next.IsUnderWay() || !next.Step()) return;
    const Template& scene = next.Take(sceneName);
    while (roots.Count()) {  // OnDestroy() may create new objects
        for (SceneObject& root : roots.Each()) Destroy(root);
        Reap();
    }
    building = true;
    scene.InstantiateScene();
    building = false;
    for (SceneObject& root : roots.Each()) Follow(root);
    std::size_t from = scratch.size();
    for (SceneObject& root : roots.Each()) Gather(root);
    Settle(from);
}

}  // namespace engine
