#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Animation clips of a 3D button: "Start" when it appears, then "Idle"; "Action" when it is tapped.
class LobbyBtnAnimation : public engine::Component {
    struct Description;

public:
    void PlayClick() { PlayAni("Action"); }
    void PlayIdle() { PlayAni("Idle"); }

protected:
    void OnEnable() override;

private:
    void PlayAni(const char* name);
    engine::Routine IdleLater();

    engine::Ref<engine::Animation> ani;
    float startDelay = 0.7f;  // seconds until "Idle"
    engine::RoutineHandle idleAniPlayCoroutine;
};

}  // namespace pimlo
