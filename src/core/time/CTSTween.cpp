/*
 * Keeps a list of playing sequences and passes the game's pause and time scale events on to them.
 * Play() adds an entry, and the sequence's end or Stop() removes it. Init() must have registered
 * the listeners, or the sequences ignore those events.
 */
#include "core/time/CTSTween.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/motion/Sequence.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Sequence;

DESCRIBE(CTSTween) {}

void CTSTween::Init() {
    G::ED->AddEventListener(PimloEventType::CHANGE_GAME_TIME_SCALE, this, &CTSTween::OnChangeGameTimeScale);
    G::ED->AddEventListener(PimloEventType::CHANGE_GAME_PAUSE_STATE, this, &CTSTween::OnChangeGamePauseState);
}

void CTSTween::Play(SequencePtr sequence, OnComplete onComplete) {
    sequence->completed = {this, &CTSTween::OnSequenceEnd};
    sequence->speed = 1;  // it may have ended in slow motion the last time
    tweenInfos.push_back({sequence, std::move(onComplete)});
    sequence->Restart();
}

void CTSTween::Stop(Sequence& sequence) {
    // Pausing comes first, because the erased entry may hold the last pointer to the sequence.
    sequence.Pause();
    std::erase_if(instance().tweenInfos, [&](const TweenInfo& info) { return info.tween.get() == &sequence; });
}

void CTSTween::Clear() {
    // The entries stay in the list, so each sequence still finds its callback when it ends.
    for (TweenInfo& info : instance().tweenInfos) info.follows = false;
}

void CTSTween::OnSequenceEnd(Sequence& sequence) {
    auto found = std::ranges::find(tweenInfos, &sequence, [](const TweenInfo& info) { return info.tween.get(); });
    if (found == tweenInfos.end()) return;
    TweenInfo ended = std::move(*found);  // removed first: the callback may add the sequence again
    tweenInfos.erase(found);
    // `ended` still owns the sequence here, so the reference stays valid during the callback.
    if (ended.callback) ended.callback(sequence);
}

void CTSTween::OnChangeGameTimeScale(EGameEvent& e) {
    for (TweenInfo& info : tweenInfos) {
        if (info.follows) info.tween->speed = e.timeScale;
    }
}

void CTSTween::OnChangeGamePauseState(EGameEvent& e) {
    for (TweenInfo& info : tweenInfos) {
        if (info.follows) e.pause ? info.tween->Pause() : info.tween->Play();
    }
}

}  // namespace pimlo
