#pragma once
#include "world/timing/AniSoundListenerBase.h"

namespace pimlo {

class CarControl;
enum class ANI_SOUND_TYPE;

/// Plays the sounds of a car's animation clips. Component of the animated body, whose direct children UnBeatableStateActor makes blink.
class CarAnimationEventListener : public AniSoundListenerBase {
    struct Description;

public:
    void PlaySoundByName(const std::string& name) { PlayNamedSound(name); }
    void PlaySound(ANI_SOUND_TYPE type);
    bool CanPlayFootSound() const;  // only while the car is on the ground

    engine::Ref<CarControl> ctlCar;
};

}  // namespace pimlo
