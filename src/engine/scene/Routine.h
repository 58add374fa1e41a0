#pragma once
#include <coroutine>
#include <cstdint>
#include <utility>
#include "engine/base/Object.h"

namespace engine {

/// The things that a routine can wait for: `co_await Frames{3};`
struct Frames {
    int count = 1;
};
struct Seconds {  // of engine time
    float count;
};
struct FrameEnd {};
/// Waits until the condition holds. Checked once a frame, beginning with the next: `co_await Until([&] { return request.IsDone(); });`
template <class F>
struct Until {
    static_assert(std::is_trivially_copyable_v<F>,
                  "g++ 12 destroys such captures twice: capture by reference, the routine keeps its locals");
    F condition;
    explicit Until(F condition) : condition(condition) {}
};

/// Return type of the game's coroutines. A routine runs only once it is started, awaited or stepped. Hold other objects as Ref<T> across a
/// wait, since they may be destroyed meanwhile.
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

    /// Resumes the routine whatever it waits for. Returns false once it has ended.
    bool Step();

private:
    friend class Routines;
    Frame frame;
};

/// Identifies a started routine. Safe to use after the routine has ended.
struct RoutineHandle {
    bool IsRunning() const { return Living::Has(id); }
    Routine::promise_type* promise = nullptr;
    Id id = 0;
};

/// What a suspended routine waits for.
struct Wait {
    enum Kind : std::uint8_t { ForFrames, ForSeconds, ForFrameEnd, ForCondition } kind = ForFrames;
    std::uint32_t frame = 0;  // the earliest frame in which it may go on
    double due = 0;           // engine time in seconds, of ForSeconds
    bool (*poll)(void*) = nullptr;
    void* condition = nullptr;

    static Wait For(Frames), For(Seconds), For(FrameEnd), For(bool (*poll)(void*), void*condition);
};

/// The state of a routine. The compiler creates one for each call of a function that returns Routine.
struct Routine::promise_type {
    promise_type() = default;
    template <class First, class... Rest>
    promise_type(First& first, Rest&...) {
        // g++ deduces First as a reference only for the implicit object parameter of a member function or lambda.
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

    /// An awaited routine. It runs to its first wait at once; the outer one goes on in the frame in which it ends.
    struct Inner {
        bool await_ready();
        void await_suspend(Frame) {}
        void await_resume() {}
        Routine routine;
        promise_type& outer;
    };
    Inner await_transform(Routine routine) { return {std::move(routine), *this}; }

    /// Resumes the innermost routine. If that ends, or its object has been destroyed, the one that awaits it goes on.
    void Resume();
    bool HasLostItself() const { return self && !Living::Has(self); }

    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size);

    Wait wait;
    promise_type* root = this;      // the started routine, outermost in a chain of awaits
    promise_type* leaf = this;      // set on the root only: the innermost routine, which does the waiting
    promise_type* outer = nullptr;  // the routine that awaits this one
    const char* name = "";
    const char* file = "";
    Id self = 0;  // object whose member function this is; the owner may be another one
    Id id = 0;
    Ref<Object> owner;
    std::uint16_t spell = 0;  // the owner's `spell` when the routine was started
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
