#pragma once
#include <concepts>
#include "engine/base/Object.h"
#include "engine/base/WalkList.h"

namespace engine {

/// An object and one of its operations, as a value. Calling one without an object, or whose object has gone, does nothing.
/// Two are equal when both parts are: one bound by name in a template equals one bound in code.
template <class... A>
class Callback {
public:
    using Operation = void (Object::*)(A...);

    Callback() = default;
    Callback(std::nullptr_t) {}
    // Members of a second base, which is no Object, cannot be called through one.
    template <class T, class C>
    requires std::derived_from<T, C> && std::derived_from<C, Object> Callback(T* target, void (C::*operation)(A...))
        : target(target), operation(static_cast<Operation>(static_cast<void (T::*)(A...)>(operation))) {}
    Callback(Object* target, Operation operation) : target(target), operation(operation) {}

    void operator()(A... arguments) const {
        if (Object* object = target.Get()) (object->*operation)(arguments...);
    }
    explicit operator bool() const { return bool(target); }
    Object* Target() const { return target.Get(); }

    friend bool operator==(const Callback& a, const Callback& b) { return a.target.Key() == b.target.Key() && a.operation == b.operation; }

private:
    Ref<Object> target;
    Operation operation = nullptr;
};

/// Listeners, called in the order in which they came. One that comes during a call still hears it; one that goes does not.
template <class... A>
class Event {
public:
    void Add(Callback<A...> listener) {
        if (!listener || Has(listener)) return;
        listeners.DropDead();
        listeners.Add(listener);
    }
    template <class T, class C>
    void Add(T* target, void (C::*operation)(A...)) {
        Add(Callback<A...>(target, operation));
    }
    void Remove(Callback<A...> listener) {
        listeners.Take([&](const Callback<A...>& other) { return other == listener; });
    }
    void Clear() {
        while (listeners.Take([](auto&) { return true; })) {}
    }
    /// The only listener from now on. One that is so already, and sets itself while it is called, is not called again.
    void Set(Callback<A...> listener) {
        if (Count() == 1 && Has(listener)) return;
        Clear();
        Add(listener);
    }
    bool Has(Callback<A...> listener) const {
        return listeners.Any([&](const Callback<A...>& other) { return other == listener; });
    }
    std::size_t Count() const { return listeners.Count(); }
    bool IsEmpty() const {
        return !listeners.Any([](auto&) { return true; });
    }

    void operator()(A... arguments) {
        for (Callback<A...> listener : listeners.EachWithNew()) listener(arguments...);
    }

private:
    WalkList<Callback<A...>> listeners;
};

}  // namespace engine
