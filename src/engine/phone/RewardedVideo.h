#pragma once
#include <deque>
#include <functional>
#include <utility>
#include "engine/base/NamedEnum.h"
#include "engine/base/Object.h"

namespace engine {

/// A video advertisement that ends with a reward. There is no advertising network here, so this class simulates one, with its usual delays.
class RewardedVideo : public Object {
public:
    enum class Event { Loaded, FailedToLoad, Opening, FailedToShow, Rewarded, Closed };
    using Listener = std::function<void(Event)>;

    /// The listener is called at the beginning of a frame, never inside a call.
    explicit RewardedVideo(Listener listener);
    ~RewardedVideo() override;

    void Load();
    bool IsLoaded() const { return isLoaded; }
    void Show();

    /// What the simulated network offers: a film, one that loads late, one that cannot be shown, or none.
    NAMED_ENUM_IN_CLASS(Stock, film, late, fails, missing)
    static inline Stock stock = Stock::film;
    /// Shows the film, and calls back with whether it was watched to its end. If null, nothing is shown for PLAY_SECONDS.
    using OnWatched = std::function<void(bool watched)>;
    static inline void (*Play)(OnWatched onEnd) = nullptr;

    static constexpr double LOAD_SECONDS = 0.5, LATE_SECONDS = 8, PLAY_SECONDS = 2;
    static void Step();  // called every frame

private:
    void Add(Event event, double seconds = 0);
    void End(bool watched);

    Listener listener;
    std::deque<std::pair<double, Event>> coming;  // with the real time at which each is due
    bool isLoaded = false;
};

}  // namespace engine
