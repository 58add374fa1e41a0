/*
 * Creates an object that carries the audio listener and moves it to the car's position about ten
 * times a second. Awake() subscribes to the car event, and that event sets the target and starts
 * the routine that follows it.
 */
#include "modes/car/GameAudioListener.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/audio/AudioListener.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(GameAudioListener) {}

void GameAudioListener::Create() {
    if (instance) engine::Log::Error("{} is already created", instance->Owner().name);
    instance = &world.Create("GameAudioListener").Add<GameAudioListener>();
}

void GameAudioListener::Awake() {
    Owner().Add<engine::AudioListener>();
    G::ED->AddEventListener(PimloEventType::CAR_INIT, this, &GameAudioListener::OnCarInit);
}

void GameAudioListener::OnDestroy() {
    // Create() replaces instance even if one exists, so an older listener must not clear the
    // pointer to its successor.
    if (instance == this) instance = nullptr;
}

void GameAudioListener::OnCarInit(EGameEvent& e) {
    target = &e.carActor->Owner();
    StartRoutine(Track());
}

engine::Routine GameAudioListener::Track() {
    while (target) {
        Owner().SetPosition(target->Position());
        co_await Seconds{0.1f};
    }
}

}  // namespace pimlo
