#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace pimlo::server {

/// How somebody drives: as the automatic player's habits do, whose runs they race with.
enum class Habit { careful, middling, reckless };

/// Somebody who lives on the server: a friend, an opponent, a name in the ranks. What they do follows from the time alone, so that every
/// player sees the same, and a test repeats.
struct Neighbour {
    const char* name;
    int car, pet;  // models
    int start;     // the last stage that they had cleared when the server began
    int skill;     // 0 to 100: pace, stars, scores and lap times follow from it

    /// They play on, each at a pace of their own, and overtake whoever stays behind. `lived` is how long the server has been there.
    int Stage(std::int64_t lived) const;
    int Stars(std::int64_t lived) const { return Stage(lived) * (150 + skill) / 100; }
    /// What lies far behind one has been driven again, and better.
    int StageScore(int stage, int best, std::int64_t lived) const;
    /// Collected since Monday.
    int RaceScore(std::int64_t now) const;

    Habit Drives() const;
    bool HasDriven() const;  // there are some who have not raced yet
    bool HasPhoto() const;
};

std::span<const Neighbour> Neighbours();

/// Their ids on the server lie below those of players.
std::string UidOf(const Neighbour& neighbour);
const Neighbour* FindNeighbour(const std::string& uid);

/// In the middle of a picture of its colour, as PNG.
std::string DrawFace(int number, int width, int height);

}  // namespace pimlo::server
