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

/// When in a frame other rooms do their step. Between them, and in this order, run: Start, Update, routines and delayed
/// calls (after Input); LateUpdate and the end of destroyed objects (after Contacts); routines that wait for the frame's
/// end and the change of scene (after Draw and End).
enum class Phase : std::uint8_t { Input, Motion, Contacts, Draw, End };

/// Hooks a step into every frame; a static one beside the code that it calls:
/// `static FrameStep step{Phase::Contacts, [] { ... }};` Within a phase, smaller orders run first.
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

/// All objects, the frame and its clocks. There is one: `world`.
class World {
public:
    World() { roots.Reserve(256); }  // effects come and go

    // ---- time; the program feeds real steps, a test its own
    void Frame(float seconds);
    /// While paused, real time is all that passes. Components hear of it.
    void SetPaused(bool paused);
    bool IsPaused() const { return paused; }

    float deltaTime = 0;        // seconds of this frame: real ones, longestFrame at most, times the scale
    float longestFrame = 0.1f;  // a slower machine plays slowly
    float realDeltaTime = 0;    // the same, neither capped nor scaled
    double time = 0;            // the sum of deltaTime
    float timeScale = 1;        // counts from the next frame on
    double realTime = 0;        // seconds since the program's start
    std::uint32_t frame = 0;    // counts frames

    /// For measuring: called after each hook, routine and step of a frame, with the source file that it stands in.
    void (*onPart)(const char* file) = nullptr;

    // ---- objects
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// Out of its parent, all searches and contacts at once; the last hooks come, and references read none, before drawing.
    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    /// The same, all of it inside the call; only the memory waits until no call runs on it.
    void DestroyNow(SceneObject& object);
    void DestroyNow(Component& component);
    void Keep(SceneObject& object);  // through changes of scene; with its root

    // ---- searches through all scenes: active objects only, those of the current scene before kept ones
    SceneObject* Find(std::string_view nameOrPath);
    SceneObject* FindTag(std::string_view tag);
    std::vector<SceneObject*> FindAllTagged(std::string_view tag);
    template <class T>
    T* FindComponent();
    template <class T>
    std::vector<T*> FindComponents();
    /// Calls an operation by name on every component there is, on inactive objects too.
    void SendToAll(std::string_view operation);

    // ---- scenes: templates below "Scenes"
    /// The change comes after the frame. An unknown name is an error that leaves the old scene running.
    bool LoadScene(std::string name) { return next.Begin(std::move(name), false); }
    /// Loads what the scene needs over several frames, then changes.
    bool LoadSceneInBackground(std::string name) { return next.Begin(std::move(name), true); }
    bool IsLoading() const { return next.IsUnderWay(); }
    float LoadProgress() const { return next.Progress(); }  // 0..1
    const std::string& ActiveScene() const { return sceneName; }

    /// Ends everything; at the program's end, inside main.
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
    bool building = false, paused = false;
    bool ending = true;               // from the frame's end to the next one's head
    std::vector<Component*> scratch;  // a stack: hooks may nest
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
