#pragma once
#include <string>
#include <vector>
#include "levels/Road.h"

namespace levels {

struct Pickup {
    std::string thing;
    double x, y, z;
    std::size_t way;  // on which it lies,
    double along;     // so many blocks from the way's first one
    int line;         // of the plan
};

struct Hazard {
    std::string thing;
    const Cell* cell;
    double y;
    bool onRoad = true;  // of rollers: where it begins
};

/// How high a car is, so many seconds after it jumped, when the second tap came at that time.
double JumpHeight(double time, double second);
constexpr double jumpOn = 2.044;  // blocks per second of a jump at cruising speed
constexpr double floating = 0.4;  // pickups hang this high

/// Of a car that flies from a 'T' to the next 't', so many blocks along the way: up for the first half, two blocks above the higher end.
/// None where nobody flies.
std::optional<double> FlightHeight(const Road::Way& way, double along);

/// What stands on the road.
class Furniture {
public:
    Furniture(const Plan& plan, const Road& road, Problems& problems);

    std::vector<Pickup> pickups;
    std::vector<Hazard> hazards;

private:
    struct Stretch;  // a way with the plan's columns
    void Add(const Stretch& stretch, std::size_t index, const std::string& thing, double along, double up);
    void Place(const Stretch& stretch, std::size_t index);
    void AddBow(const Stretch& stretch, std::size_t index, bool twice);

    const Plan& plan;
    Problems& problems;
};

}  // namespace levels
