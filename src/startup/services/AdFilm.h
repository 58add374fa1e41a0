#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace engine {
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// Short built-in movie that is played in place of a video ad. Closing it early earns no reward.
class AdFilm : public engine::Component {
    struct Description;

public:
    using OnWatched = std::function<void(bool watched)>;
    /// Shows the movie in front of everything else.
    static void Play(OnWatched onEnd);
    void OnClick_Close() { isClosed = true; }

protected:
    void Update() override;

private:
    float seconds = 6;
    float passed = 0;
    bool isClosed = false;  // by the player, before its end
    engine::Ref<engine::ProgressBar> bar;
    OnWatched onWatched;
};

}  // namespace pimlo
