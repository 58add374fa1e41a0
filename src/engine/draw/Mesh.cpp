#include "engine/draw/Mesh.h"
#include <utility>

namespace engine {

static std::vector<std::uint32_t> freeNumbers;
static std::uint32_t numberCount = 0;

static std::uint32_t TakeNumber() {
    if (freeNumbers.empty()) return numberCount++;
    std::uint32_t number = freeNumbers.back();
    freeNumbers.pop_back();
    return number;
}

static std::uint32_t serialCount = 0;

Mesh::Mesh(MeshData fineData, MeshData coarseData)
    : number(TakeNumber()), serial(++serialCount), fine(std::move(fineData)), coarse(std::move(coarseData)) {
    if (fine.corners.empty()) return;
    bounds = {Vec3(1e9f), Vec3(-1e9f)};
    for (const MeshCorner& corner : fine.corners) bounds.Add({corner.at, corner.at});
    for (const MeshCorner& corner : fine.corners) radius = std::max(radius, glm::length(corner.at - bounds.Centre()));
}

Mesh::~Mesh() { freeNumbers.push_back(number); }

}  // namespace engine
