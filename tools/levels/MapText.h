#pragma once
#include <set>
#include <string>
#include <vector>
#include "levels/Land.h"

namespace levels {

/// Writes a track as the game reads it: records separated by "@", their fields by "|", and the road path after "#".
class MapText {
public:
    MapText(const Plan& plan, const Legend& legend, Problems& problems);
    std::string Write();
    /// Draws the track as text, seen from above with north at the top: the letters of the road, and the heights of the land.
    std::string DrawFromAbove() const;

private:
    struct Place {
        double x, y, z;
    };
    using Fields = std::vector<std::string>;
    /// Adds a record and returns its uid. `kind` is one of Constants::STAGE_OBJ, `parent` the uid of another record.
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
    void CheckGoal();
    std::set<const Cell*> DoubtfulBlocks() const;
    std::string RoadPath() const;
    void Fail(int line, const std::string& what);

    const Plan& plan;
    const Legend& legend;
    Problems& problems;
    Road road;
    Furniture furniture;
    Land land;
    std::vector<std::string> records;
    int count = 0;                    // of uids given so far
    int rollers = 0;                  // placed so far; a world can have models of its own for the first ones (roller1, roller2 ...)
    std::map<std::string, int> uids;  // of the things that the plan names with "as"
};

}  // namespace levels
