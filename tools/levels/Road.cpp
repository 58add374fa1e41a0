#include "levels/Road.h"
#include <algorithm>
#include <string_view>
#include "engine/text/Numbers.h"
#include "levels/Plan.h"
#include "shared/Problems.h"

namespace levels {

namespace {

constexpr std::string_view level = "=SECPNTtjU";  // letters of level road

int TurnOf(char letter) { return letter == '>' || letter == 'R' ? 1 : letter == '<' || letter == 'L' ? -1 : 0; }

std::string NameOf(int turn) { return turn > 0 ? "right" : "left"; }

double RiseOf(char letter) { return letter == '/' ? 0.5 : letter == '\\' ? -0.5 : letter == '^' ? 1 : letter == 'v' ? -1 : 0; }

/// Change of height at a letter for a gap or a flight; none for road that a car can stand on.
std::optional<int> FallOf(char letter) {
    switch (letter) {
        case '_':
        case '~':
        case slab:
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
        ways.emplace_back();
        std::optional<Cell> next = Begin(strip);
        if (!next) continue;
        std::optional<Bend> wide;
        for (const Column& column : strip.columns) {
            *next = Furnished(*next, column);
            if (next->letter != 'j') {
                Lay(ways.back(), *next, column, wide);
            } else if (&column != &strip.columns.back() || !Join(*next)) {
                Fail(column.Line(road), "'j' has to be the last block of a way, on top of existing road");
            }
        }
    }
    if (plan.IsRace()) AddStartRows();
}

/// Adds the starting grid of a race: two blocks behind the start gate.
void Road::AddStartRows() {
    for (int behind = 1; behind <= 2; behind++) {
        const Cell row{.at = steps[Turned(north, 2)] * behind, .into = north, .out = north, .isSpare = true};
        if (!InTheWay(row)) Add(ways[0], row);
    }
}

/// Returns the first cell of a way; none if the mark from which it branches is missing.
std::optional<Cell> Road::Begin(const Strip& strip) {
    if (!strip.from) return Cell{.into = north};
    auto found = marks.find(strip.from);
    if (found == marks.end()) {
        Fail(strip.line, fmt::format("there is no mark '{}' at which to branch off", strip.from));
        return {};
    }
    const Cell& from = *found->second;
    if (!strip.turn) return BeginDeadEnd(from, strip.line);
    const int heading = Turned(from.out, strip.turn);
    signs.push_back({NameOf(strip.turn), &from, heading});
    return Cell{from.at + steps[heading], from.y, heading};
}

/// Returns the cell straight on behind a bend. Cars come back from there, so the bend gets a sign that leads into the road from both sides.
std::optional<Cell> Road::BeginDeadEnd(const Cell& bend, int line) {
    const auto sign = std::ranges::find(signs, &bend, &TurnSign::cell);
    if (sign == signs.end()) {
        Fail(line, "a way straight on begins at a bend");
        return {};
    }
    sign->thing = "ahead";
    return Cell{bend.at + steps[bend.into], bend.y, bend.into};
}

/// Adds `next` to the way and moves it on by a block. `wide` is the last sign with a second chance that still needs its lane.
void Road::Lay(Way& way, Cell& next, const Column& column, std::optional<Bend>& wide) {
    const int line = column.Line(road);
    if (!next.isAir && InTheWay(next)) {
        Fail(line, fmt::format("the road runs into itself at '{}' ({}, {}, height {})", next.letter, next.at.x, next.at.z, next.y));
    }
    const Cell& cell = Add(way, next);
    if (cell.into != cell.out) {
        signs.push_back({NameOf(TurnOf(cell.letter)), &cell, cell.out});
        const Bend here{way.size() - 1, cell.into};
        if (wide) AddLane(way, *wide, cell, line);
        wide = cell.letter == 'R' || cell.letter == 'L' ? std::optional(here) : std::nullopt;
    }
    if (cell.letter == 'U') signs.push_back({"back", &cell, Turned(cell.into, 2)});
    if (column[mark] != ' ') marks[column[mark]] = &cell;
    next.y += cell.rise + FallOf(cell.letter).value_or(0);
    next.into = cell.out;
    next.at = next.at + steps[cell.out];
}

/// Returns the cell with the turn, the rise and the ground that its letter stands for.
Cell Road::Furnished(Cell cell, const Column& column) {
    cell.letter = column[road];
    if (!IsRoad(cell.letter)) Fail(column.Line(road), fmt::format("'{}' is not a kind of road", cell.letter));
    cell.out = Turned(cell.into, TurnOf(cell.letter));
    cell.rise = RiseOf(cell.letter);
    cell.isAir = FallOf(cell.letter).has_value();
    return cell;
}

/// Ends a branch or a circuit on existing road, with a sign that turns the car into it. Returns false if there is no road.
bool Road::Join(const Cell& end) {
    const Cell* other = InTheWay(end);
    if (!other) return false;
    Cell& under = cells.emplace_back(end);  // the sign needs a cell of its own, since the road there has another heading
    under.isAir = true;
    signs.push_back({NameOf(Turned(end.into, 1) == other->out ? 1 : -1), &under, other->out});
    return true;
}

/// Adds the lane for cars that miss a sign with a second chance. One block further on they meet the same sign again; it leads into a lane
/// parallel to the road, which joins the road at the next turn.
void Road::AddLane(Way& way, Bend first, const Cell& last, int line) {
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
        if (cell == run[0]) signs.push_back({NameOf(TurnOf(cell->letter)), &added, cell->out});
        if (isLast) signs.push_back({NameOf(TurnOf(last.letter)), &added, last.out});
    }
}

Cell& Road::Add(Way& way, Cell cell) {
    cells.push_back(cell);
    way.push_back(&cells.back());
    if (!cell.isAir) solid[cell.at].push_back(&cells.back());
    return cells.back();
}

/// Returns road at this position that leaves too little height for the cell; null if there is none.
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

std::optional<Spot> Road::SpotOf(const Wish& put) const {
    const auto from = put.words.size() > 6 ? marks.find(put.words[3][0]) : marks.end();
    if (from == marks.end()) return {};
    const Cell& cell = *from->second;
    const auto blocks = [&](std::size_t word) { return int(std::lrint(engine::ParseDouble(put.words[word]).value_or(0))); };
    return cell.at + steps[Turned(cell.out, 1)] * blocks(4) + steps[cell.out] * blocks(6);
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
