#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// A chest opens, and out comes the card of what was won. Until that is over nobody can leave.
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
    engine::Ref<engine::SceneObject> objBtn;  // the way out
    bool isHolding = false;
};

}  // namespace pimlo
