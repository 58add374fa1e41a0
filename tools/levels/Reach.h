#pragma once
#include <vector>
#include "levels/Furniture.h"

namespace levels {

/// Drives along each way in every manner that a car can: rolls, hops and hops again at any moment. What no hop reaches is a mistake of the
/// plan, and so is a gap that nobody gets over.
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
    std::vector<Spot> carried;  // where something moves or comes and goes: it is taken for road
    Road::Way way;              // that is being driven
    std::vector<Thing> things;  // on it
    std::vector<std::size_t> touched;
    std::vector<bool> isCrossed;  // by the cell
};

}  // namespace levels
