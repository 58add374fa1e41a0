#pragma once
#include <functional>
#include <memory>
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/base/WithRoom.h"

namespace engine {
class Sequence;
}

namespace pimlo {

struct EGameEvent;

/// Plays tween sequences on the game clock: they pause with the game and follow its time scale.
class CTSTween : public SingletonMB2<CTSTween> {
    struct Description;

public:
    using SequencePtr = std::shared_ptr<engine::Sequence>;
    using OnComplete = std::function<void(engine::Sequence&)>;

    /// Call once in every scene with a game.
    void Init();
    /// Plays the sequence from its beginning, at normal speed until the game's next change. `onComplete` is called at its end.
    static void Add(SequencePtr sequence, OnComplete onComplete) { instance().Play(std::move(sequence), std::move(onComplete)); }
    void Play(SequencePtr sequence, OnComplete onComplete);
    /// Stops the sequence without calling its `onComplete`. It may be added again.
    static void Stop(engine::Sequence& sequence);
    /// All sequences play on to their end, but ignore later pauses and time scales.
    static void Clear();

private:
    struct TweenInfo {
        SequencePtr tween;
        OnComplete callback;
        bool follows = true;
    };
    void OnChangeGameTimeScale(EGameEvent& e);
    void OnChangeGamePauseState(EGameEvent& e);
    void OnSequenceEnd(engine::Sequence& sequence);

    std::vector<TweenInfo> tweenInfos = engine::WithRoom(16);
};

}  // namespace pimlo
