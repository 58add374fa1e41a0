#pragma once
#include "engine/base/Object.h"

namespace pimlo {

class GameModeBase;
struct EGameEvent;

/// Counts the laps and the time of the race, and ends the game after the last lap.
class LapManager : public engine::Object {
public:
    LapManager(GameModeBase& ctlGame, int lapTotal);

    int CurrentLap() const { return lapCurrent + 1; }  // from 1
    int TotalLap() const { return lapTotal; }
    bool HasNextLap() const { return lapCurrent < lapTotal; }
    static int BonusScore() { return 0; }  // no points for the time

    float time = 0;  // seconds of the race

private:
    void OnLapEnd(EGameEvent& e);

    GameModeBase& ctlGame;
    int lapTotal;
    int lapCurrent = 0;  // completed laps
};

}  // namespace pimlo
