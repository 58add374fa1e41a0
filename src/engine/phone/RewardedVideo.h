#pragma once
#include <deque>
#include <functional>
#include <utility>

namespace engine {

/// A video advertisement that ends in a reward. There is no network of advertisers here: this one answers like one that
/// always has a video, after the time that such a thing takes.
class RewardedVideo {
public:
    enum class Event { Loaded, FailedToLoad, Opening, FailedToShow, Rewarded, Closed };
    using Listener = std::function<void(Event)>;

    /// Events come at the head of a frame, never inside a call.
    explicit RewardedVideo(Listener listener);
    ~RewardedVideo();
    RewardedVideo(const RewardedVideo&) = delete;

    void Load();
    bool IsLoaded() const { return isLoaded; }
    void Show();

    static constexpr double LOAD_SECONDS = 0.5, PLAY_SECONDS = 2;
    static void Step();  // the frame loop's business

private:
    Listener listener;
    std::deque<std::pair<double, Event>> coming;  // at which real time
    bool isLoaded = false;
};

}  // namespace engine
