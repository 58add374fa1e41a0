#pragma once
#include "world/timing/AniSoundListenerBase.h"

namespace pimlo {

enum class SoundType;

/// Plays the sounds that an obstacle's animation clips ask for, while the obstacle is on screen.
class ObstacleAniEventListener : public AniSoundListenerBase {
    struct Description;

public:
    void PlaySound(SoundType soundType);
    void PlaySoundByName(const std::string& name);
    void TurnOn() { turnOn = true; }
    void TurnOff() { turnOn = false; }

protected:
    void Awake() override;

private:
    std::vector<SoundType> soundTypeList;         // sounds of the clips, loaded with the stage
    engine::Ref<engine::SceneObject> soundPivot;  // position of the sounds
    bool turnOn = true;
};

}  // namespace pimlo
