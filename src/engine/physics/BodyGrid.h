#pragma once
#include <algorithm>
#include <cmath>
#include <vector>
#include "engine/base/WithRoom.h"
#include "engine/math/Bounds.h"

namespace engine {

/// Finds bodies that are near, with a grid of unit cells on the ground plane, since tracks are made of unit blocks. Bodies are numbers.
/// Queries never allocate; placing a body does so only while the grid grows.
class BodyGrid {
public:
    BodyGrid() : heads(slotCount, none) {}

    void Place(int body, const Bounds& bounds);
    void Remove(int body);
    bool Has(int body) const { return body < int(bodies.size()) && bodies[body].isPlaced; }
    const Bounds& BoundsOf(int body) const { return bodies[body].bounds; }

    /// Calls `visit` once for each body whose bounds meet these, in a reproducible order. `visit` must not query the grid.
    template <class Visit>
    void Near(const Bounds& bounds, Visit&& visit);
    /// The same along a ray, row by row. Ends before a row that is farther away than `reach()`, the nearest hit so far.
    template <class Reach, class Visit>
    void Along(Vec3 from, Vec3 direction, float length, Reach&& reach, Visit&& visit);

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
    static constexpr long mostCells = 64;      // larger bodies are kept in a list of their own
    static constexpr long mostVisited = 2048;  // cells; larger queries go through all bodies

    /// Cells are centred on integers, as blocks are.
    static int CellOf(float at) {
        at = std::clamp(at, -1e6f, 1e6f) + 0.5f;
        return int(at) - (at < float(int(at)));  // rounds down; std::floor would be a function call here
    }
    static Cells CellsOf(const Bounds& bounds, float margin);
    static int Slot(int x, int z) { return (unsigned(x) * 73856093u ^ unsigned(z) * 19349663u) & (slotCount - 1); }
    static bool IsLarge(const Body& body) { return body.cells.Count() > mostCells; }
    void Link(int body);
    void Unlink(int body);
    /// Visits the bodies in these cells that meet the bounds and have not been visited by this query.
    template <class Visit>
    void Look(const Cells& cells, const Bounds& bounds, Visit& visit);
    template <class Visit>
    void LookAtLarge(const Bounds& bounds, Visit& visit);

    std::vector<Body> bodies;
    std::vector<int> heads, large;
    std::vector<Node> nodes = WithRoom(1 << 14);  // a magnet enlarges all coins of a stage at once
    int freeNode = none;
    unsigned visit = 0;
};

template <class Visit>
void BodyGrid::Look(const Cells& cells, const Bounds& bounds, Visit& visitBody) {
    for (int x = cells.x0; x <= cells.x1; ++x)
        for (int z = cells.z0; z <= cells.z1; ++z)
            for (int i = heads[Slot(x, z)]; i != none; i = nodes[i].next) {
                const Node& node = nodes[i];
                if (node.x != x || node.z != z || bodies[node.body].lastVisit == visit) continue;
                bodies[node.body].lastVisit = visit;
                if (bodies[node.body].bounds.Meets(bounds)) visitBody(node.body);
            }
}

template <class Visit>
void BodyGrid::LookAtLarge(const Bounds& bounds, Visit& visitBody) {
    for (int i : large)
        if (bodies[i].bounds.Meets(bounds)) visitBody(i);
}

template <class Visit>
void BodyGrid::Near(const Bounds& bounds, Visit&& visitBody) {
    const Cells cells = CellsOf(bounds, 0.002f);
    if (cells.Count() > mostVisited) {
        for (int i = 0; i < int(bodies.size()); ++i)
            if (bodies[i].isPlaced && bodies[i].bounds.Meets(bounds)) visitBody(i);
        return;
    }
    ++visit;
    Look(cells, bounds, visitBody);
    LookAtLarge(bounds, visitBody);
}

template <class Reach, class Visit>
void BodyGrid::Along(Vec3 from, Vec3 direction, float length, Reach&& reach, Visit&& visitBody) {
    const Vec3 to = from + direction * length;
    const Bounds whole{glm::min(from, to), glm::max(from, to)};
    const int along = std::abs(direction.x) > std::abs(direction.z) ? 0 : 2, beside = 2 - along;
    const float rows = whole.high[along] - whole.low[along];
    if (!(rows > 2 && rows < mostVisited)) return Near(whole, visitBody);
    ++visit;
    constexpr float spare = 0.002f, half = 0.5f + spare;
    const int step = direction[along] > 0 ? 1 : -1;
    const float speed = std::abs(direction[along]), slope = direction[beside] / direction[along], around = half * std::abs(slope) + spare;
    for (int row = CellOf(from[along] - float(step) * spare); (float(row) - from[along]) * float(step) - half < reach() * speed;
         row += step) {
        const float middle = from[beside] + (float(row) - from[along]) * slope;
        const int low = CellOf(std::max(middle - around, whole.low[beside] - spare));
        const int high = CellOf(std::min(middle + around, whole.high[beside] + spare));
        Look(along == 0 ? Cells{row, low, row, high} : Cells{low, row, high, row}, whole, visitBody);
    }
    LookAtLarge(whole, visitBody);
}

}  // namespace engine
