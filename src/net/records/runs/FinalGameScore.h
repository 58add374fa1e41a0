#pragma once

namespace pimlo {

/// The points of a finished run.
struct FinalGameScore {
    int Score() const { return gameScore + bonusScore + heartScore; }

    int gameScore = 0;
    int bonusScore = 0;  // for time and great turns, plus the bonus of the car
    int heartScore = 0;  // for the energy that is left
};

}  // namespace pimlo
