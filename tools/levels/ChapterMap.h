#pragma once
#include <map>
#include <string>
#include <vector>
#include "levels/Grid.h"

class Problems;

namespace levels {

struct Legend;

/// Reads a chapter's lobby map (map-1.txt; the format is in content/levels/README.md) and writes it as map records, like a track.
class ChapterMap {
public:
    ChapterMap(const std::string& file, const std::string& text, const Legend& legend, Problems& problems);
    std::string Write();
    int id = 0;  // number of the chapter, from the file's name

private:
    struct Cell {
        double y = 0;     // height of the top in blocks; for a ramp, of its lower end
        double rise = 0;  // height that a ramp gains from south to north; 0 = no ramp
        char road = '.', thing = '.';
        double Ground() const;  // height of the land, which lies a little below the road
    };
    void Read(const std::string& text);
    void ReadRow(const std::vector<std::string>& words, int z);
    void RaiseRamps();

    bool AreJoined(Spot from, Spot to) const;
    int OpenSides(Spot spot, double y) const;
    std::vector<Spot> Way() const;
    void Put(char kind, const std::string& thing, Spot at, double y, const std::string& more);
    void AddGround(Spot spot, const Cell& cell);
    void AddRoad(Spot spot, const Cell& cell);
    void AddWay();

    std::string file;
    const Legend& legend;
    Problems& problems;
    std::map<Spot, Cell> cells;
    std::vector<std::string> rewards, records;
    std::string world;  // world whose colours are used; empty = farm
};

}  // namespace levels
