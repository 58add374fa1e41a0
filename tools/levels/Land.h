#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>
#include "levels/Furniture.h"

namespace levels {

struct Legend;
struct Thing;
struct Wish;

/// A column of land beside the road.
struct Ground {
    int top;    // height in blocks
    char kind;  // letter from the plan; '#' = bare earth, 't' = the top of a table
    int away;   // distance from the road in blocks
};

struct Decoration {
    std::string thing;
    double x, y, z;
    double turn = 0;  // degrees
};

/// Generates the land on both sides of the road and its scenery, low enough that nothing hides the road from the camera.
class Land {
public:
    Land(const Plan& plan, const Legend& legend, const Road& road, const Furniture& furniture, Problems& problems);

    std::map<Spot, Ground> ground;
    std::vector<Decoration> decorations;

private:
    void FindCeilings();
    void KeepInSight(Spot at, double low);
    template <class F>
    void EachTrack(F each) const;
    void CheckSight(const Cell& cell);
    void AddLand();
    void Spread();
    void SpreadFrom(const Cell& cell, char kind, int turn);
    void AddHome();
    void AddTable();
    void Shape();
    void LevelTracks();
    void ClearForPuts();
    void Place(const Wish& wish);
    bool Clear(const Wish& wish, Spot middle, int wide, int y);
    void AddCompany(const std::string& thing, Spot middle);
    void AddHomeScenes();
    void AddScenes();
    bool AddScene(Spot middle, int which);
    void Grow();
    void AddLamps();
    void AddWavers();
    void AddCrowd();
    void AddFences();
    void AddClouds();
    void AddBalloons();

    double CeilingAt(Spot spot) const;
    bool IsOpenTo(Spot spot, const std::string& thing) const;
    const Thing& Find(const std::string& thing) const;

    const Plan& plan;
    const Legend& legend;
    const Road& road;
    const Furniture& furniture;
    Problems& problems;
    Chance chance;
    std::map<Spot, double> ceilings;  // height in blocks up to which nothing hides the road
    std::set<Spot> free;              // land on which nothing stands yet
};

}  // namespace levels
