#pragma once
#include <string_view>
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Door of a start or end gate. Before the race, its animation moves the car and the pet.
class PimloDoor : public engine::Component {
    struct Description;

public:
    /// Sets the object whose animation moves car and pet, and hides the door until PlayAnimation_Start().
    void Regist_StartAnim(engine::SceneObject& places);
    void PlayAnimation_Start();
    void PlayAnimation_ShowIn() { Play("ShowIn"); }
    void PlayAnimation_Sync();
    void PlayAnimation_Wait() { Play("Wait"); }
    void PlayAnimation_Finish() { Play("Finish"); }
    void PlayAnimation_Slot() { Play("Slot"); }
    void PlayAnimation_ShowOut() { Play("ShowOut"); }

    /// Moves car and pet to their places in the animation. `pet` may be null.
    void SyncPosition(engine::SceneObject& car, engine::SceneObject* pet) const;
    bool IsSync() const { return syncStarted; }  // car and pet come out of the door and have to be visible
    float Delay() const { return syncDelay; }

    engine::Ref<engine::SceneObject> car, pet;  // their places in the animation
    bool syncStarted = false;

private:
    void Play(std::string_view clip);  // plays a clip of the door's model, if there is one

    float syncAnimSpeed = 1;
    float showInDelay = 3.8f, syncDelay = 4.3f;  // seconds after PlayAnimation_Start()
    engine::Ref<engine::Animation> animStart, animModel, animSync;
    engine::Ref<engine::SceneObject> sfxFallPuff;
};

}  // namespace pimlo
