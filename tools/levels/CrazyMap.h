#pragma once
#include <string>
#include <vector>

class Problems;

namespace levels {

/// A crazy chapter as the lobby shows it: five blocks in a pot, and what stands around them. content/levels/README.md tells how.
class CrazyMap {
public:
    CrazyMap(const std::string& file, const std::string& text, Problems& problems);
    std::string Write();
    int id = 0;  // of the map: 40000 for crazy-1.txt

private:
    struct Thing {
        std::string name, at, turn;
    };
    void Put(const std::string& head, const Thing& thing, const std::string& more = "");

    int chapter = 0;
    std::vector<Thing> blocks, things;
    std::vector<std::string> records;
};

}  // namespace levels
