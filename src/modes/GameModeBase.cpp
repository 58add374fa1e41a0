#include "modes/GameModeBase.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "engine/template/Describe.h"
#include "modes/LapManager.h"
#include "modes/ScoreManager.h"
#include "modes/car/CarActor.h"
#include "world/effects/GameFX.h"
#include "world/track/TrackManager.h"

namespace pimlo {

DESCRIBE(GameModeBase) {}

GameModeBase::GameModeBase() = default;
GameModeBase::~GameModeBase() = default;

bool GameModeBase::IsReady() const { return isStageLoaded && Game::isReady; }
bool GameModeBase::IsActorReady() const { return (Game::gameRule && !Game::gameRule->hasActor) || (ctlCar && ctlCar->isReady); }

void GameModeBase::SetCameraFollowTarget(engine::SceneObject&) {}
void GameModeBase::ShakeCamera(float, bool) {}
void GameModeBase::UpdateStatus() {}

}  // namespace pimlo
