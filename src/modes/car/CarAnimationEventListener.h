#pragma once
#include <map>
#include <string>
#include <vector>
#include "world/timing/AniEventListenerBase.h"

namespace engine {
class Template;
}

namespace pimlo {

class CarControl;
enum class ANI_SOUND_TYPE;

/// Makes the sounds that a character's clips ask for. Stands on the animated body; what lies right below it is what blinks.
class CarAnimationEventListener : public AniEventListenerBase {
    struct Description;

public:
    void PlaySoundByName(const std::string& name);
    void PlaySound(ANI_SOUND_TYPE type);
    bool CanPlayFootSound() const;  // its wheels are on the ground

    engine::Ref<CarControl> ctlCar;

protected:
    void Awake() override;

private:
    std::vector<engine::Ref<engine::Template>> eventSoundList;
    std::map<std::string, engine::Template*, std::less<>> sounds;  // by name
};

}  // namespace pimlo
