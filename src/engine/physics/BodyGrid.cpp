/*
 * Keeps the lists of bodies per cell. Cells hash to chains in `heads`, and a body has one node in
 * them for each cell it covers, or a single entry in `large`. Nodes given up by Unlink form a free
 * list that Link uses first.
 */
#include "engine/physics/BodyGrid.h"
#include <algorithm>

namespace engine {

/// Bodies use a negative margin, so that one that ends exactly at a border stays out of the next cell. Queries use a positive one.
BodyGrid::Cells BodyGrid::CellsOf(const Bounds& bounds, float margin) {
    Cells cells{CellOf(bounds.low.x - margin), CellOf(bounds.low.z - margin), CellOf(bounds.high.x + margin),
                CellOf(bounds.high.z + margin)};
    // The negative margin can turn a thin body inside out: one flat at x = 0.5 gets x0 = 1 and x1
    // = 0. It then keeps cell 1.
    cells.x1 = std::max(cells.x0, cells.x1), cells.z1 = std::max(cells.z0, cells.z1);
    return cells;
}

void BodyGrid::Place(int index, const Bounds& bounds) {
    if (index >= int(bodies.size())) bodies.resize(index + 1);
    Body& body = bodies[index];
    body.bounds = bounds;
    const Cells cells = CellsOf(bounds, -0.001f);
    // Most small moves end here; the queries need only the new bounds.
    if (body.isPlaced && cells == body.cells) return;
    // Has to come before the new cells are stored, since Unlink finds the nodes by the old ones.
    if (body.isPlaced) Unlink(index);
    body.cells = cells;
    body.isPlaced = true;
    Link(index);
}

void BodyGrid::Remove(int index) {
    if (!Has(index)) return;
    Unlink(index);
    bodies[index].isPlaced = false;
}

void BodyGrid::Link(int index) {
    if (IsLarge(bodies[index])) return large.push_back(index);
    const Cells& cells = bodies[index].cells;
    for (int x = cells.x0; x <= cells.x1; ++x)
        for (int z = cells.z0; z <= cells.z1; ++z) {
            int& head = heads[Slot(x, z)];
            if (freeNode == none) freeNode = int(nodes.size()), nodes.push_back({none, none, 0, 0});
            const int node = freeNode;
            freeNode = nodes[node].next;
            nodes[node] = {index, head, x, z};
            head = node;
        }
}

void BodyGrid::Unlink(int index) {
    if (IsLarge(bodies[index])) {
        large.erase(std::find(large.begin(), large.end(), index));
        return;
    }
    const Cells& cells = bodies[index].cells;
    for (int x = cells.x0; x <= cells.x1; ++x)
        for (int z = cells.z0; z <= cells.z1; ++z) {
            // Different cells can share a chain, so body and cell must both match. The search has
            // no end check: the body must be linked in exactly these cells.
            int* link = &heads[Slot(x, z)];
            while (nodes[*link].body != index || nodes[*link].x != x || nodes[*link].z != z) link = &nodes[*link].next;
            const int node = *link;
            *link = nodes[node].next;
            nodes[node].next = freeNode;
            freeNode = node;
        }
}

}  // namespace engine
