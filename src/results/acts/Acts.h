#pragma once
#include <utility>
#include <vector>
#include "core/schedule/Schedule.h"
#include "engine/base/Object.h"

// Building blocks of the sequences in result panels. Each act starts when the previous one is complete. Skipping an act sets its final
// state at once.
namespace pimlo {

using Done = Schedule::Done;

/// Creates an act from two member functions. Once the object is destroyed, the act completes immediately.
template <class T, class C>
Schedule MakeAct(T* owner, void (C::*play)(Done), void (C::*skip)(Done)) {
    auto call = [self = engine::Ref<T>(owner)](void (C::*operation)(Done)) {
        return [self, operation](Done next) { self ? (self.Get()->*operation)(std::move(next)) : next(); };
    };
    return {call(play), call(skip)};
}

/// Creates an act from the widget's PlayAct() and SkipAct().
template <class W>
Schedule ActOf(const engine::Ref<W>& widget) {
    return MakeAct(widget.Get(), &W::PlayAct, &W::SkipAct);
}

}  // namespace pimlo
