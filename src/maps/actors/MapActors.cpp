/*
 * Moves models by value tweens: a jump in an arc and a fall that ends in a bounce. A jump runs
 * three tweens side by side, two along the ground and one for height; only the height tween leads
 * on, through Descend() to Land(), which reports the end. Both components empty their stored
 * callback before they call it, so that it can start the next motion on the same object.
 */
#include "maps/actors/MapActors.h"
#include <utility>
#include "core/extensions/TransformExtensions.h"
#include "engine/motion/ValueTween.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Ease;
using engine::SceneObject;
using engine::ValueTween;
using engine::Vec3;

DESCRIBE(JumpActor) {}
DESCRIBE(CharacterFall) {}

void FaceAlong(SceneObject& model, Vec3 direction) {
    // A zero vector gives nothing to look along, so the model keeps its rotation.
    if (direction == Vec3(0)) return;
    model.LookAt(model.Position() + direction);
    model.Turn({0, 180, 0});
}

// ---- a jump

static constexpr const char *ALONG_X = "StartTweenX", *ALONG_Z = "StartTweenZ", *UP_AND_DOWN = "StartTweenHeightToMax";

void JumpActor::Jump(SceneObject& to, float height, float seconds, Ease landing, Action then) {
    StopJump();
    target = &to;
    maxJumpHeight = height;
    duration = seconds;
    lastJumpTween = landing;
    onEnd = std::move(then);
    const Vec3 from = Owner().Position(), end = to.Position();
    ValueTween::Start(Owner(), ALONG_X, from.x, end.x, duration, Ease::linear, {this, &JumpActor::SetX});
    ValueTween::Start(Owner(), ALONG_Z, from.z, end.z, duration, Ease::linear, {this, &JumpActor::SetZ});
    // Rising takes the first half of the time: with height 1 and 0.5 seconds, a jump from y = 2
    // reaches 3 after 0.25 seconds, while x and z are halfway.
    ValueTween::Start(Owner(), UP_AND_DOWN, from.y, from.y + maxJumpHeight, duration / 2, Ease::cubicOut, {this, &JumpActor::SetY},
                      {this, &JumpActor::Descend});
}

void JumpActor::StopJump() {
    for (const char* name : {ALONG_X, ALONG_Z, UP_AND_DOWN}) ValueTween::Stop(name);
}

void JumpActor::SetX(float x) { SetPositionX(Owner(), x); }
void JumpActor::SetY(float y) { SetPositionY(Owner(), y); }
void JumpActor::SetZ(float z) { SetPositionZ(Owner(), z); }

void JumpActor::Descend() {
    const float from = Owner().Position().y;
    // The target's height is read only now, so a change since the take-off still counts. If the
    // target is gone, the jump ends at the height where it began: 3 - 1 = 2.
    ValueTween::Start(Owner(), UP_AND_DOWN, from, target ? target->Position().y : from - maxJumpHeight, duration / 2, lastJumpTween,
                      {this, &JumpActor::SetY}, {this, &JumpActor::Land});
}

void JumpActor::Land() {
    if (const Action then = std::exchange(onEnd, {})) then();
}

// ---- a fall

void CharacterFall::Fall(Vec3 from, Vec3 to, float duration, Action then) {
    constexpr float OUT_OF_SIGHT = 10000;  // until the tween sets its first position
    onEnd = std::move(then);
    if (character) SetPositionY(*character, OUT_OF_SIGHT);
    // The tween runs on this object, so that onEnd is called even if the model has been destroyed meanwhile.
    ValueTween::Start(Owner(), "CharacterOnCrazyMapFall", from, to, duration, Ease::bounceOut, {this, &CharacterFall::Place},
                      {this, &CharacterFall::Land});
}

void CharacterFall::Place(Vec3 at) {
    if (character) character->SetPosition(at);
}

void CharacterFall::Land() {
    if (const Action then = std::exchange(onEnd, {})) then();
}

}  // namespace pimlo
