#pragma once
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>
#include "levels/Grid.h"

class Problems;

namespace levels {

struct Column;
struct Plan;
struct Strip;
struct Wish;

constexpr char slab = '%';  // letter of a slab that carries a car once and then falls

/// One block of road.
struct Cell {
    Spot at;
    double y = 0;           // height in blocks where a car enters
    int into = 0, out = 0;  // headings on entering and on leaving
    char letter = '=';      // from the plan
    double rise = 0;        // height gained from one end to the other
    bool isAir = false;     // nothing to stand on
    bool isSpare = false;   // not in the plan: the lane behind a sign with a second chance, or a race's starting grid

    bool IsHalf() const { return letter == '-'; }
    bool IsHole() const { return isAir && letter != slab; }
    bool IsLevel() const { return !isAir && !rise && !IsHalf(); }
    double Low() const { return y + std::min(rise, 0.); }
    /// Height of the surface at a point.
    double TopAt(double x, double z) const;
    /// Height of the surface at one of its sides; none for the sloping sides of a ramp.
    std::optional<double> Edge(int side) const;
};

struct TurnSign {
    std::string thing;  // "left", "right", "back", or "ahead", which turns cars into its heading wherever they come from
    const Cell* cell;
    int heading;  // of the car after the turn
};

/// The road of a plan, laid out block by block on the grid.
class Road {
public:
    Road(const Plan& plan, Problems& problems);

    using Way = std::vector<Cell*>;
    std::vector<Way> ways;  // the main one, then branches
    std::vector<TurnSign> signs;
    std::map<char, const Cell*> marks;

    /// Returns the solid blocks of road at a position, at any height.
    const std::vector<const Cell*>& On(Spot spot) const;
    bool Has(Spot spot) const { return !On(spot).empty(); }
    /// Returns the position that a "put" line names; none if the line is wrong.
    std::optional<Spot> SpotOf(const Wish& put) const;
    /// Returns the highest road surface at or below a height; none if there is none.
    std::optional<double> FloorBelow(double x, double z, double height) const;

private:
    struct Bend {  // a sign with a second chance, at which an extra lane begins
        std::size_t index;
        int heading;
    };
    std::optional<Cell> Begin(const Strip& strip);
    std::optional<Cell> BeginDeadEnd(const Cell& bend, int line);
    Cell Furnished(Cell cell, const Column& column);
    void Lay(Way& way, Cell& next, const Column& column, std::optional<Bend>& wide);
    bool Join(const Cell& end);
    void AddLane(Way& way, Bend first, const Cell& last, int line);
    void AddStartRows();
    Cell& Add(Way& way, Cell cell);
    const Cell* InTheWay(const Cell& cell) const;
    void Fail(int line, const std::string& what);

    const Plan& plan;
    Problems& problems;
    std::deque<Cell> cells;  // all of them; a deque, because others keep pointers to them
    std::map<Spot, std::vector<const Cell*>> solid;
};

}  // namespace levels
