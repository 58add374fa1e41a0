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

/// The top of a column of land.
struct Ground {
    int top;
    char kind;  // a letter of the plan, '#': bare earth, or 't': the top of a table
    int away;   // blocks from the road
};

struct Decoration {
    std::string thing;
    double x, y, z;
    double turn = 0;  // degrees
};

/// The land on both sides of the road, and what grows and stands there. Nothing hides the road from the camera.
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
    std::map<Spot, double> ceilings;  // how high things may reach without hiding road
    std::set<Spot> free;              // where something may grow
};

}  // namespace levels
