#pragma once

namespace pimlo {

/// The points and coins of one game.
class ScoreManager {
public:
    void IncrScore(int points, bool /*isBig*/) { score += points; }

    int score = 0;
};

}  // namespace pimlo
