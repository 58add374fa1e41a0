#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Plays the opening of a chest and the card with its reward. Input is blocked and the close button hidden until it is over.
class ChestShow : public engine::Component {
    struct Description;

public:
    void Play();

protected:
    void OnDestroy() override;

private:
    engine::Routine ShowRewardEffects();
    engine::Routine ShowVfxEffects();
    void HoldOn(bool isShowing);

    engine::Ref<engine::AudioSource> sfxFanfare, sfxOpen;
    engine::Ref<engine::SceneObject> objChest, objCard, objVfxAppear, objVfxCard;
    engine::Ref<engine::SceneObject> objBtn;  // close button
    bool isHolding = false;
};

}  // namespace pimlo
