#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Animation;
class ParticleSystem;
}  // namespace engine

namespace pimlo {

/// A small still scene that explains one thing of the game while the next scene loads.
class LoadingTutorial : public engine::Component {
    struct Description;

public:
    std::string GetTip() const;

    struct AniPause {
        struct Description;
        engine::Ref<engine::Animation> anim;
        std::string name;
        int frame = 0;  // at which it stands still
    };
    struct EffectPause {
        struct Description;
        engine::Ref<engine::ParticleSystem> particle;
        float time = 0;  // seconds
    };

protected:
    void Awake() override;

private:
    std::string _tipID;  // a text spec
    std::vector<AniPause> aniPauseList;
    std::vector<EffectPause> effectPauseList;
};

}  // namespace pimlo
