#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/base/WithRoom.h"
#include "engine/scene/Routines.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Moments in a frame at which other modules can run their own steps. World's steps come between them: after Input, Start, Update,
/// routines, delayed calls and Animate; after Contacts, LateUpdate and the last hooks of destroyed objects; after End, routines that wait
/// for FrameEnd and the change of scene.
enum class Phase : std::uint8_t { Input, Motion, Contacts, Draw, End };

/// Runs a function in every frame. Define it as a static next to the function's code: `static FrameStep step{Phase::Contacts, [] { ... }};`
/// Within a phase, steps with a smaller order run first.
class FrameStep {
public:
    FrameStep(Phase phase, void (*run)(), int order = 0, const char* file = __builtin_FILE());

private:
    friend class World;
    Phase phase;
    int order;
    void (*run)();
    const char* file;
    FrameStep* next = nullptr;
};

/// Owns all objects and runs the frame and its clocks. The only instance is `world`.
class World {
public:
    World();

    // ---- time
    /// Runs one frame. `seconds` is the real time since the last one; tests pass what they need.
    void Frame(float seconds);
    /// While paused, frames only advance `realTime`. Calls OnApplicationPause() on all active components.
    void SetPaused(bool paused);
    bool IsPaused() const { return paused; }

    float deltaTime = 0;        // seconds that the game advances in this frame: real ones, at most longestFrame, times timeScale
    float longestFrame = 0.1f;  // seconds; if frames take longer, the game runs slower
    float realDeltaTime = 0;    // seconds since the last frame, neither limited nor scaled
    double time = 0;            // sum of all deltaTime
    float timeScale = 1;        // changes apply from the next frame on
    double realTime = 0;        // seconds since the program's start
    std::uint32_t frame = 0;    // number of the current frame

    /// For profiling: called after each hook, routine and frame step, with the name of the source file that contains it.
    void (*onPart)(const char* file) = nullptr;

    // ---- objects
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// Removes it from its parent, all searches and contacts at once. Before drawing, its last hooks run and references become null.
    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    /// Like Destroy(), but all inside the call. Only the memory is freed later, since code of the object may still be running.
    void DestroyNow(SceneObject& object);
    void DestroyNow(Component& component);
    void Keep(SceneObject& object);  // keeps the object's whole tree when the scene changes

    // ---- searches through all scenes: find active objects only, in the current scene first, then among kept objects
    SceneObject* Find(std::string_view nameOrPath);
    SceneObject* FindTag(std::string_view tag);
    std::vector<SceneObject*> FindAllTagged(std::string_view tag);
    template <class T>
    T* FindComponent();
    template <class T>
    std::vector<T*> FindComponents();
    /// Calls an operation by name on all components that describe it, also on inactive objects.
    void SendToAll(std::string_view operation);

    // ---- scenes: templates below "Scenes"
    /// Changes the scene at the end of the frame. If there is no such scene, returns false, logs an error and keeps the old one.
    bool LoadScene(std::string name) { return next.Begin(std::move(name), false); }
    /// Loads the scene's assets over several frames, then changes to it.
    bool LoadSceneInBackground(std::string name) { return next.Begin(std::move(name), true); }
    bool IsLoading() const { return next.IsUnderWay(); }
    const std::string& ActiveScene() const { return sceneName; }

    /// Destroys everything. Must be called at the program's end, before main() returns.
    void Clear();
    std::size_t RoutineCount() const { return routines.Count(); }

private:
    friend class Component;
    friend class Routines;
    friend class SceneObject;
    friend class Template;
    friend struct Wait;
    using Owned = std::unique_ptr<SceneObject>;
    using Roots = WalkList<Owned>;
    using StepList = std::vector<Ref<Component>>;

    // activity
    void Follow(SceneObject& object);
    void Gather(SceneObject& tree);
    void Settle(std::size_t from);
    void Settle(SceneObject& tree);
    void Sync(Component& component);
    void Join(Component& component);
    // the tree
    SceneObject& Enter(Owned tree, SceneObject* parent);
    void Attach(Owned object);
    Owned Detach(SceneObject& object);
    // destruction
    void Doom(SceneObject& tree);
    void Close(SceneObject& tree);
    void End(std::size_t from);
    void Reap();
    void Bury();
    // the frame
    void Run(Phase phase);
    void RunStarts();
    template <void (Component::*hook)()>
    void RunSteps(StepList& list, std::uint8_t bit);
    void ChangeScene();
    std::vector<SceneObject*> ActiveRoots();

    Roots roots, kept;
    std::string sceneName;
    SceneLoad next;
    bool building = false, paused = false;  // building: a scene is being created, its hooks follow when it is complete
    bool ending = true;                     // true from the end of a frame to the beginning of the next
    std::vector<Component*> scratch;        // components whose hooks are to be called; used as a stack, since hooks may nest
    StepList starting, startingNow, updates = WithRoom(4096), animated = WithRoom(1024), lates = WithRoom(1024);
    std::vector<std::unique_ptr<Object>> dying = WithRoom(64), dyingNow = WithRoom(64), graves = WithRoom(64), gravesNow = WithRoom(64);
    Routines routines;
};
extern World world;

template <class T>
T* World::FindComponent() {
    for (SceneObject* root : ActiveRoots()) {
        if (T* found = root->GetBelow<T>()) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> World::FindComponents() {
    std::vector<T*> all;
    for (SceneObject* root : ActiveRoots()) root->AddAllBelow(all);
    return all;
}

}  // namespace engine
