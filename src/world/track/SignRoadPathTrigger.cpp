/*
 * Reports to the RoadPathChecker of a car that the car has reached a point of the path. Touches
 * are ignored while the game is paused, or while the game or its actor is not ready.
 */
#include "world/track/SignRoadPathTrigger.h"
#include "core/Game.h"
#include "engine/template/Describe.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/car/IdentityQuery.h"
#include "world/track/RoadPathChecker.h"

namespace pimlo {

DESCRIBE(SignRoadPathTrigger) {}

void SignRoadPathTrigger::Init(GameModeBase* game, int index) {
    ctlGame = game;
    idx = index;
}

void SignRoadPathTrigger::OnTriggerEnter(engine::Collider& other) {
    if (Game::isPaused || !ctlGame || !ctlGame->IsReady() || !ctlGame->IsActorReady()) return;
    CarControl* car = IdentityQuery::instance().GetCarControl(other);
    // For the last point idx + 1 lies behind the end of the path; SetPathIndex() clamps it.
    if (car && car->roadPathChecker) car->roadPathChecker->SetPathIndex(idx + 1);
}

}  // namespace pimlo
