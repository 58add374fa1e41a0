#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Animation;
class ParticleSystem;
}  // namespace engine

namespace pimlo {

/// A small frozen 3D scene on the loading screen that illustrates one gameplay tip.
class LoadingTutorial : public engine::Component {
    struct Description;

public:
    std::string GetTip() const;

    /// Plays a clip and freezes it at a frame.
    struct AniPause {
        struct Description;
        engine::Ref<engine::Animation> anim;
        std::string name;
        int frame = 0;  // where the clip is paused, at 30 frames per second
    };
    /// Freezes a particle effect at a point in time.
    struct EffectPause {
        struct Description;
        engine::Ref<engine::ParticleSystem> particle;
        float time = 0;  // seconds after the effect's start
    };

protected:
    void Awake() override;

private:
    std::string _tipID;  // text id of the tip, for Localization2::Get()
    std::vector<AniPause> aniPauseList;
    std::vector<EffectPause> effectPauseList;
};

}  // namespace pimlo
