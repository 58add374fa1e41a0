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

constexpr char slab = '%';  // in a plan: it carries a car once, and falls

/// One block of road.
struct Cell {
    Spot at;
    double y = 0;           // height where a car enters
    int into = 0, out = 0;  // headings on entering and on leaving
    char letter = '=';      // as the plan has it
    double rise = 0;        // of the whole block
    bool isAir = false;     // nothing to stand on
    bool isSpare = false;   // of the lane behind a sign with a second chance

    bool IsHalf() const { return letter == '-'; }
    bool IsHole() const { return isAir && letter != slab; }
    bool IsLevel() const { return !isAir && !rise && !IsHalf(); }
    double Low() const { return y + std::min(rise, 0.); }
    double TopAt(double x, double z) const;
    /// Height of the surface where it meets a side; none along a slope.
    std::optional<double> Edge(int side) const;
};

struct TurnSign {
    std::string thing;  // left or right
    const Cell* cell;
    int heading;  // that the car takes
};

/// The way that the plan's letters describe, laid on the grid.
class Road {
public:
    Road(const Plan& plan, Problems& problems);

    using Way = std::vector<Cell*>;
    std::vector<Way> ways;  // the main one, then branches
    std::vector<TurnSign> signs;
    std::map<char, const Cell*> marks;

    /// Blocks that one can stand on, at any height.
    const std::vector<const Cell*>& On(Spot spot) const;
    bool Has(Spot spot) const { return !On(spot).empty(); }
    /// The block for which a "put" line is meant; none when the line is wrong.
    std::optional<Spot> SpotOf(const Wish& put) const;
    /// The highest surface at or below a height.
    std::optional<double> FloorBelow(double x, double z, double height) const;

private:
    struct Bend {  // where a spare lane began
        std::size_t index;
        int heading;
    };
    std::optional<Cell> Begin(const Strip& strip);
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
    std::deque<Cell> cells;
    std::map<Spot, std::vector<const Cell*>> solid;
};

}  // namespace levels
