#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace pimlo::server {

/// Driving styles, the same as AutoPlayer::Habit. Neighbours race with its recorded runs.
enum class Habit { careful, middling, reckless };

/// A simulated player: a friend, an opponent, a name in the rankings. Everything they do depends on the time alone, so that all players see
/// the same, and tests repeat.
struct Neighbour {
    const char* name;
    int car, pet;  // models
    int start;     // last stage that they had cleared at the server's first start
    int skill;     // 0 to 100: pace, stars, scores and lap times follow from it

    /// The last stage that they have cleared. `lived`: seconds since the server's first start.
    int Stage(std::int64_t lived) const;
    int Stars(std::int64_t lived) const { return Stage(lived) * (150 + skill) / 100; }
    /// Their score in a stage, which grows while they clear the next ones. `best`: the score for three stars.
    int StageScore(int stage, int best, std::int64_t lived) const;
    /// Their points in this week's league.
    int RaceScore(std::int64_t now) const;

    Habit Drives() const;
    bool HasDriven() const;  // some have not raced yet
    bool HasPhoto() const;
};

std::span<const Neighbour> Neighbours();

/// Neighbours' ids are lower than those of players.
std::string UidOf(const Neighbour& neighbour);
const Neighbour* FindNeighbour(const std::string& uid);

/// Returns a PNG file with a face on a plain background.
std::string DrawFace(int number, int width, int height);

}  // namespace pimlo::server
