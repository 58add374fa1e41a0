#pragma once
#include <string_view>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

// Their names are those of the clips.
NAMED_ENUM(TYPE_CAR_BODY_BASE_ANIM, Pause = 1, Run, Skill);
NAMED_ENUM(TYPE_CAR_BODY_EXTRA_ANIM, None, Jump, Jump2, Fly, Crash, Clear, Cry);

/// Moves driver and car: one clip that goes on and on, and others that come once on top. Those that turn the wheels are as fast as
/// the car; a jump takes its time at any speed.
class CarBodyAnimation : public engine::Component {
    struct Description;
    using Base = TYPE_CAR_BODY_BASE_ANIM;
    using Extra = TYPE_CAR_BODY_EXTRA_ANIM;

public:
    void Init(engine::SceneObject& body);

    void Play(Base type);
    void Play(Extra type);
    void PlayBaseAnim() { Play(baseAnimType); }
    void PlaySkill();  // hides all others until it is stopped
    void StopSkill();
    /// Whatever plays. Unless it unlocks, it goes on for ever, and nothing else is played.
    void ForcePlay(Base type, bool unlock);
    void ForcePlay(Extra type, bool unlock);
    void ForceLoop();
    void Unlock() { locked = false; }
    void Stop();  // until the next play

    bool IsPlaying(Base type) const;
    bool IsPlaying(Extra type) const;
    void SetSpeed(float speed);  // of the car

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
    int wheelsN = 100, clockN = 100;  // what the clips have now, in hundredths
};

}  // namespace pimlo
