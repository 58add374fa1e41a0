/*
 * Turns a chapter drawn as text into the records of a track map. The constructor reads the rows
 * into cells and then raises the ramps, which need the heights of their neighbours. Write() adds
 * ground, road and things cell by cell, then follows the road from end to end to place stages and
 * waypoints. Records other than the header pass through Put(), which numbers them by their place
 * in the list. Mistakes go to the Problems object and the work goes on, so that one run can report
 * several.
 */
#include "levels/ChapterMap.h"
#include <fmt/format.h>
#include <algorithm>
#include <filesystem>
#include "core/constants/Constants.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "levels/Legend.h"
#include "levels/Words.h"
#include "shared/Problems.h"

namespace levels {

namespace {

constexpr double slab = 0.45;  // height of the road above its land, in blocks
constexpr double foot = -1;    // height of the lowest land blocks, roughly
constexpr int nearest = -2;    // z of the row nearest to the viewer
constexpr int stagesAChapter = 10;
using STAGE_OBJ = pimlo::Constants::STAGE_OBJ;

/// Code for the faces of a block that are drawn: the top, and the given sides (a bit for each).
std::string FaceKey(int sides) {
    // Sides 0 to 3 are worth 16, 8, 4 and 2. No open side leaves 1 and the key '1'; four open
    // sides make 31 and 'v', the last of the 32 digits.
    int faces = 1;  // top face
    for (int side = 0; side < 4; side++) faces |= (sides >> side & 1) ? 16 >> side : 0;
    return std::string(1, "0123456789abcdefghijklmnopqrstuv"[faces]);
}

}  // namespace

// The slab of a road fills the gap up to y: a road at height 1 has its land at 0.55.
double ChapterMap::Cell::Ground() const { return road == '.' ? y : y - slab; }

ChapterMap::ChapterMap(const std::string& file, const std::string& text, const Legend& legend, Problems& problems)
    : file(file), legend(legend), problems(problems) {
    const std::string name = std::filesystem::path(file).stem();
    // The name map-3.txt gives 3. Without a dash the whole name is parsed, as npos + 1 is 0, and a
    // name that yields no number becomes 0 and a problem.
    id = int(engine::ParseInt(name.substr(name.find('-') + 1)).value_or(0));
    if (id < 1) problems.Add(file, 0, "name the file after its chapter, such as map-1.txt");
    Read(text);
    RaiseRamps();
}

void ChapterMap::Read(const std::string& text) {
    std::vector<std::vector<std::string>> rows;
    int line = 0;
    for (std::string_view row : engine::Split(text, "\n")) {
        line++;
        std::vector<std::string> words = row.starts_with('#') ? std::vector<std::string>() : Words(row);
        if (words.empty()) continue;
        if (words[0] == "rewards") {
            rewards.assign(words.begin() + 1, words.end());
        } else if (words[0] == "world" && words.size() == 2) {
            world = words[1];
        } else if (words.size() != 3 || words[0].size() != words[1].size() || words[0].size() != words[2].size()) {
            problems.Add(file, line, "a row needs three columns of the same width: heights, road, things");
        } else {
            rows.push_back(std::move(words));
        }
    }
    // Rows are collected first because z depends on their number: the last one is at -2, and the
    // first of five is at 2.
    for (std::size_t i = 0; i < rows.size(); i++) ReadRow(rows[i], nearest + int(rows.size() - 1 - i));
}

void ChapterMap::ReadRow(const std::vector<std::string>& words, int z) {
    // Puts the middle column at x 0: five columns run from -2 to 2, four from -2 to 1.
    const int middle = int(words[0].size()) / 2;
    for (int i = 0; i < int(words[0].size()); i++) {
        const char height = words[0][std::size_t(i)];
        Cell& cell = cells[{i - middle, z}];
        cell.road = words[1][std::size_t(i)];
        cell.thing = words[2][std::size_t(i)];
        // A digit counts half blocks, so 3 is 1.5. The -1 marks a ramp until RaiseRamps() gives it
        // its real height.
        cell.y = height == '^' ? -1 : (height - '0') / 2.;
        if (height != '^' && (height < '0' || height > '9'))
            problems.Add(file, 0, "'{}' is not a height: use 0 to 9, or ^ for a ramp", height);
    }
}

void ChapterMap::RaiseRamps() {
    for (auto& [spot, cell] : cells) {
        if (cell.y >= 0) continue;
        auto before = cells.find(spot + Spot{0, -1}), behind = cells.find(spot + Spot{0, 1});
        if (before == cells.end() || behind == cells.end()) {
            problems.Add(file, 0, "a ramp needs a block before and behind it");
            cell.y = 0;
            continue;
        }
        // A ramp starts at the height of the block nearer to the viewer and climbs away from them:
        // 1 before it and 1.5 behind it make a rise of 0.5.
        cell.y = before->second.y;
        cell.rise = behind->second.y - cell.y;
        if (cell.rise != 0.5 && cell.rise != 1) problems.Add(file, 0, "a ramp climbs half a block or a whole one, not {}", cell.rise);
    }
}

/// Returns whether the road leads from a block to its neighbour: at the same height, or lengthwise over a ramp.
bool ChapterMap::AreJoined(Spot from, Spot to) const {
    auto one = cells.find(from), other = cells.find(to);
    if (one == cells.end() || other == cells.end() || one->second.road == '.' || other->second.road == '.') return false;
    if (one->second.rise == 0 && other->second.rise == 0) return one->second.y == other->second.y;
    // Heights are not compared at a ramp. It joins the blocks before and behind it, but not those
    // beside it.
    return from.x == to.x;
}

/// Returns a bit for each side that no neighbour covers at this height.
int ChapterMap::OpenSides(Spot spot, double y) const {
    int open = 0;
    for (int side = 0; side < 4; side++) {
        auto other = cells.find(spot + sides[std::size_t(side)]);
        // The 0.02 keeps rounding errors from opening a side between equal heights. Land at 1 is
        // open towards a road at 1, whose own land ends at 0.55.
        if (other == cells.end() || other->second.Ground() < y - 0.02) open |= 1 << side;
    }
    return open;
}

/// Returns the blocks of the road in order, from the end before stage 1 to the end behind the last stage.
std::vector<Spot> ChapterMap::Way() const {
    std::vector<Spot> way;
    for (const auto& [spot, cell] : cells) {
        const auto neighbours = std::ranges::count_if(sides, [&, at = spot](Spot side) { return AreJoined(at, at + side); });
        // A block with one joined neighbour is an end of the road. The walk starts from each end,
        // and one that meets stage 1 before stage 2 is kept. A road that is only a ring has no
        // end, so the way stays empty and AddWay() reports 0 stages.
        if (neighbours != 1) continue;
        std::vector<Spot> from{spot};
        for (bool goesOn = true; goesOn;) {
            goesOn = false;
            for (Spot side : sides) {
                const Spot next = from.back() + side;
                // Once a step is taken, goesOn skips the other sides, as from.back() is another
                // block by then.
                if (goesOn || !AreJoined(from.back(), next) || std::ranges::find(from, next) != from.end()) continue;
                from.push_back(next);
                goesOn = true;
            }
        }
        auto placeOf = [&](char stage) { return std::ranges::find(from, stage, [&](Spot at) { return cells.at(at).road; }); };
        if (placeOf('1') < placeOf('2')) way = from;
    }
    return way;
}

std::string ChapterMap::Write() {
    // The header takes index 0, so the records that Put() numbers start at 1.
    records = {fmt::format("0|Chapter {}|0|1|||-1", id)};
    for (const auto& [spot, cell] : cells) {
        AddGround(spot, cell);
        if (cell.road != '.') AddRoad(spot, cell);
        if (cell.thing == '.') continue;
        auto thing = legend.onMaps.find(cell.thing);
        if (thing == legend.onMaps.end()) {
            problems.Add(file, 0, "legend.txt has no '{}' under [Maps]", cell.thing);
        } else {
            Put(STAGE_OBJ::DECO, thing->second, spot, cell.y, "0");
        }
    }
    AddWay();
    if (!world.empty()) Put(STAGE_OBJ::DECO, "P_SM_Colours_" + world, {0, 0}, 0, "0");
    return fmt::format("{}", fmt::join(records, "@\n"));
}

/// Adds a record. Each chapter has its own set of blocks: the "01" at the end of a template's name becomes the chapter's number.
void ChapterMap::Put(char kind, const std::string& thing, Spot at, double y, const std::string& more) {
    std::string name = legend.TemplateOf(thing);
    // Only names that the legend translated change: in chapter 3 an ending of 01 becomes 03.
    if (name != thing && name.ends_with("01")) name.replace(name.size() - 2, 2, fmt::format("{:02}", id));
    records.push_back(fmt::format("{}:{}|{}|{},{:g},{}|{}", kind, records.size(), name, at.x, y, at.z, more));
}

void ChapterMap::AddGround(Spot spot, const Cell& cell) {
    double y = cell.Ground();
    Put(STAGE_OBJ::MAP, "land", spot, y, "0|0|" + FaceKey(OpenSides(spot, y)));
    // Below land at 1, soil goes to 0 and -1, and the loop leaves y at -2 for the root. Soil that
    // is covered on all four sides is left out.
    for (y--; y > foot - 0.5; y--) {
        if (const int open = OpenSides(spot, y)) Put(STAGE_OBJ::MAP, "soil", spot, y, "0|0|" + FaceKey(open));
    }
    const bool isShore = std::ranges::any_of(sides, [&, at = spot](Spot side) { return !cells.contains(at + side); });
    if (isShore) Put(STAGE_OBJ::MAP, "root", spot, y, "0|0|v");
}

void ChapterMap::AddRoad(Spot spot, const Cell& cell) {
    if (cell.rise > 0) return Put(STAGE_OBJ::SLOPE, cell.rise < 1 ? "slope2" : "slope4", spot, cell.y, std::to_string(north));
    int open = 0;
    // A side face is drawn wherever the road does not lead on, even next to a road at another
    // height.
    for (int side = 0; side < 4; side++) open |= !AreJoined(spot, spot + sides[std::size_t(side)]) << side;
    Put(STAGE_OBJ::ROAD, "road", spot, cell.y, "0|0|" + FaceKey(open));
}

/// Adds the stages, and a waypoint for each road block between them, so that cars in the lobby stay on the road.
void ChapterMap::AddWay() {
    int order = 0, stages = 0;
    for (Spot spot : Way()) {
        const Cell& cell = cells.at(spot);
        const bool isStage = cell.road >= '0' && cell.road <= '9';
        const int number = cell.road == '0' ? stagesAChapter : cell.road - '0';
        // Only stage blocks raise the count, because && skips ++stages for the others.
        if (isStage && number != ++stages) problems.Add(file, 0, "the road reaches stage {} before stage {}", number, stages);
        const bool hasReward = isStage && std::ranges::find(rewards, std::to_string(number)) != rewards.end();
        // Stage 3 of chapter 2 becomes (2 - 1) * 10 + 3 = 13, and a plain road block gets 0. The
        // order counts both kinds from 1. On a ramp the point lies at half of the rise.
        Put(STAGE_OBJ::MAP_LOC, "place", spot, cell.y + cell.rise / 2,
            fmt::format("0|{},{},{}", int(hasReward), isStage ? (id - 1) * stagesAChapter + number : 0, ++order));
    }
    if (stages != stagesAChapter) problems.Add(file, 0, "the road passes {} stages, not {}", stages, stagesAChapter);
}

}  // namespace levels
