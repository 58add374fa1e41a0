#pragma once
#include <cstdint>
#include <span>
#include <string>
#include "engine/text/Json.h"

namespace pimlo::server {

/// Somebody who lives on the server: a friend, an opponent, a name in the ranks.
struct Neighbour {
    const char* name;
    int car, pet;  // models
    int stage;     // the last one cleared
    int skill;     // 0 to 100: stars, scores and lap times follow from it

    int Stars() const { return stage * (150 + skill) / 100; }
    int StageScore(int best) const { return best * (40 + skill) / 120; }
    /// Collected since Monday.
    int RaceScore(std::int64_t now) const;
    int LapMilliseconds(int track) const;
};

std::span<const Neighbour> Neighbours();

/// Their ids on the server lie below those of players.
std::string UidOf(const Neighbour& neighbour);
const Neighbour* FindNeighbour(const std::string& uid);

/// How replies tell of one. Faces lie on the content host; without its address there are none.
engine::JsonValue Describe(const Neighbour& neighbour, std::int64_t now, const std::string& host);
/// A square picture, as PNG.
std::string DrawFace(int number, int size);

/// Place in this week's league among all who live here; 0 without points.
int RaceRank(int score, std::int64_t now);

}  // namespace pimlo::server
