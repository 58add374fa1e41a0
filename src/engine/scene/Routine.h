#pragma once
#include <coroutine>
#include <cstdint>
#include <utility>
#include "engine/base/Object.h"

namespace engine {

/// What a routine can wait for: `co_await Frames{3};`
struct Frames {
    int count = 1;
};
struct Seconds {  // of engine time
    float count;
};
struct FrameEnd {};
/// Polled once a frame, first on the next one: `co_await Until([&] { return request.IsDone(); });`
template <class F>
struct Until {
    static_assert(std::is_trivially_copyable_v<F>,
                  "g++ 12 destroys such captures twice: capture by reference, the routine keeps its locals");
    F condition;
    explicit Until(F condition) : condition(condition) {}
};

/// What a coroutine of the game returns. Nothing of it has run until it is started, awaited or stepped.
/// Across a wait, hold other objects as Ref<T>: they may go meanwhile.
class Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Frame frame) : frame(frame) {}
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(frame, other.frame);
        return *this;
    }
    ~Routine() {
        if (frame) frame.destroy();
    }
    explicit operator bool() const { return bool(frame); }

    /// Advances it by hand, whatever it waits for. Is there more?
    bool Step();

private:
    friend class Routines;
    Frame frame;
};

/// Names a started routine; harmless once that has ended.
struct RoutineHandle {
    bool IsRunning() const { return Living::Has(id); }
    Routine::promise_type* promise = nullptr;
    Id id = 0;
};

struct Wait {
    enum Kind : std::uint8_t { ForFrames, ForSeconds, ForFrameEnd, ForCondition } kind = ForFrames;
    std::uint32_t frame = 0;  // not before this one
    double due = 0;
    bool (*poll)(void*) = nullptr;
    void* condition = nullptr;

    static Wait For(Frames), For(Seconds), For(FrameEnd), For(bool (*poll)(void*), void*condition);
};

struct Routine::promise_type {
    promise_type() = default;
    template <class First, class... Rest>
    promise_type(First& first, Rest&...) {
        // g++ deduces a reference for the hidden object parameter only.
        using Class = std::remove_cvref_t<First>;
        static_assert(!std::is_reference_v<First> || std::is_base_of_v<Object, Class> || std::is_empty_v<Class>,
                      "the lambda of a routine dies before the routine: hand captures over as parameters");
        if constexpr (std::is_base_of_v<Object, Class>) self = first.id;
    }

    Routine get_return_object(const char* function = __builtin_FUNCTION(), const char* source = __builtin_FILE()) {
        name = function;
        file = source;
        return Routine(Frame::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();

    template <class W>
    requires std::is_same_v<W, Frames> || std::is_same_v<W, Seconds> || std::is_same_v<W, FrameEnd> std::suspend_always await_transform(
        W what) {
        wait = Wait::For(what);
        return {};
    }

    template <class F>
    struct Polled : std::suspend_always {
        Polled(F condition, promise_type& promise) : condition(condition), promise(promise) {}
        void await_suspend(Frame) {
            promise.wait = Wait::For([](void* f) -> bool { return (*static_cast<F*>(f))(); }, &condition);
        }
        F condition;
        promise_type& promise;
    };
    template <class F>
    Polled<F> await_transform(Until<F> until) {
        return {until.condition, *this};
    }

    /// Another routine inside this one: it runs to its first wait at once, and this one goes on in the frame in which it ends.
    struct Inner {
        bool await_ready();
        void await_suspend(Frame) {}
        void await_resume() {}
        Routine routine;
        promise_type& outer;
    };
    Inner await_transform(Routine routine) { return {std::move(routine), *this}; }

    /// Goes on with the innermost one; when that ends, or its object has gone, with the one around it.
    void Resume();
    bool HasLostItself() const { return self && !Living::Has(self); }

    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size);

    Wait wait;
    promise_type* root = this;      // the one that was started
    promise_type* leaf = this;      // of the root: the innermost, which waits
    promise_type* outer = nullptr;  // the one that awaits this one
    const char* name = "";
    const char* file = "";
    Id self = 0;  // the object whose function it is; somebody else may have started it
    Id id = 0;
    Ref<Object> owner;
    std::uint16_t spell = 0;  // the owner's spell of activity in which it was started
    bool free = false, delayed = false, stopped = false, running = false;
};

template <class P>
constexpr bool outlivesCall = !std::is_reference_v<P> && !(std::is_pointer_v<P> && std::is_class_v<std::remove_pointer_t<P>>);
template <class P>
constexpr bool survivesAwait = !std::is_aggregate_v<P> || std::is_trivially_destructible_v<P>;

}  // namespace engine

template <class First, class... Rest>
struct std::coroutine_traits<engine::Routine, First, Rest...> {
    static_assert((engine::outlivesCall<Rest> && ...), "a routine outlives its caller: parameters by value, objects as Ref<T>");
    static_assert((engine::survivesAwait<Rest> && ...),
                  "g++ 12 destroys Record{...} in a co_await statement twice: give the record a constructor");
    using promise_type = engine::Routine::promise_type;
};
