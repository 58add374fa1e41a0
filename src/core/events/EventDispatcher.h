#pragma once
#include <array>
#include <cassert>
#include <memory>
#include "core/G.h"
#include "core/events/Payloads.h"
#include "engine/base/Callback.h"

namespace pimlo {

/// Calls the listeners of an event in the order of their registration:
/// `G::ED->AddEventListener(PimloEventType::GAME_OVER, this, &PanelHud::OnEvent_GameOver);`
/// Listeners that were destroyed are skipped; one that registers during a dispatch is still called by it.
class EventDispatcher {
public:
    template <class E>
    using Listener = engine::Callback<E&>;

    template <class E>
    void AddEventListener(PimloEventType type, Listener<E> listener) {
        auto& list = lists[Index(type)];
        if (!list) list = std::make_unique<ListOf<E>>();
        As<E>(*list).Add(listener);
    }
    template <class E, class T, class C>
    void AddEventListener(PimloEventType type, T* target, void (C::*operation)(E&)) {
        AddEventListener<E>(type, Listener<E>(target, operation));
    }
    template <class E>
    void RemoveEventListener(PimloEventType type, Listener<E> listener) {
        if (List* list = Find(type)) As<E>(*list).Remove(listener);
    }
    template <class E, class T, class C>
    void RemoveEventListener(PimloEventType type, T* target, void (C::*operation)(E&)) {
        RemoveEventListener<E>(type, Listener<E>(target, operation));
    }
    void RemoveAllListeners(PimloEventType type);
    bool HasEventListener(PimloEventType type) const;

    /// Resets the payload afterwards, even if there is no listener.
    template <class E>
    void DispatchEvent(E& e) {
        e.isUsing = true;
        if (List* list = Find(e.type)) As<E> (*list)(e);
        e.Clear();
    }
    void Dispose();  // removes all listeners

private:
    struct List {
        explicit List(const void* payload) : payload(payload) {}
        virtual ~List() = default;
        virtual void Clear() = 0;
        virtual bool IsEmpty() const = 0;
        const void* payload;  // identifies the payload class, see As()
    };
    template <class E>
    static constexpr char classMark = 0;
    template <class E>
    struct ListOf : List {
        ListOf() : List(&classMark<E>) {}
        void Clear() override { listeners.Clear(); }
        bool IsEmpty() const override { return listeners.IsEmpty(); }
        engine::Event<E&> listeners;
    };
    template <class E>
    static engine::Event<E&>& As(List& list) {
        assert(list.payload == &classMark<E> && "every id has one payload class");
        return static_cast<ListOf<E>&>(list).listeners;
    }
    static constexpr std::size_t Index(PimloEventType type) { return std::size_t(int(type) + 1); }
    List* Find(PimloEventType type) const { return lists[Index(type)].get(); }

    // By event type; null until its first listener registers. Lists are never removed, because a dispatch may be iterating over one.
    std::array<std::unique_ptr<List>, std::size_t(PimloEventType::SCENE_CHANGE) + 2> lists;
};

template <class E>
void G::DispatchEvent(E& e) {
    if (ED) ED->DispatchEvent(e);
}

}  // namespace pimlo
