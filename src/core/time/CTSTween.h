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

/// Makes sequences of a game follow its time scale and its pauses: from the next change on, for as long as they run.
class CTSTween : public SingletonMB2<CTSTween> {
    struct Description;

public:
    using SequencePtr = std::shared_ptr<engine::Sequence>;
    using OnComplete = std::function<void(engine::Sequence&)>;

    /// Once in a scene that has a game.
    void Init();
    /// Starts it from its beginning.
    static void Add(SequencePtr sequence, OnComplete onComplete) { instance().Play(std::move(sequence), std::move(onComplete)); }
    void Play(SequencePtr sequence, OnComplete onComplete);
    /// It stands, without its end being told. It may be added again.
    static void Stop(engine::Sequence& sequence);
    /// They run on to their end, but follow no longer.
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
