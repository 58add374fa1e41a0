#pragma once
#include <string>
#include <vector>
#include "levels/Road.h"

namespace levels {

/// A coin, a heart or another thing to collect. Positions are in blocks.
struct Pickup {
    std::string thing;
    double x, y, z;
    std::size_t way;  // index into Road::ways
    double along;     // distance from the way's first block
    int line;         // in the plan, for error messages
};

struct Hazard {
    std::string thing;
    const Cell* cell;
    double y;
    bool onRoad = true;  // for rollers: starts on the road, not beside it
};

/// Height of a car above the place where it jumped, `time` seconds after the first tap; `second` is the time of the second tap.
double JumpHeight(double time, double second);
constexpr double jumpOn = 2.044;  // forward speed of a jumping car at cruising speed, in blocks per second
constexpr double floating = 0.4;  // height of pickups above the road, in blocks

/// Height of a car that flies from a 'T' to the next 't', at a distance along the way in blocks. The flight peaks halfway, two blocks
/// above its higher end. Returns none outside a flight.
std::optional<double> FlightHeight(const Road::Way& way, double along);

/// The pickups and hazards that a plan puts on its road.
class Furniture {
public:
    Furniture(const Plan& plan, const Road& road, Problems& problems);

    std::vector<Pickup> pickups;
    std::vector<Hazard> hazards;

private:
    struct Stretch;  // a way together with its columns of the plan
    void Add(const Stretch& stretch, std::size_t index, const std::string& thing, double along, double up);
    void Place(const Stretch& stretch, std::size_t index);
    void AddBow(const Stretch& stretch, std::size_t index, bool twice);

    const Plan& plan;
    Problems& problems;
};

}  // namespace levels
