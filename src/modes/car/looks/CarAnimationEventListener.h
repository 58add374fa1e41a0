#pragma once
#include "world/timing/AniSoundListenerBase.h"

namespace pimlo {

class CarControl;
enum class ANI_SOUND_TYPE;

/// Makes the sounds that a character's clips ask for. Stands on the animated body; what lies right below it is what blinks.
class CarAnimationEventListener : public AniSoundListenerBase {
    struct Description;

public:
    void PlaySoundByName(const std::string& name) { PlayNamedSound(name); }
    void PlaySound(ANI_SOUND_TYPE type);
    bool CanPlayFootSound() const;  // its wheels are on the ground

    engine::Ref<CarControl> ctlCar;
};

}  // namespace pimlo
