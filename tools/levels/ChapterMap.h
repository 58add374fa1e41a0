#pragma once
#include <map>
#include <string>
#include <vector>
#include "levels/Grid.h"

class Problems;

namespace levels {

struct Legend;

/// A chapter as the lobby shows it, drawn from above: content/levels/README.md tells how. It becomes records as those of tracks.
class ChapterMap {
public:
    ChapterMap(const std::string& file, const std::string& text, const Legend& legend, Problems& problems);
    std::string Write();
    int id = 0;  // from the file's name

private:
    struct Cell {
        double y = 0;     // of its top; a ramp's lower end
        double rise = 0;  // of a ramp, away from the viewer
        char road = '.', thing = '.';
        double Ground() const;  // of the land, which lies below the road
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
    std::string world;  // whose colours it wears; empty: the farm's
};

}  // namespace levels
