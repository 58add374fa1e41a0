/*
 * Turns the coin and hazard letters of a plan into pickups and hazards with positions in blocks.
 * The constructor pairs each way of the road with the strip of the same index and hands its blocks
 * to Place() one by one, which calls AddBow() for arcs of coins. The arcs follow the jump speed
 * and gravity in CarSetting. Unknown letters are reported and the rest is still read. Hazards
 * point at cells of the road, so the road has to outlive them.
 */
#include "levels/Furniture.h"
#include <algorithm>
#include <cmath>
#include <numbers>
#include "levels/Plan.h"
#include "modes/motion/CarSetting.h"
#include "shared/Problems.h"

namespace levels {

using pimlo::CarSetting;

namespace {

const std::map<char, std::string> pickupLetters{{'$', "bigcoin"},  {'*', "fruit"},  {'h', "heart"}, {'F', "fever"}, {'M', "magnet"},
                                                {'2', "double"},   {'s', "shield"}, {'G', "giant"}, {'?', "box"},   {'&', "bigfruit"},
                                                {'H', "bigheart"}, {'J', "gem"},    {'K', "key"},   {'T', "ticket"}};
// Kept apart from the pickups because a letter can stand in both rows: 's' is a shield there and
// sand here.
const std::map<char, std::string> hazardLetters{
    {'c', "cone"},      {'x', "thorns"},    {'w', "wolf"},       {'r', "roller"},    {'q', "roller"}, {'b', "crate"},
    {'k', "barrier"},   {'t', "tornado"},   {'p', "bumper"},     {'j', "pad"},       {'u', "geyser"}, {'m', "magma"},
    {'s', "sand"},      {'~', "puddle"},    {'i', "ice"},        {'n', "snowdrift"}, {'}', "belt"},   {'{', "against"},
    {'f', "blower"},    {'d', "press"},     {'D', "cubepress"},  {'e', "liftbar"},   {'l', "lowbar"}, {'o', "highbar"},
    {'L', "lowspikes"}, {'H', "midspikes"}, {'O', "highspikes"}, {'g', "mat"},       {'v', "wing"},   {'W', "stranger"}};

constexpr double gravity = 9.8 * CarSetting::USUAL_GRAVITY;  // blocks per second squared
constexpr double jumpUp = CarSetting::USUAL_JUMP;            // blocks per second
constexpr double topTime = jumpUp / gravity;

// A second tap at the top of the first jump doubles the peak to jumpUp * topTime. The car rises
// for topTime twice and falls for sqrt(2) * topTime: about 3.41 * topTime in all, against 2 *
// topTime for a single jump.
double JumpTime(bool twice) { return 2 * topTime + (twice ? std::sqrt(2 * jumpUp * topTime / gravity) : 0); }

}  // namespace

double JumpHeight(double time, double second) {
    auto height = [](double t) { return jumpUp * t - gravity * t * t / 2; };
    // The second tap starts a full new jump from the height reached, whatever the speed was.
    return time > second ? height(second) + height(time - second) : height(time);
}

std::optional<double> FlightHeight(const Road::Way& way, double along) {
    const auto at = way.begin() + std::ptrdiff_t(along);
    const auto is = [](char letter) { return [letter](const Cell* cell) { return cell->letter == letter; }; };
    const auto from = std::find_if(std::make_reverse_iterator(at + 1), way.rend(), [](const Cell* cell) { return !cell->IsHole(); });
    const auto to = std::find_if(at + 1, way.end(), is('t'));
    if (from == way.rend() || !is('T')(*from) || to == way.end()) return {};
    // The share is 0 at the 'T' and 1 at the 't', and each half is a quarter sine from its own end
    // to the common top. With T at block 3 and height 0, and t at block 7 and height 1, the top is
    // 3 and block 4 gives 3 * sin(45 degrees) = 2.12.
    const double start = double(way.rend() - from) - 1, share = (along - start) / (double(to - way.begin()) - start);
    const double foot = share < 0.5 ? (*from)->y : (*to)->y, top = std::max((*from)->y, (*to)->y) + 2;
    return foot + (top - foot) * std::sin(std::min(share, 1 - share) * std::numbers::pi);
}

struct Furniture::Stretch {
    std::size_t number;
    Road::Way way;
    const std::vector<Column>& columns;

