#pragma once
#include <vector>
#include "engine/math/Bounds.h"

namespace engine {

/// Finds bodies that lie near: a grid of unit cells on the ground plane, since tracks are made of unit blocks.
/// A body is a number; asking allocates nothing, and placing only while the grid grows.
class BodyGrid {
public:
    BodyGrid() : heads(slotCount, none) {}

    void Place(int body, const Bounds& bounds);
    void Remove(int body);
    bool Has(int body) const { return body < int(bodies.size()) && bodies[body].isPlaced; }
    const Bounds& BoundsOf(int body) const { return bodies[body].bounds; }

    /// Visits each body whose bounds meet these, once, in the same order for the same history. A visit must not ask the grid itself.
    template <class Visit>
    void Near(const Bounds& bounds, Visit&& visit);

private:
    struct Cells {
        int x0 = 0, z0 = 0, x1 = -1, z1 = -1;
        bool operator==(const Cells&) const = default;
        long Count() const { return long(x1 - x0 + 1) * (z1 - z0 + 1); }
    };
    struct Body {
        Bounds bounds;
        Cells cells;
        bool isPlaced = false;
        unsigned lastVisit = 0;
    };
    struct Node {
        int body, next, x, z;
    };
    static constexpr int none = -1, slotCount = 8192;
    static constexpr long mostCells = 64;      // larger bodies stand in a list of their own
    static constexpr long mostVisited = 2048;  // cells; a larger question walks through all bodies

    static Cells CellsOf(const Bounds& bounds, float margin);
    static int Slot(int x, int z) { return (unsigned(x) * 73856093u ^ unsigned(z) * 19349663u) & (slotCount - 1); }
    static bool IsLarge(const Body& body) { return body.cells.Count() > mostCells; }
    void Link(int body);
    void Unlink(int body);

    std::vector<Body> bodies;
    std::vector<int> heads, large;
    std::vector<Node> nodes;
    int freeNode = none;
    unsigned visit = 0;
};

template <class Visit>
void BodyGrid::Near(const Bounds& bounds, Visit&& visitBody) {
    const Cells cells = CellsOf(bounds, 0.002f);
    if (cells.Count() > mostVisited) {
        for (int i = 0; i < int(bodies.size()); ++i)
            if (bodies[i].isPlaced && bodies[i].bounds.Meets(bounds)) visitBody(i);
        return;
    }
    ++visit;
    for (int x = cells.x0; x <= cells.x1; ++x)
        for (int z = cells.z0; z <= cells.z1; ++z)
            for (int i = heads[Slot(x, z)]; i != none; i = nodes[i].next) {
                const Node& node = nodes[i];
                if (node.x != x || node.z != z || bodies[node.body].lastVisit == visit) continue;
                bodies[node.body].lastVisit = visit;
                if (bodies[node.body].bounds.Meets(bounds)) visitBody(node.body);
            }
    for (int i : large)
        if (bodies[i].bounds.Meets(bounds)) visitBody(i);
}

}  // namespace engine
