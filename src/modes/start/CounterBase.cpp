/*
 * Plays a countdown clip and watches it every frame: Play() raises a flag, and Update() calls
 * onClose once when the clip has ended.
 */
#include "modes/start/CounterBase.h"
#include "engine/motion/Animation.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CounterBase) {}
DESCRIBE(StartCounter) {}
DESCRIBE(ResumeCounter) {}

void CounterBase::Awake() {
    animCounter = Owner().Get<engine::Animation>();
    for (const auto& state : animCounter->States()) state->speed = 1.7f;
}

void CounterBase::Play() {
    Owner().SetActive(true);
    animCounter->Stop();
    animCounter->Play();
    isCounting = true;
}

void CounterBase::Update() {
    if (!isCounting || animCounter->IsPlaying()) return;
    // Cleared before the callback, so that onClose may call Play() again for another countdown.
    isCounting = false;
    onClose();
}

}  // namespace pimlo
