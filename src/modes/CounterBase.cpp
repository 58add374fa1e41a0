/*
 * Shows the objects in `numbers` one after another, with their tweens replayed, and calls onClose
 * after the last.
 */
#include "modes/CounterBase.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(CounterBase) {
    Field("numbers", &CounterBase::numbers);
    Field("each", &CounterBase::each);
}

void CounterBase::Play() {
    Owner().SetActive(true);
    // A count that is still running is dropped, so it cannot hide numbers of the new one or call
    // onClose as well.
    StopRoutines();
    StartRoutine(Count());
}

engine::Routine CounterBase::Count() {
    for (auto& number : numbers) number->SetActive(false);
    for (auto& number : numbers) {
        number->SetActive(true);
        for (engine::UiTween* tween : number->GetAllBelow<engine::UiTween>()) {
            tween->ResetToBeginning();
            tween->PlayForward();
        }
        co_await Seconds{each};
        number->SetActive(false);
    }
    if (onClose) onClose();
}

}  // namespace pimlo
