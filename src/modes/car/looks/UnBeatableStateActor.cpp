/*
 * Blinks the car's body by switching its parts off and on in a routine that the two unbeatable
 * events start and stop. Init has to run first, as it registers the listeners and collects the
 * parts.
 */
#include "modes/car/looks/UnBeatableStateActor.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "modes/car/looks/CarAnimationEventListener.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(UnBeatableStateActor) {}

void UnBeatableStateActor::Init() {
    G::ED->AddEventListener(PimloEventType::START_UNBEATABLE_PIMLO, this, &UnBeatableStateActor::OnStart);
    G::ED->AddEventListener(PimloEventType::END_UNBEATABLE_PIMLO, this, &UnBeatableStateActor::OnEnd);
    auto* body = Owner().GetBelow<CarAnimationEventListener>(true);
    if (!body) return;
    for (engine::SceneObject& part : body->Owner().Children()) bodyList.push_back(&part);
}

void UnBeatableStateActor::StartAct() {
    // Ends a routine that is still running, so that two of them do not toggle the same parts.
    StopAct();
    actRoutine = StartRoutine(Blink());
}

void UnBeatableStateActor::StopAct() {
    StopRoutine(actRoutine);
    // The routine may have been stopped while the parts were hidden.
    SetBodyActive(true);
}

void UnBeatableStateActor::SetBodyActive(bool on) {
    for (const auto& part : bodyList) {
        if (part) part->SetActive(on);
    }
}

engine::Routine UnBeatableStateActor::Blink() {
    // Begins with the hidden phase and has no end of its own; StopAct ends it.
    for (bool on = false;; on = !on) {
        SetBodyActive(on);
        co_await Seconds{0.02f};
    }
}

}  // namespace pimlo
