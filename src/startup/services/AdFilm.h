#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// A short film of our own, in the place of an advertiser's. Whoever closes it early gets nothing.
class AdFilm : public engine::Component {
    struct Description;

public:
    using OnWatched = std::function<void(bool watched)>;
    /// In front of everything.
    static void Play(OnWatched onEnd);
    void OnClick_Close() { End(false); }

protected:
    void Update() override;

private:
    void End(bool watched);

    float seconds = 6;
    float passed = 0;
    engine::Ref<engine::ProgressBar> bar;
    OnWatched onWatched;
};

}  // namespace pimlo
