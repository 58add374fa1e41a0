#pragma once
#include <array>
#include <cassert>
#include <memory>
#include "core/G.h"
#include "core/events/Payloads.h"
#include "engine/base/Callback.h"

namespace pimlo {

/// Tells the components of a scene what happens, in the order in which they registered:
/// `G::ED->AddEventListener(PimloEventType::GAME_OVER, this, &PanelHud::OnEvent_GameOver);`
/// A listener that is destroyed is no longer called; one that registers during a dispatch still is.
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

    /// The payload is reset afterwards, whether anyone listened or not.
    template <class E>
    void DispatchEvent(E& e) {
        e.isUsing = true;
        if (List* list = Find(e.type)) As<E> (*list)(e);
        e.Clear();
    }
    void Dispose();

private:
    struct List {
        explicit List(const void* payload) : payload(payload) {}
        virtual ~List() = default;
        virtual void Clear() = 0;
        virtual bool IsEmpty() const = 0;
        const void* payload;  // tells the class of the payload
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

    // By id; most are none. A list stays when it is empty: a dispatch may be walking it.
    std::array<std::unique_ptr<List>, std::size_t(PimloEventType::SCENE_CHANGE) + 2> lists;
};

template <class E>
void G::DispatchEvent(E& e) {
    if (ED) ED->DispatchEvent(e);
}

}  // namespace pimlo
