#include "levels/Land.h"
#include <algorithm>
#include <numbers>
#include "engine/text/Numbers.h"
#include "levels/Legend.h"
#include "levels/Plan.h"
#include "shared/Problems.h"

namespace levels {

namespace {

// Viewing direction of the game's camera: 40 degrees east of north, and 38 degrees down.
const double lookEast = std::sin(40 * std::numbers::pi / 180), lookNorth = std::cos(40 * std::numbers::pi / 180);
const double lookUp = std::tan(38 * std::numbers::pi / 180);
constexpr double noCeiling = 99;
constexpr double tableTop = -0.19;  // height of a table's top, from the surface of the road

Spot Nearest(double x, double z) { return {int(std::lrint(x)), int(std::lrint(z))}; }
int Floor(double height) { return int(std::floor(height)); }

/// Calls `each` for every position of a square around its middle.
template <class F>
void EachAround(Spot middle, int wide, F each) {
    for (int x = -wide; x <= wide; x++) {
        for (int z = -wide; z <= wide; z++) each(middle + Spot{x, z});
    }
}

}  // namespace

Land::Land(const Plan& plan, const Legend& legend, const Road& road, const Furniture& furniture, Problems& problems)
    : plan(plan), legend(legend), road(road), furniture(furniture), problems(problems), chance(std::uint32_t(plan.id)) {
    FindCeilings();
    plan.table.empty() ? AddLand() : AddTable();
}

void Land::AddLand() {
    Spread();
    AddHome();
    Shape();
    LevelTracks();
    ClearForPuts();
    for (const Wish& wish : plan.places) Place(wish);
    AddHomeScenes();
    AddScenes();
    Grow();
    AddWavers();
    AddCrowd();
    AddLamps();
    AddFences();
    AddClouds();
    AddBalloons();
}

/// Limits the height of everything between the camera and the road, and between the camera and the tracks of rollers.
void Land::FindCeilings() {
    for (const Road::Way& way : road.ways) {
        for (const Cell* cell : way) {
            CheckSight(*cell);
            KeepInSight(cell->at, cell->Low());
        }
    }
    EachTrack([this](Spot spot, double height) { KeepInSight(spot, height); });
}

/// Limits the height of everything between the camera and this place.
void Land::KeepInSight(Spot at, double low) {
    for (int step = 2; step < 15; step++) {
        for (double aside : {-0.45, 0., 0.45}) {
            double d = step * 0.5;
            Spot spot = Nearest(at.x - lookEast * d + lookNorth * aside, at.z - lookNorth * d - lookEast * aside);
            double height = low + std::max(0., d - 0.6) * lookUp;
            double& ceiling = ceilings.try_emplace(spot, noCeiling).first->second;
            ceiling = std::min(ceiling, height);
        }
    }
}

/// Keeps the places of the plan's "put" lines free of scenery.
void Land::ClearForPuts() {
    for (const Wish& put : plan.puts) {
        const std::optional<Spot> spot = road.SpotOf(put);
        if (!spot) continue;  // MapText::AddWish() reports it

        // A boss needs room to turn.
        const int top = Floor(road.marks.at(put.words[3][0])->y), wide = put.words[1] == "i" ? 2 : 0;
        EachAround(*spot, wide, [&](Spot near) {
            if (free.erase(near)) ground[near].top = top;
        });
    }
}

/// Calls `each` with the positions beside the road over which rollers pass, and their height.
template <class F>
void Land::EachTrack(F each) const {
    for (const Hazard& hazard : furniture.hazards) {
        if (hazard.thing != "roller") continue;
        Spot aside = steps[Turned(hazard.cell->out, 1)];
        for (int away : {-3, -2, -1, 1, 2, 3}) each(hazard.cell->at + aside * away, hazard.y);
    }
}

/// Reports this block if other road hides it from the camera.
void Land::CheckSight(const Cell& cell) {
    if (cell.isAir || (plan.isBridged && cell.IsLevel() && cell.into == cell.out)) return;
    for (int step = 2; step < 15; step++) {
        double d = step * 0.5, x = cell.at.x - lookEast * d, z = cell.at.z - lookNorth * d;
        double sight = cell.TopAt(cell.at.x, cell.at.z) + d * lookUp;
        for (const Cell* other : road.On(Nearest(x, z))) {
            if (other->TopAt(x, z) <= sight + 0.1) continue;
            return problems.Add(plan.file, 0, "the road at ({}, {}) is hidden behind other road", cell.at.x, cell.at.z);
        }
    }
}

/// Creates the land that the plan's rows "left" and "right" ask for.
void Land::Spread() {
    for (std::size_t i = 0; i < road.ways.size(); i++) {
        std::size_t block = 0;
        for (const Cell* cell : road.ways[i]) {
            if (cell->isSpare) continue;
            const Column& column = plan.strips[i].columns[block++];
            for (auto [row, turn] : {std::pair{left, -1}, std::pair{right, 1}}) {
                const char kind = column[row];
                if (kind == ' ' || kind == '.') continue;
                if (!legend.growth.contains(char(std::tolower(kind)))) {
                    problems.Add(plan.file, column.Line(row), "'{}' is not a kind of land", kind);
                    continue;
                }
                SpreadFrom(*cell, kind, turn);
            }
        }
    }
}

/// Adds a strip of land beside one block, up to the next road. `turn`: -1 = on its left, 1 = on its right.
void Land::SpreadFrom(const Cell& cell, char kind, int turn) {
    for (int heading : std::set{cell.into, cell.out}) {
        Spot step = steps[Turned(heading, turn)];
        double reach = (std::isupper(kind) ? 4.3 : 2.7) + 2.6 * (chance(cell.at.x / 3, cell.at.z / 3, 1) - 0.5) +
                       1.2 * (chance(cell.at.x, cell.at.z, 2) - 0.5);
        for (int away = 1; away <= std::max(1, engine::RoundToInt(reach)); away++) {
            Spot spot = cell.at + step * away;
            if (road.Has(spot) && away > 1) break;
            auto found = ground.find(spot);
            if (found == ground.end() || found->second.away > away) {
                ground[spot] = {Floor(cell.Low() + 0.01), char(std::tolower(kind)), away};
            }
        }
    }
}

/// Adds an island around the end of the road.
void Land::AddHome() {
    auto last = std::ranges::find_if(road.ways[0].rbegin(), road.ways[0].rend(), [](const Cell* cell) { return !cell->isSpare; });
    if (last == road.ways[0].rend()) return;
    const Cell& end = **last;
    if (road.Has(end.at + steps[end.out])) return;  // the road is a circuit
    Spot on = steps[end.out], aside = steps[Turned(end.out, 1)];
    for (int far = -3; far < 7; far++) {
        for (int wide = -3; wide < 4; wide++) {
            if (std::abs(wide) + std::max(far - 3, 0) >= 4.6 + chance(wide, far, 9)) continue;
            ground.try_emplace(end.at + on * far + aside * wide, Ground{Floor(end.y), 'm', 2});
        }
    }
}

/// Replaces the land by a square table that holds the whole track.
void Land::AddTable() {
    Spot low{99, 99}, high{-99, -99};
    for (const Cell* cell : road.ways[0]) {
        low = {std::min(low.x, cell->at.x), std::min(low.z, cell->at.z)};
        high = {std::max(high.x, cell->at.x), std::max(high.z, cell->at.z)};
    }
    constexpr int half = 6;
    const Spot middle{(low.x + high.x) / 2, (low.z + high.z) / 2};
    if (high.x - low.x > 2 * half || high.z - low.z > 2 * half)
        problems.Add(plan.file, 0, "the road needs {} by {} blocks, the table has {}", high.x - low.x + 1, high.z - low.z + 1,
                     2 * half + 1);
    EachAround(middle, half, [&](Spot spot) {
        if (!road.Has(spot)) ground[spot] = {0, 't', 1};
    });
    decorations.push_back({plan.table, double(middle.x), 0, double(middle.z)});
    for (const Cell* cell : road.ways[0]) {
        if (!cell->isAir && !cell->IsHalf()) continue;
        ground.erase(cell->at);
        decorations.push_back({"pit", double(cell->at.x), 0, double(cell->at.z)});
    }
    for (const Wish& wish : plan.places) Place(wish);
}

/// Adds plateaus and hollows about three blocks wide, then removes land that hides the road or sticks out.
void Land::Shape() {
    for (auto& [spot, here] : ground) {
        double swell = chance((spot.x + 1) / 3, spot.z / 3, 7);
        if (here.away > 1) here.top += (here.kind == 'h') + (swell > 0.7);
        if (here.away > 2) here.top -= swell < 0.25;
        here.top = std::min(here.top, Floor(CeilingAt(spot) + 0.05));
    }
    std::erase_if(ground, [&](const auto& entry) { return road.Has(entry.first) || entry.second.top <= -6; });
    auto sticksOut = [&](const auto& entry) {
        auto isFirm = [&](Spot side) { return ground.contains(entry.first + side) || road.Has(entry.first + side); };
        return std::ranges::count_if(sides, isFirm) < 2;
    };
    while (std::erase_if(ground, sticksOut)) {}
    for (const auto& [spot, here] : ground) free.insert(spot);
}

/// Levels and clears the tracks of rollers, so that the player sees them coming.
void Land::LevelTracks() {
    EachTrack([this](Spot spot, double height) {
        if (road.Has(spot)) problems.Add(plan.file, 0, "a roller beside the road would cross other road at ({}, {})", spot.x, spot.z);
        ground[spot] = {Floor(height), '#', 9};
        free.erase(spot);
    });
}

/// Carries out a line "place THING MARK left|right|ahead AWAY [on N] [turn DEGREES] [up N]".
void Land::Place(const Wish& wish) {
    auto fail = [&](std::string_view what) { problems.Add(plan.file, wish.line, "{}", what); };
    const std::vector<std::string>& words = wish.words;
    if (words.size() < 5 || words.size() % 2 == 0) return fail("place THING MARK left|right|ahead AWAY [on N] [turn DEGREES] [up N]");
    if (!legend.Find(words[1])) return fail("legend.txt has no '" + words[1] + "'");
    auto found = road.marks.find(words[2][0]);
    if (words[2].size() != 1 || found == road.marks.end()) return fail("there is no mark '" + words[2] + "'");
    static const std::map<std::string, int> turns{{"left", -1}, {"right", 1}, {"ahead", 0}};
    if (!turns.contains(words[3])) return fail("the side has to be left, right or ahead");
    std::map<std::string, double> more{{"away", engine::ParseDouble(words[4]).value_or(0)}};
    for (std::size_t i = 5; i < words.size(); i += 2) {
        std::optional<double> number = engine::ParseDouble(words[i + 1]);
        if (!number || (words[i] != "on" && words[i] != "turn" && words[i] != "up"))
            return fail("expected on, turn or up with a number, not '" + words[i] + "'");
        more[words[i]] = *number;
    }
    const Cell& from = *found->second;
    const Spot side = steps[Turned(from.out, turns.at(words[3]))], on = steps[from.out];
    const double x = from.at.x + side.x * more["away"] + on.x * more["on"], z = from.at.z + side.z * more["away"] + on.z * more["on"];
    if (!plan.table.empty()) more.try_emplace("up", tableTop - from.y);
    if (more.contains("up")) {  // at this height instead of on the ground
        decorations.push_back({words[1], x, from.y + more["up"], z, more["turn"]});
        return;
    }
    const int y = Floor(from.Low() + 0.01);
    if (!Clear(wish, Nearest(x, z), Find(words[1]).wide, y)) return;
    decorations.push_back({words[1], x, double(y), z, more["turn"]});
    AddCompany(words[1], Nearest(x, z));
}

/// Levels the ground for a thing and lowers the land around it. Returns false if road is in the way.
bool Land::Clear(const Wish& wish, Spot middle, int wide, int y) {
    EachAround(middle, wide + 1, [&](Spot spot) {
        if (auto found = ground.find(spot); found != ground.end()) found->second.top = std::min(found->second.top, y);
    });
    bool isFree = true, hides = false;
    EachAround(middle, wide, [&](Spot spot) {
        isFree &= !road.Has(spot);
        double tall = Find(wish.words[1]).tall * (spot == middle ? 1 : 0.6);
        hides |= y + tall > CeilingAt(spot) + 0.35;
        ground[spot] = {y, 'm', 9};
        free.erase(spot);
    });
    if (hides) problems.Add(plan.file, wish.line, "'{}' hides the road", wish.words[1]);
    if (!isFree) problems.Add(plan.file, wish.line, "'{}' stands on the road", wish.words[1]);
    return isFree;
}

/// Adds what the legend's [Company] section puts beside a thing.
void Land::AddCompany(const std::string& thing, Spot middle) {
    auto found = legend.company.find(thing);
    if (found == legend.company.end()) return;
    for (const Legend::Neighbour& other : found->second) {
        Spot spot = middle + Spot{other.east, other.north};
        if (!ground.contains(spot) || road.Has(spot) || !IsOpenTo(spot, other.thing)) continue;
        free.erase(spot);
        double x = spot.x + 0.2 * (chance(spot.x, spot.z, 20) - 0.5), z = spot.z + 0.2 * (chance(spot.x, spot.z, 21) - 0.5);
        decorations.push_back({other.thing, x, double(ground[spot].top), z, std::round(chance(spot.x, spot.z, 22) * 90 - 45)});
    }
}

/// Adds scenes beside the road, such as animals that meet, with some distance between them.
void Land::AddScenes() {
    constexpr int apart = 8;  // blocks of road
    if (legend.scenes.empty()) return;
    int which = plan.id, since = apart;
    for (const Cell* cell : road.ways[0]) {
        if (since++ < apart) continue;
        for (int side : {1, -1}) {
            for (int away : {2, 3}) {
                if (since > apart && AddScene(cell->at + steps[Turned(cell->out, side)] * away, which)) which++, since = 0;
            }
        }
    }
}

/// Adds as many scenes as fit around the goal, which is on the screen longest.
void Land::AddHomeScenes() {
    const auto goal = std::ranges::find(road.ways[0], 'E', &Cell::letter);
    if (goal == road.ways[0].end()) return;
    const Spot on = steps[(*goal)->out], aside = steps[Turned((*goal)->out, 1)];
    int which = plan.id;
    for (int far = 7; far > -4; far--) {
        for (int wide : {-3, 3, -2, 2, 0}) which += AddScene((*goal)->at + on * far + aside * wide, which);
    }
}

/// Adds a scene that belongs to this kind of land; `which` picks one of them. Returns false if there is no room.
bool Land::AddScene(Spot middle, int which) {
    const auto here = ground.find(middle);
    if (here == ground.end()) return false;
    std::vector<const Legend::Scene*> ours;
    for (const Legend::Scene& scene : legend.scenes) {
        if (scene.land == here->second.kind) ours.push_back(&scene);
    }
    if (ours.empty()) return false;
    const auto& members = ours[std::size_t(which) % ours.size()]->members;
    const int top = here->second.top;
    const bool hasRoom = std::ranges::all_of(members, [&](const Legend::Neighbour& one) {
        const Spot spot = middle + Spot{one.east, one.north};
        return free.contains(spot) && ground[spot].top == top && IsOpenTo(spot, one.thing);
    });
    if (!hasRoom) return false;
    for (const Legend::Neighbour& one : members) {
        const Spot spot = middle + Spot{one.east, one.north};
        free.erase(spot);
        // All face the one in the middle, who faces north-east, where the others usually stand.
        const double turn = one.east || one.north ? std::atan2(double(one.east), double(one.north)) * 180 / std::numbers::pi : 220;
        decorations.push_back(
            {one.thing, double(spot.x) - 0.12 * one.east, double(top), double(spot.z) - 0.12 * one.north, std::round(turn)});
    }
    return true;
}

/// Puts a lamp on the outer corner of each bend, in worlds whose legend has a "bendlamp".
void Land::AddLamps() {
    constexpr double corner = 0.46;
    if (!legend.Find("bendlamp")) return;
    for (const TurnSign& sign : road.signs) {
        if (sign.cell->isSpare || sign.cell->into == sign.cell->out) continue;  // where the road goes straight on, there is no corner
        const Spot into = steps[sign.cell->into], out = steps[sign.cell->out];
        const double x = sign.cell->at.x + corner * (into.x - out.x), z = sign.cell->at.z + corner * (into.z - out.z);
        decorations.push_back({"bendlamp", x, sign.cell->y, z,
                               std::round(std::atan2(-double(into.z - out.z), double(out.x - into.x)) * 180 / std::numbers::pi)});
    }
}

/// Fills the free land with plants and animals, in the shares of the legend's [Growth] section.
void Land::Grow() {
    constexpr double bare = 0.25;  // share of the land that stays empty, so that the scenery is not crowded
    std::vector<Spot> settled;     // positions of things that keep the blocks around them free
    for (Spot spot : free) {
        const auto [top, kind, away] = ground[spot];
        auto roll = [&, spot = spot](int which) { return chance(spot.x, spot.z, which); };
        if (kind == 'f') {  // rows of flowers
            decorations.push_back({"tulips", double(spot.x), double(top), double(spot.z)});
            continue;
        }
        if (roll(23) < bare) continue;
        // Blocks near each other mostly get the same kind of thing, which makes groves and flocks instead of an even scatter.
        double left = chance((spot.x + 40) / 3, (spot.z + 41) / 3, 24) + 0.3 * roll(3);
        left -= std::floor(left);
        for (const Legend::Share& share : legend.growth.at(kind)) {
            left -= share.share;
            if (left >= 0) continue;
            std::string thing = share.thing;
            while (!Find(thing).smaller.empty() && !IsOpenTo(spot, thing)) thing = Find(thing).smaller;
            if (!IsOpenTo(spot, thing)) break;
            const int wide = Find(thing).wide;
            const auto isNear = [&](Spot other) { return std::abs(other.x - spot.x) <= wide && std::abs(other.z - spot.z) <= wide; };
            if (wide && std::ranges::any_of(settled, isNear)) break;
            if (wide) settled.push_back(spot);
            double off = away == 1 ? 0.12 : 0.22;  // random offset in the block; small beside the road
            decorations.push_back(
                {thing, spot.x + off * (roll(4) * 2 - 1), double(top), spot.z + off * (roll(5) * 2 - 1), std::round(roll(6) * 360)});
            break;
        }
        if (std::string_view("mph").find(kind) != std::string_view::npos && roll(16) < 0.35) {  // a tuft of grass at the edge of the block
            double z = spot.z + (roll(18) < 0.5 ? 0.36 : -0.36);
            decorations.push_back({"grass", spot.x + 0.36 * (roll(17) * 2 - 1), double(top), z, std::round(roll(19) * 360)});
        }
    }
}

/// Puts a waving fan behind every bend where there is room.
void Land::AddWavers() {
    for (const TurnSign& sign : road.signs) {
        if (sign.cell->isSpare) continue;
        for (int away : {1, 2}) {
            Spot spot = sign.cell->at + steps[sign.cell->into] * away;
            if (!free.contains(spot) || ground[spot].top + 0.3 > CeilingAt(spot) + 0.35) continue;
            std::erase_if(decorations, [&](const Decoration& other) { return Nearest(other.x, other.z) == spot; });
            decorations.push_back(
                {"fan", double(spot.x), double(ground[spot].top), double(spot.z), (sign.cell->into * 90 + 180) % 360 * 1.});
            break;
        }
    }
}

/// Puts fans on both sides of the road at the goal.
void Land::AddCrowd() {
    const Road::Way& way = road.ways[0];
    const auto end = std::ranges::find(way, 'E', &Cell::letter);
    if (end == way.end()) return;
    const Cell& gate = **end;
    const Spot on = steps[gate.out], aside = steps[Turned(gate.out, 1)];
    for (int along = -3; along <= 1; along++) {
        for (const int side : {-1, 1}) {
            const Spot spot = gate.at + on * along + aside * side;
            const bool isRoom = along && free.contains(spot) && ground[spot].top == Floor(gate.y) && IsOpenTo(spot, "fan");
            if (!isRoom) continue;
            std::erase_if(decorations, [&](const Decoration& other) { return Nearest(other.x, other.z) == spot; });
            decorations.push_back({"fan", spot.x - 0.1 * aside.x * side, double(ground[spot].top), spot.z - 0.1 * aside.z * side,
                                   double((gate.out * 90 + 180 + 60 * side) % 360)});
        }
    }
}

/// Puts a fence along each edge where a pasture ends in the sky.
void Land::AddFences() {
    for (const auto& [spot, here] : ground) {
        if (here.kind != 'p') continue;
        for (std::size_t side = 0; side < sides.size(); side++) {
            if (ground.contains(spot + sides[side]) || road.Has(spot + sides[side])) continue;
            if (!IsOpenTo(spot, "fence")) continue;
            double x = spot.x + 0.4 * sides[side].x, z = spot.z + 0.4 * sides[side].z;
            decorations.push_back({"fence", x, double(here.top), z, side % 2 ? 90. : 0.});
        }
    }
}

/// Puts clouds around the track, below its road.
void Land::AddClouds() {
    const Road::Way& way = road.ways[0];
    for (std::size_t i = 0; i < way.size(); i += 6) {
        const Cell& cell = *way[i];
        double turn = chance(cell.at.x, cell.at.z, 10) * 2 * std::numbers::pi, away = 3 + 9 * chance(cell.at.x, cell.at.z, 12);
        double x = cell.at.x + away * std::cos(turn), z = cell.at.z + away * std::sin(turn);
        std::string cloud = "cloud" + std::to_string(1 + int(chance(x, z, 14) * 3));
        decorations.push_back({cloud, x, std::min(cell.y, 0.) - 4.5 - 3 * chance(x, z, 15), z, 40});
    }
}

/// Puts balloons above the land, where they hide no road. They are close to the camera and pass quickly.
void Land::AddBalloons() {
    const Road::Way& way = road.ways[0];
    for (std::size_t i = 10; i < way.size(); i += 3) {
        const Cell& cell = *way[i];
        const double up = 3 + 1.5 * chance(cell.at.x, cell.at.z, 30), away = 3 + 4 * chance(cell.at.x, cell.at.z, 31);
        const Spot aside = steps[Turned(cell.out, chance(cell.at.x, cell.at.z, 32) < 0.5 ? -1 : 1)];
        const double x = cell.at.x + aside.x * away, z = cell.at.z + aside.z * away;
        bool isSeen = false;
        // The camera looks down more steeply at the bottom of the picture than at its top: these are all distances that the balloon may
        // hide.
        for (double behind = up; behind < 1.8 * (up + 2); behind += 0.5) {
            EachAround(Nearest(x + lookEast * behind, z + lookNorth * behind), 1, [&](Spot spot) { isSeen |= road.Has(spot); });
        }
        if (isSeen) continue;
        decorations.push_back({"balloon", x, cell.y + up, z});
        i += 30;
    }
}

double Land::CeilingAt(Spot spot) const {
    auto found = ceilings.find(spot);
    return found == ceilings.end() ? noCeiling : found->second;
}

bool Land::IsOpenTo(Spot spot, const std::string& thing) const { return ground.at(spot).top + Find(thing).tall <= CeilingAt(spot) + 0.35; }

const Thing& Land::Find(const std::string& thing) const { return legend.things.at(thing); }

}  // namespace levels
