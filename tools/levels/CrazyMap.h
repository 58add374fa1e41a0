#pragma once
#include <string>
#include <vector>

class Problems;

namespace levels {

/// Reads a crazy chapter's lobby map (crazy-1.txt; the format is in content/levels/README.md): five moving blocks and the scenery.
class CrazyMap {
public:
    CrazyMap(const std::string& file, const std::string& text, Problems& problems);
    std::string Write();
    int id = 0;  // map id: 40000 for crazy-1.txt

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
