#include "engine/scene/Routines.h"
#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <exception>
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

// ---- what a routine waits for

Wait Wait::For(Frames wait) { return {ForFrames, world.frame + std::max(wait.count, 1)}; }
// The margin covers rounding errors in the sum of frame times: without it, one second at 50 frames a second takes 51 frames.
Wait Wait::For(Seconds wait) { return {ForSeconds, world.frame + 1, world.time + wait.count - 1e-5}; }
Wait Wait::For(FrameEnd) { return {ForFrameEnd, world.frame + world.ending}; }
Wait Wait::For(bool (*poll)(void*), void* condition) { return {ForCondition, world.frame + 1, 0, poll, condition}; }

// ---- one routine

bool Routine::promise_type::Inner::await_ready() {
    promise_type& inner = routine.frame.promise();
    inner.root = outer.root;
    inner.outer = &outer;
    outer.root->leaf = &inner;
    routine.frame.resume();
    if (outer.root->stopped || !routine.frame.done()) return false;
    outer.root->leaf = &outer;
    return true;
}

void Routine::promise_type::Resume() {
    running = true;
    for (;;) {
        promise_type* innermost = leaf;
        if (!innermost->HasLostItself()) {
            Frame frame = Frame::from_promise(*innermost);
            frame.resume();
            if (stopped || !frame.done()) break;
        }
        if (!innermost->outer) {
            stopped = true;
            break;
        }
        leaf = innermost->outer;
    }
    running = false;
    if (stopped) Living::Remove(id);
}

bool Routine::Step() {
    promise_type& promise = frame.promise();
    if (!promise.stopped) promise.Resume();
    return !promise.stopped;
}

void Routine::promise_type::unhandled_exception() {
    try {
        throw;
    } catch (const std::exception& exception) { Log::Exception(fmt::format("routine {}: {}", name, exception.what())); }
    root->stopped = true;
}

// Coroutine frames are allocated often, so freed ones are kept for reuse, by size. The address sanitizer must see each allocation.
#ifdef __SANITIZE_ADDRESS__
void* Routine::promise_type::operator new(std::size_t size) { return std::malloc(size); }
void Routine::promise_type::operator delete(void* memory, std::size_t) { std::free(memory); }
#else
constexpr std::size_t grain = 64, sizes = 32;
static void* spare[sizes];  // free lists by size; each block begins with the address of the next one

void* Routine::promise_type::operator new(std::size_t size) {
    std::size_t i = (size + grain - 1) / grain;
    if (i >= sizes) return std::malloc(size);
    void* memory = spare[i];
    if (!memory) return std::malloc(i * grain);
    std::memcpy(&spare[i], memory, sizeof memory);
    return memory;
}
void Routine::promise_type::operator delete(void* memory, std::size_t size) {
    std::size_t i = (size + grain - 1) / grain;
    if (i >= sizes) return std::free(memory);
    std::memcpy(memory, &spare[i], sizeof memory);
    spare[i] = memory;
}
#endif

// ---- the list of routines

bool Routines::HasEnded(const Routine::promise_type& routine) {
    auto* owner = static_cast<Component*>(routine.owner.Get());
    return routine.stopped || !owner || owner->doomed || (!routine.free && routine.spell != owner->spell);
}

RoutineHandle Routines::Start(Component& owner, Routine routine, Kind kind) {
    if (owner.doomed || (kind == Kind::Bound && !owner.Owner().IsActive())) return {};
    Routine::promise_type& promise = routine.frame.promise();
    promise.owner = &owner;
    promise.spell = owner.spell;
    promise.free = kind != Kind::Bound;
    promise.delayed = kind == Kind::DelayedCall;
    promise.id = Living::Add();
    running.push_back(std::move(routine));
    promise.Resume();
    return {&promise, promise.id};
}

void Routines::Stop(RoutineHandle handle) {
    if (!Living::Has(handle.id)) return;
    handle.promise->stopped = true;
    Living::Remove(handle.id);
}

/// Tells whether the routine's wait is over.
bool Routines::IsOver(const Routine::promise_type& routine, bool atEnd) {
    const Wait& wait = routine.leaf->wait;
    if (world.frame < wait.frame || (wait.kind == Wait::ForFrameEnd) != atEnd) return false;
    if (wait.kind == Wait::ForSeconds) return world.time >= wait.due;
    // HasEnded() comes after poll(), because the condition may end the routine.
    return wait.kind != Wait::ForCondition || (wait.poll(wait.condition) && !HasEnded(routine));
}

void Routines::Run(bool atEnd) {
    bool hasEnded = false;
    for (std::size_t i = 0, count = running.size(); i < count; ++i) {
        Routine::promise_type& routine = running[i].frame.promise();
        if (HasEnded(routine)) {
            hasEnded = true;
            continue;
        }
        if (!routine.leaf->HasLostItself() && !IsOver(routine, atEnd)) continue;
        routine.Resume();
        if (world.onPart) world.onPart(routine.file);
        hasEnded |= routine.stopped;
    }
    if (hasEnded) Sweep();
}

void Routines::Sweep() {
    std::size_t to = 0;
    for (std::size_t i = 0; i < running.size(); ++i) {
        Routine::promise_type& routine = running[i].frame.promise();
        if (!routine.running && HasEnded(routine)) {
            Living::Remove(routine.id);
            ended.push_back(std::move(running[i]));
        } else {
            if (to != i) running[to] = std::move(running[i]);
            ++to;
        }
    }
    running.resize(to);
    if (ended.empty()) return;
    // The destructors of locals may start and end other routines, which changes `ended`. Its memory is reused.
    std::vector<Routine> going = std::move(ended);
    ended.clear();
    going.clear();
    if (ended.empty()) ended.swap(going);
}

}  // namespace engine
