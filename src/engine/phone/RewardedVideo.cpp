#include "engine/phone/RewardedVideo.h"
#include <algorithm>
#include <vector>
#include "engine/scene/World.h"

namespace engine {

static std::vector<RewardedVideo*> all;

static FrameStep step{Phase::Input, &RewardedVideo::Step};

RewardedVideo::RewardedVideo(Listener listener) : listener(std::move(listener)) { all.push_back(this); }
RewardedVideo::~RewardedVideo() { std::erase(all, this); }

void RewardedVideo::Load() { coming.emplace_back(world.realTime + LOAD_SECONDS, Event::Loaded); }

void RewardedVideo::Show() {
    if (!std::exchange(isLoaded, false)) return coming.emplace_back(world.realTime, Event::FailedToShow), void();
    coming.emplace_back(world.realTime, Event::Opening);
    coming.emplace_back(world.realTime + PLAY_SECONDS, Event::Rewarded);
    coming.emplace_back(world.realTime + PLAY_SECONDS, Event::Closed);
}

void RewardedVideo::Step() {
    // A listener may make, show or destroy any of them: one event at a time, and a new look after each.
    // What it causes is due in a later frame.
    const auto isDue = [](const RewardedVideo* video) { return !video->coming.empty() && video->coming.front().first < world.realTime; };
    for (auto due = all.begin(); (due = std::find_if(all.begin(), all.end(), isDue)) != all.end();) {
        const Event event = (*due)->coming.front().second;
        (*due)->coming.pop_front();
        if (event == Event::Loaded) (*due)->isLoaded = true;
        const Listener hear = (*due)->listener;
        hear(event);
    }
}

}  // namespace engine
