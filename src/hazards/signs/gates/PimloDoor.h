#pragma once
#include <string_view>
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

struct EGameEvent;

/// The door of a gate. Until the race begins, its own animation carries the car and the pet.
class PimloDoor : public engine::Component {
    struct Description;

public:
    void Regist_StartAnim(engine::SceneObject& places);  // hides the door until it starts
    void PlayAnimation_Start();
    void PlayAnimation_ShowIn() { Play("ShowIn"); }
    void PlayAnimation_Sync();
    void PlayAnimation_Wait() { Play("Wait"); }
    void PlayAnimation_Finish() { Play("Finish"); }
    void PlayAnimation_Slot() { Play("Slot"); }
    void PlayAnimation_ShowOut() { Play("ShowOut"); }

    /// The pet may be none.
    void SyncPosition(engine::SceneObject& car, engine::SceneObject* pet) const;
    bool IsSync() const { return syncStarted; }  // the two come out: they can be seen now
    float Delay() const { return syncDelay; }

    engine::Ref<engine::SceneObject> car, pet;  // their places in the animation
    bool syncStarted = false;

protected:
    void Awake() override;

private:
    void OnPause(EGameEvent& e);
    void Play(std::string_view clip);  // of the door, if it has it

    float syncAnimSpeed = 1;
    float showInDelay = 3.8f, syncDelay = 4.3f;  // seconds from the start
    engine::Ref<engine::Animation> animStart, animModel, animSync;
    engine::Ref<engine::SceneObject> sfxFallPuff;
};

}  // namespace pimlo
