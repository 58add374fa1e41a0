#include "levels/Road.h"
#include <algorithm>
#include <string_view>
#include "levels/Plan.h"
#include "shared/Problems.h"

namespace levels {

namespace {

constexpr std::string_view level = "=SECPNTtj";  // road with something on it, or nothing

int TurnOf(char letter) { return letter == '>' || letter == 'R' ? 1 : letter == '<' || letter == 'L' ? -1 : 0; }

double RiseOf(char letter) { return letter == '/' ? 0.5 : letter == '\\' ? -0.5 : letter == '^' ? 1 : letter == 'v' ? -1 : 0; }

/// How the height changes over a gap or on a flight; none: not in the air.
std::optional<int> FallOf(char letter) {
    switch (letter) {
        case '_':
        case '~':
            return 0;
        case '+':
            return 1;
        case ',':
            return -1;
        default:
            return {};
    }
}

bool IsRoad(char letter) {
    return level.find(letter) != level.npos || TurnOf(letter) || RiseOf(letter) != 0 || FallOf(letter) || letter == '-';
}

}  // namespace

double Cell::TopAt(double x, double z) const {
    double along = (x - at.x) * steps[into].x + (z - at.z) * steps[into].z;
    return y + rise * (along + 0.5);
}

std::optional<double> Cell::Edge(int side) const {
    if (!rise) return y;
    int along = sides[side].x * steps[into].x + sides[side].z * steps[into].z;
    if (!along) return {};
    return y + rise * (along + 1) / 2;
}

Road::Road(const Plan& plan, Problems& problems) : plan(plan), problems(problems) {
    for (const Strip& strip : plan.strips) {
        Way way;
        Cell next{.into = north};
        if (strip.from) {
            auto found = marks.find(strip.from);
            if (found == marks.end()) {
                Fail(strip.line, fmt::format("there is no mark '{}' to branch from", strip.from));
                ways.emplace_back();
                continue;
            }
            const Cell& from = *found->second;
            next.into = Turned(from.out, strip.turn);
            next.at = from.at + steps[next.into];
            next.y = from.y;
            signs.push_back({strip.turn > 0 ? "right" : "left", &from, next.into});
        }
        std::optional<Bend> wide;
        for (const Column& column : strip.columns) {
            const char letter = column[road];
            const int line = column.Line(road);
            if (!IsRoad(letter)) Fail(line, fmt::format("'{}' is no road", letter));
            const int turn = TurnOf(letter);
            next.letter = letter;
            next.out = Turned(next.into, turn);
            next.rise = RiseOf(letter);
            next.isAir = FallOf(letter).has_value();
            if (letter == 'j') {
                if (&column != &strip.columns.back() || !Join(strip, next)) Fail(line, "the branch does not meet the road where it ends");
                break;
            }
            if (!next.isAir && InTheWay(next)) {
                Fail(line, fmt::format("the road runs into itself at '{}' ({}, {}, height {})", letter, next.at.x, next.at.z, next.y));
            }
            Cell& cell = Add(way, next);
            if (turn) {
                signs.push_back({turn > 0 ? "right" : "left", &cell, cell.out});
                std::size_t here = way.size() - 1;
                if (wide) AddLane(way, *wide, cell, signs.back(), line);
                wide = letter == 'R' || letter == 'L' ? std::optional(Bend{here, cell.into}) : std::nullopt;
            }
            if (column[mark] != ' ') marks[column[mark]] = &cell;
            next.y += cell.rise + FallOf(letter).value_or(0);
            next.into = cell.out;
            next.at = next.at + steps[cell.out];
        }
        ways.push_back(std::move(way));
    }
}

/// A branch ends on a road that is there already, and a sign turns the car into it.
bool Road::Join(const Strip& strip, const Cell& end) {
    const Cell* other = InTheWay(end);
    if (!strip.from || !other) return false;
    bool right = Turned(end.into, 1) == other->out;
    Cell& under = cells.emplace_back(end);  // the sign's own: the road there has another heading
    under.isAir = true;
    signs.push_back({right ? "right" : "left", &under, other->out});
    return true;
}

/// Who misses a sign with a second chance drives on to the next block, finds the same sign again, and a lane beside the road
/// that joins it at the next turn.
void Road::AddLane(Way& way, Bend first, const Cell& last, TurnSign sign, int line) {  // a copy: the list of signs grows
    Way run;
    std::copy_if(way.begin() + std::ptrdiff_t(first.index), way.end(), std::back_inserter(run), [](Cell* cell) { return !cell->isSpare; });
    if (!std::ranges::all_of(run, &Cell::IsLevel)) return Fail(line, "a second chance needs level road up to the next turn");
    for (const Cell* cell : run) {
        Cell spare{cell->at + steps[first.heading], cell->y, cell->into, cell->out};
        spare.isSpare = true;
        const bool isLast = cell == &last;
        const bool isRoad = isLast && last.out == first.heading;  // the road itself goes on there
        if (isRoad) spare.isAir = true;
        Cell& added = isRoad ? cells.emplace_back(spare) : Add(way, spare);
        if (cell == run[0]) signs.push_back({TurnOf(cell->letter) > 0 ? "right" : "left", &added, cell->out});
        if (isLast) signs.push_back({sign.thing, &added, sign.heading});
    }
}

Cell& Road::Add(Way& way, Cell cell) {
    cells.push_back(cell);
    way.push_back(&cells.back());
    if (!cell.isAir) solid[cell.at].push_back(&cells.back());
    return cells.back();
}

const Cell* Road::InTheWay(const Cell& cell) const {
    for (const Cell* other : On(cell.at)) {
        if (std::abs(other->y - cell.y) < 1.6) return other;
    }
    return nullptr;
}

const std::vector<const Cell*>& Road::On(Spot spot) const {
    static const std::vector<const Cell*> none;
    auto found = solid.find(spot);
    return found == solid.end() ? none : found->second;
}

std::optional<double> Road::FloorBelow(double x, double z, double height) const {
    std::optional<double> best;
    for (const Cell* cell : On({int(std::lrint(x)), int(std::lrint(z))})) {
        double top = cell->TopAt(x, z);
        bool isBeyond = (x - cell->at.x) * steps[cell->into].x + (z - cell->at.z) * steps[cell->into].z > 0;
        if (top <= height && !(cell->IsHalf() && isBeyond) && (!best || top > *best)) best = top;
    }
    return best;
}

void Road::Fail(int line, const std::string& what) { problems.Add(plan.file, line, "{}", what); }

}  // namespace levels
