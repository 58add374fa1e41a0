#pragma once
#include <memory>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/motion/Tween.h"

namespace engine {

enum class LoopKind { restart, backAndForth, incremental };

/// Plays tweens that begin at given times. It stays alive while it is playing, and can be played again.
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
    void Clear();                                                 // removes all tweens; it can be filled again without allocating
    void SetLoops(int count, LoopKind kind = LoopKind::restart);  // -1 = endless
    float speed = 1;                                              // relative to engine time
    Callback<Sequence&> completed;                                // called at the end of each run, unless all targets have been destroyed

    void Restart();  // from the beginning, with new start values
    void Play();     // starts, or continues after a pause; does nothing after the end
    void Pause() { isPlaying = false; }
    void Kill();  // ends it for good; can be called at any time
    bool IsPlaying() const { return isPlaying; }

    /// Applies its state at this time of a run, without playing.
    void SetElapsed(float seconds);
    float Length() const;  // with all its loops; infinite for endless ones

private:
    struct Insertion {
        float at;
        Tween tween;
        bool hasBegun = false;
        float time = 0;  // within the tween, at its last update
        int rounds = 0;
    };
    template <class P>
    friend class PlayList;
    bool IsUnderWay() const { return isPlaying; }
    void Step();
    void Move(float time, int rounds);
    static void Move(Insertion& insertion, float time, int rounds);
    bool HasTargets() const;

    std::vector<Insertion> insertions;  // sorted by time
    float length = 0;                   // of one loop
    int loops = 1;
    LoopKind loopKind = LoopKind::restart;

    float elapsed = 0;
    float lastTime = 0;  // within the loop, at the last update
    unsigned startFrame = 0;
    bool isPlaying = false, isListed = false, hasEnded = false, isKilled = false;
};

}  // namespace engine
