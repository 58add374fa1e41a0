/*
 * Maps layer names to numbers from 0 to 31, which are their places in one fixed list, and to mask
 * bits.
 */
#include "engine/scene/Layers.h"
#include <array>

namespace engine {

/// "CarGhost1" to "CarGhost8" are for the recorded opponents in a race, one each.
static const std::array<std::string, 32>& Names() {
    static const std::array<std::string, 32> names{
        "Default",   "IgnoreRays", "CarGhost",  "RoadAndCollider", "Car",       "UI",        "CarGhost1", "CarGhost2",
        "CarGhost3", "CarGhost4",  "CarGhost5", "CarGhost6",       "CarGhost7", "CarGhost8", "UI3D",      "Sky",
    };
    return names;
}

int Layers::Find(std::string_view name) {
    for (int i = 0; i < 32; ++i) {
        // Unused layers have empty names, so an empty name must not match one.
        if (!name.empty() && Names()[i] == name) return i;
    }
    return -1;
}

// Throws std::out_of_range for the -1 of a failed Find().
const std::string& Layers::Name(int layer) { return Names().at(layer); }

std::uint32_t Layers::Mask(std::string_view name) {
    int layer = Find(name);
    // "Car" is layer 4, so its mask is 16.
    return layer < 0 ? 0 : std::uint32_t{1} << layer;
}

}  // namespace engine
