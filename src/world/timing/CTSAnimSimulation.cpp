/*
 * Plays clips by moving their poses itself, with one playList entry for each running clip.
 * Update() advances every entry, which may send an event and then sets the pose; afterwards it
 * drops the finished ones and reports the end when none is left. Reset() holds the engine's own
 * speed at 0, so that time is not counted twice. Event handlers run in the middle of this and may
 * start or stop clips.
 */
#include <algorithm>
#include <cmath>
#include "core/Game.h"
#include "engine/scene/Value.h"
#include "world/timing/AniEventListenerBase.h"
#include "world/timing/CTSAnimBase.h"

namespace pimlo {

using engine::AnimationState;

void CTSAnimSimulation::InitAnimationEvents(engine::SceneObject& of) {
    auto* listener = of.Get<AniEventListenerBase>();
    if (!listener) return;
    for (const AnimEventData& data : listener->animEventDataList) {
        // This appends, so a second call would double the events.
        animEvents[data.clipName].push_back({data.eventName, data.stringParam, data.time, data.intParam});
    }
    for (auto& [clip, events] : animEvents) {
        // DueEvent() looks only at the next event, so the order must be ascending. Times are
        // compared in whole milliseconds: 0.5001 and 0.5004 both count as 500 and keep their
        // listed order.
        std::ranges::stable_sort(events, {}, [](const Event& event) { return std::lrint(event.time * 1000); });
    }
}

CTSAnimSimulation::Playing* CTSAnimSimulation::FindPlaying(std::string_view stateName) {
    for (Playing& clip : playList) {
        if (clip.state && clip.state->Name() == stateName) return &clip;
    }
    return nullptr;
}

void CTSAnimSimulation::Reset(AnimationState& state) const {
    if (autoResetState) state.SetFraction(0);
    state.speed = 0;  // keeps the engine from advancing it
}

AnimationState* CTSAnimSimulation::Play(std::string_view stateName) {
    AnimationState* state = Find(stateName);
    if (!state) return nullptr;
    // Removes an entry of the same state, so that it restarts instead of running twice; other
    // clips go on. This may clear `started`, which is why it is set afterwards.
    Stop(stateName);
    anim->Play(stateName);
    Reset(*state);
    // At speed 2, speedF is 0.5 and a clip of 3 seconds lasts 1.5.
    playList.push_back({state, 0, state->Length() * speedF});
    lastStateName = stateName;
    started = true;
    return state;
}

void CTSAnimSimulation::Stop(bool) {
    if (anim) anim->Stop();
    for (Playing& clip : playList) {
        if (clip.state) Reset(*clip.state);
    }
    playList.clear();
    started = false;
}

void CTSAnimSimulation::Stop(std::string_view stateName) {
    if (Playing* clip = FindPlaying(stateName)) {
        anim->Stop(stateName);
        // A duration of 0 marks the entry as finished even if it loops, so DropEnded() resets and
        // removes it.
        clip->duration = 0;
    }
    DropEnded();
}

void CTSAnimSimulation::SetSpeed(float speed) {
    const int hundredths = int(std::lrint(speed * 100));
    // Speeds that agree in hundredths count as equal, so going from 1 to 1.004 changes nothing.
    // Zero and negative speeds are ignored, since durations are divided by the speed.
    if (speed <= 0 || hundredths == speedN) return;
    const float before = speedF;
    speedN = hundredths;
    speedF = 1 / speed;
    for (Playing& clip : playList) {
        // Scaling both values keeps the pose: from speed 1 to 2, 1 of 4 seconds becomes 0.5 of 2,
        // still a quarter.
        clip.elapsed *= speedF / before;
        clip.duration *= speedF / before;
    }
}

bool CTSAnimSimulation::IsPlaying(std::string_view stateName) const {
    return std::ranges::any_of(
        playList, [&](const Playing& clip) { return clip.state && clip.state->Name() == stateName && clip.elapsed < clip.duration; });
}
bool CTSAnimSimulation::IsPlaying() const {
    return std::ranges::any_of(playList, [&](const Playing& clip) {
        // Only the clip played last counts here, even if others are still running.
        return clip.state && clip.state->Name() == lastStateName && clip.duration > 0 && clip.elapsed <= clip.duration;
    });
}

void CTSAnimSimulation::Advance(std::size_t index, float seconds) {
    playList[index].elapsed += seconds;
    if (const Event* due = DueEvent(playList[index])) {
        Tell(*due);
        if (index >= playList.size() || !playList[index].state) return;  // the event's handler may have stopped the clips
    }
    // The reference is taken only after Tell(), because a handler that plays a clip can make
    // playList reallocate.
    Playing& clip = playList[index];
    if (clip.elapsed >= clip.duration) {
        clip.nextEvent = 0;
        // Keeping the remainder keeps a loop in time: 2.1 of 2 seconds goes on at 0.1.
        if (clip.state->wrap == engine::Wrap::loop && clip.duration > 0) clip.elapsed -= clip.duration;
    }
    clip.state->SetFraction(clip.duration > 0 ? engine::Clamp01(clip.elapsed / clip.duration) : 0);
}

/// Returns the clip's next event if it is due. At most one per frame, even if several are due.
const CTSAnimSimulation::Event* CTSAnimSimulation::DueEvent(Playing& clip) const {
    auto events = animEvents.find(clip.state->Name());
    if (events == animEvents.end() || clip.nextEvent >= events->second.size()) return nullptr;
    const Event& next = events->second[clip.nextEvent];
    // Event times are for speed 1: at speed 2, an event at 1 second is due after 0.5.
    if (next.time * speedF > clip.elapsed) return nullptr;
    clip.nextEvent++;
    return &next;
}

void CTSAnimSimulation::Tell(const Event& event) const {
    if (!owner) return;
    // Text goes before the number; without text, a negative number means that nothing is sent.
    if (!event.text.empty())
        owner->Send(event.name, event.text);
    else if (event.number >= 0)
        owner->Send(event.name, event.number);
}

/// Removes finished clips. Loops finish only by Stop().
void CTSAnimSimulation::DropEnded() {
    std::erase_if(playList, [&](Playing& clip) {
        if (!clip.state) return true;
        const bool loops = clip.state->wrap == engine::Wrap::loop;
        if (clip.duration > 0 && (loops || clip.elapsed < clip.duration)) return false;
        Reset(*clip.state);
        return true;
    });
    if (playList.empty()) started = false;
}

void CTSAnimSimulation::Update() {
    if (!started) return;
    const float seconds = pauseFree ? Game::DeltaTime() : CTSDeltaTimer::Now();
    for (std::size_t i = 0; i < playList.size(); i++) Advance(i, seconds);  // by index: event handlers may start more clips
    DropEnded();
    // The list is settled by now, so the end action can play a new clip. A handler that stopped
    // all clips during this update also leads here, whereas Stop() between updates ends them
    // silently.
    if (!started) OnEnd();
}

}  // namespace pimlo