    bool IsDanger(std::size_t i) const { return way[i]->IsHole() || way[i]->IsHalf() || hazardLetters.contains(columns[i][thing]); }
};

Furniture::Furniture(const Plan& plan, const Road& road, Problems& problems) : plan(plan), problems(problems) {
    for (std::size_t i = 0; i < road.ways.size(); i++) {
        Stretch stretch{i, {}, plan.strips[i].columns};
        for (Cell* cell : road.ways[i]) {
            // Columns are counted without spare cells; skipping these keeps way[i] and columns[i]
            // on the same block.
            if (!cell->isSpare) stretch.way.push_back(cell);
        }
        for (std::size_t block = 0; block < stretch.way.size(); block++) Place(stretch, block);
    }
}

/// Adds a pickup `along` blocks past the middle of a cell (negative: before it), at the height `up`.
void Furniture::Add(const Stretch& stretch, std::size_t index, const std::string& thing, double along, double up) {
    const Cell& cell = *stretch.way[index];
    // In a bend, things before the middle lie on the arm that comes in, the others on the arm that
    // goes out.
    const Spot step = steps[along < 0 ? cell.into : cell.out];
    pickups.push_back({thing, cell.at.x + step.x * along, up, cell.at.z + step.z * along, stretch.number, double(index) + along,
                       stretch.columns[index].Line(coin)});
}

void Furniture::Place(const Stretch& stretch, std::size_t index) {
    const Cell& cell = *stretch.way[index];
    const Column& column = stretch.columns[index];
    auto add = [&](const std::string& thing, double along) {
        // Off a flight, cell.y is the height where the block starts: with y = 1 and rise = 1, a
        // coin in the middle floats at 1.9 and one at the end at 2.4.
        const std::optional<double> flight = cell.isAir ? FlightHeight(stretch.way, double(index) + along) : std::nullopt;
        Add(stretch, index, thing, along, flight.value_or(cell.y + cell.rise * (along + 0.5)) + floating);
    };
    const char pick = column[coin], hazard = column[thing];
    if (pick == 'o' || pick == ':') add("coin", 0);
    if (pick == '.' || pick == ':') add("coin", 0.5);
    if (pick == 'a' || pick == 'A') AddBow(stretch, index, pick == 'A');
    if (auto found = pickupLetters.find(pick); found != pickupLetters.end()) {
        add(found->second, 0);
    } else if (std::string_view(" o:.aA").find(pick) == std::string_view::npos) {
        problems.Add(plan.file, column.Line(coin), "'{}' is not a pickup", pick);
    }
    if (hazard == ' ') return;
    auto found = hazardLetters.find(hazard);
    if (found == hazardLetters.end()) return problems.Add(plan.file, column.Line(thing), "'{}' is not a hazard", hazard);
    hazards.push_back({found->second, &cell, cell.y + cell.rise / 2, hazard != 'r'});
    auto isLevel = [&](std::size_t i) { return i < stretch.way.size() && stretch.way[i]->IsLevel(); };
    // The block itself has to be level too, and the first and last blocks of a way fail because
    // they lack a neighbour. The hazard stays in the list either way.
    if ((hazard == 'w' || hazard == 'W') && !(index && isLevel(index - 1) && isLevel(index) && isLevel(index + 1))) {
        problems.Add(plan.file, column.Line(thing), "a hazard that walks needs a level block before and after it");
    }
}

/// Adds an arc of coins that shows the best jump over the gap or the hazards at this block.
void Furniture::AddBow(const Stretch& stretch, std::size_t index, bool twice) {
    std::size_t first = index, last = index;
    while (first > 0 && stretch.IsDanger(first) && stretch.IsDanger(first - 1)) first--;
    while (last + 1 < stretch.way.size() && stretch.IsDanger(last) && stretch.IsDanger(last + 1)) last++;
    const Cell& begin = *stretch.way[first];
    // Counted from this block: a run from 4 to 6 that is marked at 4 has its middle at 1.
    const double middle = double(first + last) / 2 + (begin.IsHalf() ? 0.25 : 0) - double(index);
    // A jump over a hole starts from the block before it, so that block's height counts.
    const double base = begin.IsHole() && first > 0 ? stretch.way[first - 1]->y : begin.y;
    const int count = twice ? 5 : 3;
    for (int i = 0; i < count; i++) {
        // Three coins lie at 7, 50 and 93 percent of the jump's time, which keeps the outer ones
        // off take-off and landing.
        double time = JumpTime(twice) * (0.07 + 0.86 * i / (count - 1));
        double along = middle + jumpOn * (time - JumpTime(twice) / 2);
        Add(stretch, index, "coin", along, base + JumpHeight(time, twice ? topTime : time) + floating);
    }
}

}  // namespace levels
