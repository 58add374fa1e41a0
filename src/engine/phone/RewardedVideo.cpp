/*
 * Simulates advertisements with a queue of timed events for each video. Load() and Show() add
 * events; Step(), in the Input phase, takes out those that are due and passes them to the
 * listener.
 */
#include "engine/phone/RewardedVideo.h"
#include <algorithm>
#include <vector>
#include "engine/scene/World.h"

namespace engine {

static std::vector<RewardedVideo*> all;

static FrameStep step{Phase::Input, &RewardedVideo::Step};

RewardedVideo::RewardedVideo(Listener listener) : listener(std::move(listener)) { all.push_back(this); }
RewardedVideo::~RewardedVideo() { std::erase(all, this); }

// Step() looks only at the front, so a video's events come in the order of adding.
void RewardedVideo::Add(Event event, double seconds) { coming.emplace_back(world.realTime + seconds, event); }

void RewardedVideo::Load() {
    Add(stock == Stock::missing ? Event::FailedToLoad : Event::Loaded, stock == Stock::late ? LATE_SECONDS : LOAD_SECONDS);
}

void RewardedVideo::Show() {
    // Showing uses up the loaded video, even if it fails, so another Load() is needed.
    if (!std::exchange(isLoaded, false) || stock == Stock::fails) return Add(Event::FailedToShow);
    Add(Event::Opening);
    if (Play) {
        // The film may outlast this object; then its answer is dropped.
        Play([self = Ref(this)](bool watched) {
            if (self) self->End(watched);
        });
        return;
    }
    Add(Event::Rewarded, PLAY_SECONDS);
    Add(Event::Closed, PLAY_SECONDS);
}

void RewardedVideo::End(bool watched) {
    if (watched) Add(Event::Rewarded);
    Add(Event::Closed);
}

void RewardedVideo::Step() {
    // A listener may create, show or destroy videos, so the list is searched again after each event. New events are due in a later frame.
    const auto isDue = [](const RewardedVideo* video) { return !video->coming.empty() && video->coming.front().first < world.realTime; };
    for (auto due = all.begin(); (due = std::find_if(all.begin(), all.end(), isDue)) != all.end();) {
        const Event event = (*due)->coming.front().second;
        (*due)->coming.pop_front();
        // Set before the call, so that the listener can use Show() at once.
        if (event == Event::Loaded) (*due)->isLoaded = true;
        // A copy, because the listener may destroy the video that holds it.
        const Listener hear = (*due)->listener;
        hear(event);
    }
}

}  // namespace engine
