#pragma once
#include <string>
#include <vector>
#include "levels/Land.h"

namespace levels {

/// Writes a track in the form that the game reads: records between "@", their fields between "|", the road path after "#".
class MapText {
public:
    MapText(const Plan& plan, const Legend& legend, Problems& problems);
    std::string Write();
    /// The same from above, north up: letters of the road, heights of the land.
    std::string DrawFromAbove() const;

private:
    struct Place {
        double x, y, z;
    };
    using Fields = std::vector<std::string>;
    int Put(char kind, const std::string& thing, Place at, const std::string& turn = "0", const Fields& fields = {}, int parent = 0);

    void AddColliders();
    void AddCollider(const Road::Way& run);
    void AddRoad();
    int OpenSides(const Cell& cell) const;
    void AddGround();
    void AddPickups();
    void AddHazards();
    void AddRoller(const Hazard& roller);
    void AddPress(const Hazard& press);
    void AddSigns();
    void AddWaySigns(const Road::Way& way);
    void AddHint(const Wish& hint);
    void AddHelp();
    void AddLesson(const Cell& cell, double behind, double up, int arrow, int heading, const std::string& text);
    void AddWish(const Wish& wish);
    std::string RoadPath() const;
    void Fail(int line, const std::string& what);

    const Plan& plan;
    const Legend& legend;
    Problems& problems;
    Road road;
    Furniture furniture;
    Land land;
    std::vector<std::string> records;
    int count = 0;                    // of uids
    int rollers = 0;                  // so far: a world may have several sorts
    std::map<std::string, int> uids;  // of things that the plan gives names
};

}  // namespace levels
