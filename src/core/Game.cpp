#include "core/Game.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"

namespace pimlo {

void Game::TellTimeScale(float timeScale) { G::DispatchEvent(EventCreator::ChangeGameTimeScale(timeScale)); }
void Game::TellPause(bool isPaused) { G::DispatchEvent(EventCreator::ChangeGamePauseState(isPaused)); }

float Game::DeltaTime() { return engine::world.deltaTime * timeScale; }

}  // namespace pimlo
