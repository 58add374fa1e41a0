#include "core/Game.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"

namespace pimlo {

// Not inline in the header: every file that includes it would compile their destructors again.
std::shared_ptr<DMap> Game::map;
std::shared_ptr<const engine::JsonValue> Game::carInfo, Game::petInfo;
std::string Game::usedBoost = "000";
std::map<TYPE_SCORE, std::shared_ptr<DScore>> Game::scores;
std::vector<std::shared_ptr<DFieldItem>> Game::fieldItems;
std::vector<int> Game::fieldItemRatios;
std::string Game::txData;
std::shared_ptr<DGameResult> Game::result;

void Game::TellTimeScale(float timeScale) { G::DispatchEvent(EventCreator::ChangeGameTimeScale(timeScale)); }
void Game::TellPause(bool isPaused) { G::DispatchEvent(EventCreator::ChangeGamePauseState(isPaused)); }

float Game::DeltaTime() { return engine::world.deltaTime * timeScale; }

}  // namespace pimlo
