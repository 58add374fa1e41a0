/*
 * Gives each mesh a number, which is its index in a shared table and is reused, and a serial,
 * which is not, and measures its bounds and radius once at construction.
 */
#include "engine/draw/Mesh.h"
#include <utility>

namespace engine {

static std::vector<const Mesh*> all;
static std::vector<std::uint32_t> freeNumbers;

static std::uint32_t TakeNumber() {
    if (freeNumbers.empty()) {
        all.push_back(nullptr);
        return std::uint32_t(all.size() - 1);
    }
    // Takes the number freed last, which keeps the table as small as the largest count of meshes
    // alive at once.
    std::uint32_t number = freeNumbers.back();
    freeNumbers.pop_back();
    return number;
}

const std::vector<const Mesh*>& Mesh::All() { return all; }

static std::uint32_t serialCount = 0;

Mesh::Mesh(MeshData fineData, MeshData coarseData)
    : number(TakeNumber()), serial(++serialCount), fine(std::move(fineData)), coarse(std::move(coarseData)) {
    all[number] = this;
    if (fine.corners.empty()) return;
    // Starts inside out, so that the first corner sets both ends.
    bounds = {Vec3(1e9f), Vec3(-1e9f)};
    for (const MeshCorner& corner : fine.corners) bounds.Add({corner.at, corner.at});
    for (const MeshCorner& corner : fine.corners) radius = std::max(radius, glm::length(corner.at - bounds.Centre()));
}

Mesh::~Mesh() {
    all[number] = nullptr;
    freeNumbers.push_back(number);
}

}  // namespace engine
