#pragma once
#include <deque>
#include <functional>
#include <utility>
#include "engine/base/NamedEnum.h"

namespace engine {

/// A video advertisement that ends in a reward. There is no network of advertisers here: this one answers like one, after the time that
/// such a thing takes.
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

    /// What it has in stock: a film, one that comes late, one that cannot be shown, or none.
    NAMED_ENUM_IN_CLASS(Stock, film, late, fails, missing)
    static inline Stock stock = Stock::film;
    /// Shows the film, and calls back with whether it was watched to its end. Without it there is an empty one.
    using OnWatched = std::function<void(bool watched)>;
    static inline void (*Play)(OnWatched onEnd) = nullptr;

    static constexpr double LOAD_SECONDS = 0.5, LATE_SECONDS = 8, PLAY_SECONDS = 2;
    static void Step();  // the frame loop's business

private:
    void Add(Event event, double seconds = 0);
    void End(bool watched);

    Listener listener;
    std::deque<std::pair<double, Event>> coming;  // at which real time
    bool isLoaded = false;
};

}  // namespace engine
