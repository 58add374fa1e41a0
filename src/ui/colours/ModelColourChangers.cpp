/*
 * Animates the colour of models with routines that pass a value to MaterialColorManager once per
 * frame. In both changers a new start stops the running routine, isChanged records that the
 * material was touched, and Revert() restores it. The white flash acts on its own object, the
 * brightness change on a target that must be set with Init() and may vanish meanwhile.
 */
#include "ui/colours/ModelColourChangers.h"
#include <utility>
#include "data/looks/MaterialColorManager.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Ease;
using engine::Frames;
using engine::world;

DESCRIBE(WhiteColorChanger) {}
DESCRIBE(BrightnessChanger) {}

static MaterialColorManager& Colours() { return MaterialColorManager::instance(); }

// ---- white

/// For tuning: pressing 1 flashes the model.
void WhiteColorChanger::Update() {
    if (engine::Input::WentDown(engine::Key::Debug1)) Play(0.6f);
}

void WhiteColorChanger::Play(float seconds) {
    duration = seconds;
    StopRoutine(flash);
    flash = StartFreeRoutine(Flash());
}

engine::Routine WhiteColorChanger::Flash() {
    constexpr float MOST = 0.9f;
    const float half = duration / 2;
    isChanged = true;
    for (float time = 0; time < duration; time += world.deltaTime) {
        // Rises over the first half and falls over the second. With a duration of 0.6, half is
        // 0.3: at time 0.45 the linear part is 0.5, so the rate is 0.5 and the white 0.45.
        const float rate = time < half ? engine::Eased(Ease::cubicOut, time, half) : 1 - engine::Eased(Ease::linear, time - half, half);
        Colours().SetWhite(Owner(), MOST * rate);
        co_await Frames{1};
    }
    Revert();
}

// No routine ends this state: the white stays until a later Play() has run out or the component is
// destroyed.
void WhiteColorChanger::PlayDirectly() {
    StopRoutine(flash);
    isChanged = true;
    Colours().SetWhite(Owner(), 1);
}

void WhiteColorChanger::Revert() {
    // Clearing the flag makes a second call harmless, such as OnDestroy() after a finished flash.
    if (std::exchange(isChanged, false)) Colours().RevertMaterial(Owner());
}

// ---- brightness

void BrightnessChanger::Apply(float fromRate, float toRate, float duration, Ease easeType, bool reverts, Action then) {
    revertWhenEnd = reverts;
    // Replaces the callback of a change that is still running, which is then never called.
    onEnd = std::move(then);
    StopRoutine(change);
    change = StartFreeRoutine(Change(fromRate, toRate, duration, easeType));
}

engine::Routine BrightnessChanger::Change(float from, float to, float duration, Ease easeType) {
    isChanged = true;
    for (float time = 0; time < duration && target; time += world.deltaTime) {
        Colours().SetBrightness(*target, glm::mix(from, to, engine::Eased(easeType, time, duration)));
        co_await Frames{1};
    }
    // The loop stops short of the end value, so it is set here. A duration of 0 comes straight to
    // this line.
    if (target) Colours().SetBrightness(*target, to);
    if (revertWhenEnd) Revert();
    if (const Action next = std::exchange(onEnd, {})) next();
}

void BrightnessChanger::Revert() {
    if (std::exchange(isChanged, false) && target) Colours().RevertMaterial(*target);
}

}  // namespace pimlo
