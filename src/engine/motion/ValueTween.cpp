/*
 * Keeps a list of running tweens that is advanced in the Motion phase. Start() appends to it and
 * Stop() only marks; entries are removed at the end of Step(), so indices stay valid while
 * callbacks run.
 */
#include "engine/motion/ValueTween.h"
#include <algorithm>
#include <string>
#include <vector>
#include "engine/scene/World.h"

namespace engine {

namespace {

/// A tween in progress.
struct Run {
    std::string name;
    Ref<SceneObject> owner;
    Vec3 from, to;
    float seconds;
    Ease ease;
    Callback<float> number;
    Callback<Vec3> vector;
    Callback<> completed;
    float elapsed = 0;
    unsigned startFrame = world.frame;
    bool isOver = false;

    Vec3 Next() {
        elapsed += world.deltaTime;
        // A tween of 0 seconds is over at its first step, so Eased() does not get that duration.
        isOver = elapsed >= seconds;
        return isOver ? to : from + (to - from) * Eased(ease, elapsed, seconds);
    }
};
std::vector<Run> runs;

/// Callbacks may start and stop tweens, so no reference into the list is kept across a call.
void Advance(std::size_t index) {
    const Vec3 value = runs[index].Next();
    const bool isLast = runs[index].isOver;
    const auto [number, vector, completed] = std::tuple{runs[index].number, runs[index].vector, runs[index].completed};
    // Cleared during the calls, so that a set flag afterwards can only come from Stop().
    runs[index].isOver = false;
    // Start() sets only one of these two; the other is called empty.
    number(value.x);
    vector(value);
    if (!isLast || runs[index].isOver) return;  // stopped by the callback for its last value
    // Set again before the call, so that this step removes the run.
    runs[index].isOver = true;
    completed();
}

void Step() {
    for (std::size_t i = 0, count = runs.size(); i < count; ++i) {
        // A destroyed owner ends the run without a call to `completed`.
        if (!runs[i].owner || runs[i].owner->IsDestroyed()) runs[i].isOver = true;
        if (!runs[i].isOver && runs[i].startFrame != world.frame) Advance(i);
    }
    std::erase_if(runs, [](const Run& run) { return run.isOver; });
}
FrameStep step{Phase::Motion, &Step};

}  // namespace

void ValueTween::Start(SceneObject& owner, std::string_view name, float from, float to, float seconds, Ease ease, Callback<float> changed,
                       Callback<> completed) {
    runs.push_back({std::string(name), &owner, Vec3(from), Vec3(to), seconds, ease, changed, {}, completed});
}

void ValueTween::Start(SceneObject& owner, std::string_view name, Vec3 from, Vec3 to, float seconds, Ease ease, Callback<Vec3> changed,
                       Callback<> completed) {
    runs.push_back({std::string(name), &owner, from, to, seconds, ease, {}, changed, completed});
}

void ValueTween::Stop(std::string_view name) {
    for (Run& run : runs) run.isOver |= run.name == name;
}

}  // namespace engine
