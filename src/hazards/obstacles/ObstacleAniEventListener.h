#pragma once
#include "world/timing/AniSoundListenerBase.h"

namespace pimlo {

enum class SoundType;

/// Makes the sounds that an obstacle's clips ask for, as long as somebody sees it.
class ObstacleAniEventListener : public AniSoundListenerBase {
    struct Description;

public:
    void PlaySound(SoundType soundType);  // by its number
    void PlaySoundByName(const std::string& name);
    void TurnOn() { turnOn = true; }
    void TurnOff() { turnOn = false; }

protected:
    void Awake() override;

private:
    std::vector<SoundType> soundTypeList;         // those of its clips, to be loaded with the stage
    engine::Ref<engine::SceneObject> soundPivot;  // where they come from
    bool turnOn = true;
};

}  // namespace pimlo
