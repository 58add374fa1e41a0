/*
 * Runs a timeline of tweens, stepped in the Motion phase through a shared play list. Restart()
 * rewinds and lists the sequence; Step() then adds the scaled frame time and hands the total to
 * SetElapsed(), which turns it into a loop number and a time within that loop. Move() passes these
 * to the tweens, in the order that suits the direction of time.
 */
#include "engine/motion/Sequence.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include "engine/motion/PlayList.h"
#include "engine/scene/World.h"

namespace engine {

static PlayList<std::shared_ptr<Sequence>> playing;
static FrameStep sequenceStep{Phase::Motion, [] { playing.Step(); }};

void Sequence::Insert(float at, Tween tween) {
    length = std::max(length, at + tween.seconds);
    // Tweens with equal times stay in the order in which they were inserted.
    const auto later =
        std::upper_bound(insertions.begin(), insertions.end(), at, [](float time, const Insertion& i) { return time < i.at; });
    insertions.insert(later, {at, std::move(tween)});
}

void Sequence::Clear() {
    isPlaying = false;
    insertions.clear();
    length = 0;
}

void Sequence::SetLoops(int count, LoopKind kind) {
    loops = count;
    loopKind = kind;
}

float Sequence::Length() const { return loops < 0 ? std::numeric_limits<float>::infinity() : length * float(loops); }

void Sequence::Restart() {
    elapsed = 0;
    lastTime = 0;
    hasEnded = isPlaying = false;
    for (Insertion& insertion : insertions) insertion.hasBegun = false;
    // Step() skips this frame, so the run begins with a later frame's delta.
    startFrame = world.frame;
    Play();
}

void Sequence::Play() {
    if (hasEnded || isKilled) return;
    isPlaying = true;
    // Needs a shared_ptr as owner, or shared_from_this() throws.
    playing.Add(shared_from_this());
}

void Sequence::Kill() {
    isPlaying = false;
    isKilled = true;
    insertions.clear();
}

bool Sequence::HasTargets() const {
    return insertions.empty() || std::any_of(insertions.begin(), insertions.end(), [](const Insertion& i) { return bool(i.tween.target); });
}

void Sequence::Step() {
    if (startFrame == world.frame) return;
    elapsed += world.deltaTime * speed;
    hasEnded = elapsed >= Length() || !HasTargets();
    // Set before the callback, so that a Restart() in it is kept.
    isPlaying = !hasEnded;
    const bool isComplete = hasEnded && HasTargets();
    SetElapsed(std::min(elapsed, Length()));
    if (!isComplete) return;
    const Callback<Sequence&> callback = completed;  // a copy, because it may set another one
    callback(*this);
}

void Sequence::SetElapsed(float seconds) {
    elapsed = seconds;
    int round = length > 0 ? int(seconds / length) : 0;
    // With length 2 and 3 loops, 6 seconds give round 3, clamped to 2, and so time 2: the end of
    // the last loop, not the start of a fourth.
    if (loops >= 0) round = std::clamp(round, 0, std::max(loops - 1, 0));
    float time = std::clamp(seconds - float(round) * length, 0.0f, length);
    if (loopKind == LoopKind::backAndForth && round % 2) time = length - time;
    const bool isFirstRound = std::any_of(insertions.begin(), insertions.end(), [](const Insertion& i) { return !i.hasBegun; });
    if (round > 0 && isFirstRound) Move(length, 0);  // all start values come from the first round
    Move(time, loopKind == LoopKind::incremental ? round : 0);
}

/// Going backwards, later tweens must return their start values before earlier ones are applied.
void Sequence::Move(float time, int rounds) {
    // With Y going from 0 to 2 and then back to 0, a rewind to time 0 writes 2 from the second
    // tween, then 0 from the first; forward order would leave 2.
    if (time >= lastTime) {
        for (auto i = insertions.begin(); i != insertions.end(); ++i) Move(*i, time, rounds);
    } else {
        for (auto i = insertions.rbegin(); i != insertions.rend(); ++i) Move(*i, time, rounds);
    }
    lastTime = time;
}

/// A tween that has reached its end is not applied again, so that other code can move the object on.
void Sequence::Move(Insertion& insertion, float time, int rounds) {
    Tween& tween = insertion.tween;
    if (!insertion.hasBegun && time < insertion.at) return;
    time = std::clamp(time - insertion.at, 0.0f, tween.seconds);
    // The first update is applied even if its time equals the stored one.
    if (!insertion.hasBegun) {
        tween.Begin();
    } else if (time == insertion.time && rounds == insertion.rounds) {
        return;
    }
    insertion.hasBegun = true;
    insertion.time = time;
    insertion.rounds = rounds;
    tween.Apply(time, rounds);
}

}  // namespace engine
