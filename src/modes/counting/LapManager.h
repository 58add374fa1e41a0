#pragma once
#include "engine/base/Object.h"

namespace pimlo {

class GameModeBase;
struct EGameEvent;

/// Counts laps and their time; after the last one the game ends.
class LapManager : public engine::Object {
public:
    LapManager(GameModeBase& ctlGame, int lapTotal);

    int CurrentLap() const { return lapCurrent + 1; }  // from 1
    int TotalLap() const { return lapTotal; }
    bool HasNextLap() const { return lapCurrent < lapTotal; }
    static int BonusScore() { return 0; }  // nobody gives points for time

    float time = 0;  // seconds of the race

private:
    void OnLapEnd(EGameEvent& e);

    GameModeBase& ctlGame;
    int lapTotal;
    int lapCurrent = 0;  // completed ones
};

}  // namespace pimlo
