#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/draw/solids/Bakery.h"

namespace engine {

struct Problems;

/// The colours that models are painted with. Some are the same everywhere, others depend on the world. They are defined in
/// content/palettes: "paints" and "worlds".
class Palettes {
public:
    struct World {
        std::string name;
        std::vector<Vec3> colours;                                                  // by palette number; number 0 is white
        Vec3 Sky(int part) const { return colours[std::size_t(skyFirst + part)]; }  // below, middle, horizon, sun
        int skyFirst;
    };

    static const std::vector<World>& Worlds();
    static int FindWorld(std::string_view name);  // -1 if there is none
    static std::uint64_t Version();               // changes whenever the texts change

    /// Finds a paint by name ("gold", "leaf"), or makes one from a colour ("FF5A4E") or two, from foot to top ("D42F3F,FF5A4E").
    static std::optional<solids::Paint> FindPaint(std::string_view text);

    /// Replaces all colours by those in the texts, and reports errors in them.
    static void Load(std::string_view paints, std::string_view worlds, Problems& problems);
};

}  // namespace engine
