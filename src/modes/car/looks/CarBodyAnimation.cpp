/*
 * Remembers a base clip and an optional extra clip, and Update() keeps one going: when the
 * expected clip has ended, it returns to the base clip or, if locked, repeats the forced one.
 * While paused is set, nothing is restarted; while locked is set, Play() starts nothing. While
 * isSkill is set, Play() stores its choice without showing it.
 */
#include "modes/car/looks/CarBodyAnimation.h"
#include <string>
#include "core/Game.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"

namespace pimlo {

using engine::RoundToInt;

DESCRIBE(CarBodyAnimation) {}

void CarBodyAnimation::Init(engine::SceneObject& body) { anim = body.Get<engine::Animation>(); }

// ---- playing

void CarBodyAnimation::CrossFade(std::string_view clip) {
    constexpr float fade = 0.1f;  // seconds; short, because a jump takes only 0.6
    if (anim) anim->CrossFade(clip, fade);
}

void CarBodyAnimation::Play(Base type) {
    baseAnimType = type;  // also while locked: it plays after Unlock()
    if (locked) return;
    paused = false;
    extraAnimType = Extra::None;
    if (!isSkill) CrossFade(engine::EnumName(type));
}

void CarBodyAnimation::Play(Extra type) {
    if (locked) return;
    paused = false;
    extraAnimType = type;
    if (!isSkill) CrossFade(engine::EnumName(type));
}

void CarBodyAnimation::PlaySkill() {
    if (locked) return;
    isSkill = true;
    // Fades directly instead of calling Play(), so baseAnimType keeps the clip to which
    // StopSkill() returns.
    CrossFade(engine::EnumName(Base::Skill));
}

void CarBodyAnimation::StopSkill() {
    isSkill = false;
    PlayBaseAnim();
}

void CarBodyAnimation::ForceLoop() {
    // Play() refuses while locked, so the lock is opened for this one call. Play() also clears
    // paused, which Stop() sets.
    locked = false;
    Stop();
    Play(extraAnimType);
    locked = true;
}

void CarBodyAnimation::Stop() {
    paused = true;
    if (anim) anim->Stop();
}

bool CarBodyAnimation::IsPlaying(std::string_view clip) const { return anim && anim->IsPlaying(clip); }
bool CarBodyAnimation::IsPlaying(Base type) const { return IsPlaying(engine::EnumName(type)); }
bool CarBodyAnimation::IsPlaying(Extra type) const { return IsPlaying(engine::EnumName(type)); }

// ---- speed

void CarBodyAnimation::SetSpeed(float speed) {
    // Zero and negative speeds are ignored, and the last positive one stays in force.
    if (speed > 0) speedF = speed;
}

void CarBodyAnimation::ApplySpeed() {
    const float clock = Game::isPaused ? 0 : float(Game::timeScale), wheels = speedF * clock;
    // Compares in hundredths to leave the clips alone when nothing noticeable changed. A speed of
    // 1.5 at time scale 1 gives 150 and 100; during a pause both are 0.
    if (RoundToInt(wheels * 100) == wheelsN && RoundToInt(clock * 100) == clockN) return;
    wheelsN = RoundToInt(wheels * 100);
    clockN = RoundToInt(clock * 100);
    if (!anim) return;
    for (const auto& state : anim->States()) {
        const bool isDriving = state->Name() == engine::EnumName(Base::Run) || state->Name() == engine::EnumName(Base::Skill);
        state->speed = isDriving ? wheels : clock;
    }
}

void CarBodyAnimation::Update() {
    ApplySpeed();
    if (paused) return;
    if (extraAnimType == Extra::None ? IsPlaying(baseAnimType) : IsPlaying(extraAnimType)) return;
    locked ? ForceLoop() : PlayBaseAnim();
}

}  // namespace pimlo
