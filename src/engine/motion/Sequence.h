#pragma once
#include <memory>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/motion/Tween.h"

namespace engine {

enum class LoopKind { restart, backAndForth, incremental };

/// Tweens that begin at given times of a common run. It lives while somebody holds it or it plays, and can be played again.
///
///     auto hop = std::make_shared<Sequence>();
///     hop->Insert(0, Tween::Y(car, 2, 0.5f, Ease::sineOut));
///     hop->Insert(0.5f, Tween::Y(car, 0, 0.5f, Ease::sineIn));
///     hop->completed = {this, &Teleport::OnLanded};
///     hop->Restart();
class Sequence : public Object, public std::enable_shared_from_this<Sequence> {
public:
    explicit Sequence(std::size_t room = 0) { insertions.reserve(room); }
    void Insert(float at, Tween tween);
    void Clear();                                                 // nothing is left in it: it can be filled anew, without asking for memory
    void SetLoops(int count, LoopKind kind = LoopKind::restart);  // -1: endless
    void SetDelay(float seconds);
    float speed = 1;                // of engine time
    Callback<Sequence&> completed;  // once a run, unless all that it moves has gone

    void Restart();  // from the beginning, with its delay and with new start values
    void Play();     // starts, or goes on after a pause; nothing after the end
    void Pause() { isPlaying = false; }
    void Kill();  // for good; harmless at any moment
    bool IsPlaying() const { return isPlaying; }

    /// Stands at this time of its run, without playing.
    void SetElapsed(float seconds);
    float Length() const;  // with all its loops; endless ones last for ever

private:
    struct Insertion {
        float at;
        Tween tween;
        bool hasBegun = false;
        float time = 0;  // of the tween, when it was last moved
        int rounds = 0;
    };
    template <class P>
    friend class PlayList;
    bool IsUnderWay() const { return isPlaying; }
    void Step();
    void Move(float time, int rounds);
    static void Move(Insertion& insertion, float time, int rounds);
    bool HasTargets() const;

    std::vector<Insertion> insertions;  // in the order of their times
    float length = 0;                   // of one loop
    int loops = 1;
    LoopKind loopKind = LoopKind::restart;

    float delay = 0, elapsed = 0;
    float lastTime = 0;  // within its loop
    unsigned startFrame = 0;
    bool isPlaying = false, isListed = false, hasEnded = false, isKilled = false;
};

}  // namespace engine
