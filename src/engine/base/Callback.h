#pragma once
#include <concepts>
#include "engine/base/Object.h"
#include "engine/base/WalkList.h"

namespace engine {

/// An object and one of its member functions, as a value. Calling it does nothing while it is unbound or after the object has been
/// destroyed. Callbacks with the same object and function are equal, whether they were bound in code or by name in a template.
template <class... A>
class Callback {
public:
    using Operation = void (Object::*)(A...);

    Callback() = default;
    Callback(std::nullptr_t) {}
    // C must derive from Object: members of an unrelated second base cannot be called through an Object pointer.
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

/// Listeners, called in the order in which they were added. Adding one twice has no effect. The list may change during a call: listeners
/// added meanwhile are called, removed ones are not.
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
    /// Replaces all listeners by this one. Does nothing if it is the only one already: setting itself while it is called must not call it
    /// again.
    void Set(Callback<A...> listener) {
        listeners.DropDead();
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
