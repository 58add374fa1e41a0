#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/draw/solids/Bakery.h"

namespace engine {

struct Problems;

/// The colours that models are painted with: some are the same everywhere, others differ from world to world.
/// They stand in content/palettes: "paints" and "worlds".
class Palettes {
public:
    struct World {
        std::string name;
        std::vector<Vec3> colours;                                                  // by number; the first is white
        Vec3 Sky(int part) const { return colours[std::size_t(skyFirst + part)]; }  // below, middle, horizon
        int skyFirst;
    };

    static const std::vector<World>& Worlds();
    static int FindWorld(std::string_view name);  // -1 if there is none
    static std::uint64_t Version();               // another one for other texts

    /// "gold", "leaf", "FF5A4E", or "D42F3F,FF5A4E" from foot to top.
    static std::optional<solids::Paint> FindPaint(std::string_view text);

    /// Reads both texts anew and tells what is wrong in them.
    static void Load(std::string_view paints, std::string_view worlds, Problems& problems);
};

}  // namespace engine
