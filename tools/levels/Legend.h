#pragma once
#include <map>
#include <string>
#include <vector>

class Problems;

namespace levels {

/// What a plan calls by name.
struct Thing {
    std::string templateName;
    double tall = 0;      // blocks
    int wide = 0;         // blocks round its middle that are its own
    std::string smaller;  // stands there where this one would hide the road
};

/// The names that plans use, and what grows by itself: content/levels/legend.txt.
struct Legend {
    Legend(const std::string& file, Problems& problems, const std::string& world = "");

    const Thing* Find(const std::string& name) const;
    /// A name that is none of ours is a template's own.
    std::string TemplateOf(const std::string& name) const;

    struct Share {
        std::string thing;
        double share;  // 0..1 of all blocks
    };
    struct Neighbour {
        std::string thing;
        int east, north;  // blocks
    };
    std::map<std::string, Thing> things;
    std::map<char, std::vector<Share>> growth;              // by the letter of the land
    std::map<std::string, std::vector<Neighbour>> company;  // by the house
    struct Scene {
        char land;                       // the letter that it belongs to
        std::vector<Neighbour> members;  // from its middle
    };
    std::vector<Scene> scenes;
    std::map<char, std::string> onMaps;  // templates, by their letter
};

}  // namespace levels
