#pragma once
#include <string_view>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

// The enumerators have the names of the clips.
NAMED_ENUM(TYPE_CAR_BODY_BASE_ANIM, Pause = 1, Run, Skill);
NAMED_ENUM(TYPE_CAR_BODY_EXTRA_ANIM, None, Jump, Jump2, Fly, Crash, Clear, Cry);

/// Plays the clips of a car's body with its driver: a base clip that loops, and extra clips that interrupt it once. Clips with turning
/// wheels run at the speed of the car, all others at the speed of the game clock.
class CarBodyAnimation : public engine::Component {
    struct Description;
    using Base = TYPE_CAR_BODY_BASE_ANIM;
    using Extra = TYPE_CAR_BODY_EXTRA_ANIM;

public:
    void Init(engine::SceneObject& body);

    void Play(Base type);
    void Play(Extra type);
    void PlayBaseAnim() { Play(baseAnimType); }
    void PlaySkill();  // replaces all other clips until StopSkill()
    void StopSkill();
    /// Interrupts any other clip. If `unlock` is false, the clip repeats and blocks Play() until Unlock() or the next ForcePlay().
    void ForcePlay(auto type, bool unlock) {
        isSkill = locked = false;
        Stop();
        Play(type);
        locked = !unlock;
    }
    void ForceLoop();
    void Unlock() { locked = false; }
    void Stop();  // until the next Play()

    bool IsPlaying(Base type) const;
    bool IsPlaying(Extra type) const;
    void SetSpeed(float speed);  // of the clips with turning wheels

    bool paused = false;

protected:
    void Update() override;

private:
    void ApplySpeed();
    void CrossFade(std::string_view clip);
    bool IsPlaying(std::string_view clip) const;

    engine::Ref<engine::Animation> anim;
    Base baseAnimType = Base::Pause;
    Extra extraAnimType = Extra::None;
    bool isSkill = false, locked = false;
    float speedF = 1;
    int wheelsN = 100, clockN = 100;  // speeds that the clips have now, in hundredths
};

}  // namespace pimlo
