#pragma once
#include <map>
#include <string>
#include <vector>

class Problems;

namespace levels {

/// Something that plans place by name.
struct Thing {
    std::string templateName;
    double tall = 0;      // blocks
    int wide = 0;         // blocks on each side of its middle that it keeps free
    std::string smaller;  // thing to use where this one would hide the road
};

/// The contents of content/levels/legend.txt for one world: the names that plans use, and the scenery that grows by itself.
struct Legend {
    Legend(const std::string& file, Problems& problems, const std::string& world = "");

    /// Returns null for an unknown name.
    const Thing* Find(const std::string& name) const;
    /// Returns the template of a thing. An unknown name is taken for the name of a template.
    std::string TemplateOf(const std::string& name) const;

    struct Share {
        std::string thing;
        double share;  // of all blocks, 0 to 1
    };
    struct Neighbour {
        std::string thing;
        int east, north;  // blocks
    };
    std::map<std::string, Thing> things;
    std::map<char, std::vector<Share>> growth;              // for each letter of land
    std::map<std::string, std::vector<Neighbour>> company;  // what stands beside a thing, by its name
    struct Scene {
        char land;                       // letter of the land on which it can be
        std::vector<Neighbour> members;  // positions from its middle
    };
    std::vector<Scene> scenes;
    std::map<char, std::string> onMaps;  // templates of the letters in lobby maps
};

}  // namespace levels
