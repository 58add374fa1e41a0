#pragma once
#include <vector>
#include "levels/Furniture.h"

namespace levels {

/// Checks that a track can be played: simulates driving along each way, with single and double jumps from every point. Reports pickups
/// that no car can reach and gaps that no jump clears.
class Reach {
public:
    Reach(const Plan& plan, const Road& road, const Furniture& furniture, Problems& problems);

private:
    struct Thing {
        const Pickup* pickup;
        bool isReached = false;
    };
    void Follow(std::size_t number);
    void FindCarried(const Road& road);
    void Hop(double from, double speed, double second);
    void Fly(std::size_t from);
    void Touch(double along, double height, bool isSure);
    std::optional<double> FloorAt(double along) const;
    bool IsCarried(std::size_t cell) const;

    const Plan& plan;
    const Furniture& furniture;
    std::vector<Spot> carried;         // places of lifts and switched roads, which count as road
    Road::Way way;                     // the way being checked
    std::vector<Thing> things;         // pickups on it
    std::vector<std::size_t> touched;  // indices into things: pickups that the current jump has touched
    std::vector<bool> isCrossed;       // for each cell of the way: whether a car gets past it
};

}  // namespace levels
