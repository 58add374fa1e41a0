/*
 * Passes a component's switching, waking and routines on to `world`. Delayed calls are routines
 * too, so StopRoutine() by name and CancelCalls() each pick their own kind from the same set.
 */
#include "engine/scene/Component.h"
#include <cstring>
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(Component) { FIELDS(enabled); }

bool Component::IsActive() const { return enabled && owner->IsActive(); }

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    // Set first, because Sync() compares IsActive() with the last hook called. OnEnable() or
    // OnDisable() can run inside this call.
    enabled = on;
    world.Sync(*this);
}

void Component::Wake() {
    // While it is off, nothing is needed: Sync() joins a started component when it is enabled
    // again.
    if (on && started) world.Join(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) { return world.routines.Start(*this, std::move(routine), Routines::Kind::Bound); }
RoutineHandle Component::StartFreeRoutine(Routine routine) { return world.routines.Start(*this, std::move(routine), Routines::Kind::Free); }

void Component::StopRoutine(RoutineHandle handle) { Routines::Stop(handle); }
void Component::StopRoutine(const char* name) {
    world.routines.StopIf(*this, [&](auto& routine) { return !routine.delayed && !std::strcmp(routine.name, name); });
}

// Takes its parameters by value, since the coroutine still uses them after CallLater() has
// returned.
static Routine CallAfter(Ref<Component> target, OperationInfo operation, float seconds) {
    co_await Seconds{seconds};
    operation.Call(*target);
}

void Component::CallLater(const char* name, float seconds) {
    if (const OperationInfo* operation = info->FindOperation(name)) {
        world.routines.Start(*this, CallAfter(this, *operation, seconds), Routines::Kind::DelayedCall);
    } else {
        Log::Error("{} describes no operation {}", info->name, name);
    }
}
void Component::CancelCalls() {
    world.routines.StopIf(*this, [](auto& routine) { return routine.delayed; });
}

}  // namespace engine
