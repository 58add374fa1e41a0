#pragma once
#include <utility>
#include <vector>
#include "core/schedule/Schedule.h"
#include "engine/base/Object.h"

// What the shows of results are made of. An act begins as soon as the one before it is done; whoever taps skips it to its end state.
namespace pimlo {

using Done = Schedule::Done;

/// Two operations of one object. Once that has gone, the act is over.
template <class T, class C>
Schedule MakeAct(T* owner, void (C::*play)(Done), void (C::*skip)(Done)) {
    auto call = [self = engine::Ref<T>(owner)](void (C::*operation)(Done)) {
        return [self, operation](Done next) { self ? (self.Get()->*operation)(std::move(next)) : next(); };
    };
    return {call(play), call(skip)};
}

/// What a widget shows.
template <class W>
Schedule ActOf(const engine::Ref<W>& widget) {
    return MakeAct(widget.Get(), &W::PlayAct, &W::SkipAct);
}

}  // namespace pimlo
