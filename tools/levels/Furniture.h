#pragma once
#include <string>
#include <vector>
#include "levels/Road.h"

namespace levels {

struct Pickup {
    std::string thing;
    double x, y, z;
};

struct Hazard {
    std::string thing;
    const Cell* cell;
    double y;
    bool onRoad = true;  // of rollers: where it begins
};

/// What stands on the road.
class Furniture {
public:
    Furniture(const Plan& plan, const Road& road, Problems& problems);

    std::vector<Pickup> pickups;
    std::vector<Hazard> hazards;

private:
    struct Stretch;  // a way with the plan's columns
    void Place(const Stretch& stretch, std::size_t index);
    void AddBow(const Stretch& stretch, std::size_t index, bool twice);

    const Plan& plan;
    Problems& problems;
};

}  // namespace levels
