/*
 * Counts lap ends and, when the completed laps reach the total, marks the player's car as finished
 * and dispatches the end of the game. Car state is written before the dispatch, so listeners
 * already see the finish and the lap time.
 */
#include "modes/counting/LapManager.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"

namespace pimlo {

LapManager::LapManager(GameModeBase& ctlGame, int lapTotal) : ctlGame(ctlGame), lapTotal(lapTotal) {
    G::ED->AddEventListener(PimloEventType::LAP_END, this, &LapManager::OnLapEnd);
}

void LapManager::OnLapEnd(EGameEvent&) {
    // With lapTotal 2, the first lap end gives 1 and returns; the second gives 2 and goes on.
    if (++lapCurrent < lapTotal) return;
    ctlGame.ctlCar->isFinish = true;
    ctlGame.ctlCar->lapTime = time;
    G::DispatchEvent(EventCreator::GameEndEvent(ctlGame.ctlCar->Position(), false));
}

}  // namespace pimlo
