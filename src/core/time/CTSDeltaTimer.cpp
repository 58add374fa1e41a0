/*
 * Turns the game's state into a frame time, which is 0 while stopped, and counts waits down with
 * it.
 */
#include "core/time/CTSDeltaTimer.h"
#include "core/Game.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Frames;

DESCRIBE(CTSDeltaTimer) {}

float CTSDeltaTimer::Now() { return Game::isReady && !Game::isPaused ? Game::DeltaTime() : 0; }

engine::Routine CTSWaitForSeconds(float duration) {
    do {
        // Yields before the first check, so even a duration of 0 waits one frame.
        co_await Frames{1};
        duration -= CTSDeltaTimer::Now();
    } while (duration > 0 || !Game::isReady || Game::isPaused);
}

}  // namespace pimlo
