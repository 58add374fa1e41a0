#include "levels/MapText.h"
#include <fmt/format.h>
#include <algorithm>
#include <cctype>
#include "core/constants/Constants.h"
#include "engine/text/Numbers.h"
#include "levels/Legend.h"
#include "levels/Plan.h"
#include "levels/Reach.h"
#include "shared/Problems.h"

namespace levels {

namespace {

constexpr double thick = 0.46;  // thickness of the road in blocks
using STAGE_OBJ = pimlo::Constants::STAGE_OBJ;

std::string Text(double number) { return fmt::format("{:g}", std::round(number * 1000) / 1000 + 0.); }
std::string Text(double x, double y, double z) { return Text(x) + "," + Text(y) + "," + Text(z); }

/// Code for the faces of a block that are drawn: a bit each for F, R, B, L and T (the top), written as one digit in base 32.
std::string FaceKey(int faces) { return std::string(1, "0123456789abcdefghijklmnopqrstuv"[faces]); }
constexpr int topFace = 1;
int SideFace(int side) { return 16 >> side; }

/// Returns the short name that map texts use for a template, or the template's own name if there is none.
std::string KeyOf(const std::string& templateName) {
    static const std::map<std::string_view, std::string_view> keys = [] {
        std::map<std::string_view, std::string_view> all;
        for (auto [key, name] : pimlo::Constants::PREFAB_KEY_TO_NAME) all[name] = key;
        return all;
    }();
    auto found = keys.find(templateName);
    return found == keys.end() ? templateName : std::string(found->second);
}

}  // namespace

MapText::MapText(const Plan& plan, const Legend& legend, Problems& problems)
    : plan(plan),
      legend(legend),
      problems(problems),
      road(plan, problems),
      furniture(plan, road, problems),
      land(plan, legend, road, furniture, problems) {
    Reach(plan, road, furniture, problems);
    CheckGoal();
}

/// Races are circuits, and in a boss stage a sign leads from the circuit to the boss.
void MapText::CheckGoal() {
    const bool hasGoal = std::ranges::any_of(road.ways[0], [](const Cell* cell) { return cell->letter == 'E'; });
    const bool hasBoss =
        std::ranges::any_of(plan.puts, [](const Wish& wish) { return wish.words.size() > 2 && wish.words[2] == "P_Sign_14_Attack2"; });
    if (!hasGoal && !hasBoss && !plan.IsRace()) Fail(0, "the road never reaches a goal (E)");
}

std::string MapText::Write() {
    records.push_back(fmt::format("0|Stage {}|{}|1|{}||{}", plan.id, plan.weather, plan.music, plan.sound));
    records.push_back("1|" + (plan.background.empty() ? legend.TemplateOf("background") : plan.background) + "|0,0,0");
    AddColliders();
    AddRoad();
    AddGround();
    AddPickups();
    AddHazards();
    AddSigns();
    for (const Wish& wish : plan.puts) AddWish(wish);
    for (const Decoration& thing : land.decorations) {
        Put(STAGE_OBJ::DECO, thing.thing, {thing.x, thing.y, thing.z}, thing.turn ? Text(0, thing.turn, 0) : "0");
    }
    return fmt::format("{}\n#{}", fmt::join(records, "@\n"), RoadPath());
}

int MapText::Put(char kind, const std::string& thing, Place at, const std::string& turn, const Fields& fields, int parent) {
    std::string record = fmt::format("{}:{}", kind, ++count);
    if (parent) record += fmt::format(":{}", parent);
    record += "|" + KeyOf(legend.TemplateOf(thing)) + "|" + Text(at.x, at.y, at.z) + "|" + turn;
    for (const std::string& field : fields) record += "|" + field;
    records.push_back(std::move(record));
    return count;
}

/// Adds a box for each straight run of level road. Cars drive on these boxes, and shadows of pickups fall on them.
void MapText::AddColliders() {
    for (const Road::Way& way : road.ways) {
        Road::Way run;
        auto end = [&] {
            if (!run.empty()) AddCollider(run);
            run.clear();
        };
        for (Cell* cell : way) {
            const bool isLevel = cell->IsLevel(), bends = cell->into != cell->out;
            const Cell* last = run.empty() ? nullptr : run.back();
            const bool goesOn = last && isLevel && !bends && last->out == cell->out && last->isSpare == cell->isSpare &&
                                last->y == cell->y && last->at + steps[last->out] == cell->at;
            if (!goesOn) end();
            if (isLevel) run.push_back(cell);
            if (bends) end();
            if (!cell->IsHalf()) continue;
            // Only the half on which the car arrives is road.
            double x = steps[cell->out].x, z = steps[cell->out].z;
            Put(STAGE_OBJ::COLLIDER, "floor", {double(cell->at.x), cell->y, double(cell->at.z)}, "0",
                {Text(-x / 4, -thick / 2, -z / 4), Text(1 - std::abs(x) / 2, thick, 1 - std::abs(z) / 2)});
        }
        end();
    }
}

void MapText::AddCollider(const Road::Way& run) {
    const Cell &first = *run.front(), &last = *run.back();
    const double length = double(run.size());
    const bool alongX = steps[first.out].x != 0;
    Put(STAGE_OBJ::COLLIDER, "floor", {(first.at.x + last.at.x) / 2., first.y, (first.at.z + last.at.z) / 2.}, "0",
        {Text(0, -thick / 2, 0), Text(alongX ? length : 1, thick, alongX ? 1 : length)});
}

void MapText::AddRoad() {
    for (const Road::Way& way : road.ways) {
        for (const Cell* cell : way) {
            const Place at{double(cell->at.x), cell->Low(), double(cell->at.z)};
            if (cell->letter == slab) Put(STAGE_OBJ::GIMMICK, "slab", at, Text(cell->out));
            if (cell->isAir) continue;
            if (cell->rise) {
                const char* slope = std::abs(cell->rise) < 1 ? "slope2" : "slope4";
                Put(STAGE_OBJ::SLOPE, slope, at, Text(Turned(cell->into, cell->rise > 0 ? 0 : 2)));
            } else if (cell->IsHalf()) {
                Put(STAGE_OBJ::ROAD, "half", at, Text(cell->out), {"0", ""});
            } else {
                Put(STAGE_OBJ::ROAD, "road", at, "0", {"0", FaceKey(OpenSides(*cell) | topFace)});
            }
        }
    }
}

/// Returns the faces on whose side no road joins at the same height.
int MapText::OpenSides(const Cell& cell) const {
    int faces = 0;
    for (int side = 0; side < 4; side++) {
        auto touches = [&](const Cell* other) {
            // Only the near half of a half block is road, so it joins just the block before it.
            const bool isBeyondGap = other->IsHalf() && cell.at + steps[other->out] != other->at;
            return other->Edge((side + 2) % 4) == cell.y && !isBeyondGap;
        };
        if (std::ranges::none_of(road.On(cell.at + sides[side]), touches)) faces |= SideFace(side);
    }
    return faces;
}

void MapText::AddGround() {
    Chance chance(std::uint32_t(plan.id));
    auto foot = [&](Spot spot, const Ground& here) { return here.top - 2 - (chance(spot.x, spot.z, 8) > 0.55); };
    for (const auto& [spot, here] : land.ground) {
        if (here.kind == 't') {  // a thin floor, level with the road; the table below it is one large model
            Put(STAGE_OBJ::MAP, "land", {double(spot.x), double(here.top), double(spot.z)}, "0", {"1", FaceKey(topFace)});
            continue;
        }
        for (int y = here.top; y >= foot(spot, here); y--) {
            int faces = y == here.top ? topFace : 0;
            for (int side = 0; side < 4; side++) {
                auto other = land.ground.find(spot + sides[side]);
                // The lowest blocks taper, so they do not cover the sides of their neighbours.
                bool isCovered = other != land.ground.end() && y <= other->second.top && y > foot(other->first, other->second);
                if (!isCovered) faces |= SideFace(side);
            }
            if (!faces) continue;  // covered on all sides
            const bool isTop = y == here.top, isBare = here.kind == 'f' || here.kind == '#';
            const char* block = isTop ? (isBare ? "field" : "land") : y > foot(spot, here) ? "soil" : "root";
            const bool isSolid = isTop && here.away <= 2;  // cars that leave the road get no further
            Put(STAGE_OBJ::MAP, block, {double(spot.x), double(y), double(spot.z)}, "0", {isSolid ? "1" : "0", FaceKey(faces)});
        }
    }
}

void MapText::AddPickups() {
    static const std::map<std::string, char> kinds{{"coin", STAGE_OBJ::COIN},     {"bigcoin", STAGE_OBJ::COIN},
                                                   {"fruit", STAGE_OBJ::SCORE},   {"bigfruit", STAGE_OBJ::SCORE},
                                                   {"heart", STAGE_OBJ::BATTERY}, {"bigheart", STAGE_OBJ::BATTERY}};
    for (const Pickup& pickup : furniture.pickups) {
        auto found = kinds.find(pickup.thing);
        const char kind = found == kinds.end() ? STAGE_OBJ::FIELD_ITEM : found->second;
        int item = Put(kind, pickup.thing, {pickup.x, pickup.y, pickup.z}, "0", pickup.thing == "box" ? Fields{"0"} : Fields{});
        std::optional<double> floor = road.FloorBelow(pickup.x, pickup.z, pickup.y);
        if (!floor) continue;
        // The game chooses a shadow by the distance from a little above the item.
        const double distance = pickup.y - *floor + 0.3;
        const char* small = distance <= 0.495 ? "shadow1" : distance <= 0.795 ? "shadow2" : distance <= 0.995 ? "shadow3" : "shadow4";
        const bool isSmall = kind != STAGE_OBJ::FIELD_ITEM && !pickup.thing.starts_with("big");
        if (distance <= 1.795) {
            Put(STAGE_OBJ::DYNAMIC_SHADOW, isSmall ? small : "shadowbig", {pickup.x, *floor + 0.01, pickup.z}, "0", {}, item);
        }
    }
}

void MapText::AddHazards() {
    for (const Hazard& hazard : furniture.hazards) {
        if (hazard.thing == "roller") {
            AddRoller(hazard);
            continue;
        }
        if (hazard.thing == "press" || hazard.thing == "liftbar" || hazard.thing == "cubepress") {
            AddPress(hazard);
            continue;
        }
        // Obstacles face the car that comes; belts and blowers face the way they push.
        static const std::map<std::string, int> turns{{"belt", 0}, {"blower", 1}};
        const Cell& cell = *hazard.cell;
        const auto turn = turns.find(hazard.thing);
        Put(STAGE_OBJ::OBSTACLE, hazard.thing, {double(cell.at.x), hazard.y, double(cell.at.z)},
            Text(Turned(cell.out, turn == turns.end() ? 2 : turn->second)));
        if (hazard.thing != "wolf" && hazard.thing != "stranger") continue;
        for (int end : {-1, 1}) {  // signs at which it turns back
            Spot at = cell.at + steps[cell.out] * end;
            Put(STAGE_OBJ::OBSTACLE_SIGN, "uturn", {double(at.x), hazard.y, double(at.z)}, Text(Turned(cell.out, end < 0 ? 0 : 2)), {"U"});
        }
    }
}

/// Adds a roller that crosses the road again and again. On a table there is less room beside the road.
void MapText::AddRoller(const Hazard& roller) {
    const Cell& cell = *roller.cell;
    const int aside = Turned(cell.out, 1);
    const double reach = plan.table.empty() ? 2 : 1.5;
    const std::string another = "roller" + std::to_string(++rollers), thing = legend.Find(another) ? another : "roller";
    auto at = [&](double share) {
        return Place{cell.at.x + steps[aside].x * reach * share, roller.y, cell.at.z + steps[aside].z * reach * share};
    };
    auto text = [](Place place) { return Text(place.x, place.y, place.z); };
    if (roller.onRoad) {
        Put(STAGE_OBJ::OBSTACLE, thing, at(0), Text(aside),
            {"0,0,Linear,0,Restart,3.6", text(at(0)), text(at(1)), text(at(-1)), text(at(0))});
    } else {
        Put(STAGE_OBJ::OBSTACLE, thing, at(-1), Text(aside), {"0,0,Linear,0,Yoyo,1.8", text(at(-1)), text(at(1))});
    }
}

/// Adds a press and its frame: down in one beat of the music, up in the next. Bars and cubes take two; cubes come from the side.
void MapText::AddPress(const Hazard& press) {
    const Cell& cell = *press.cell;
    const Spot aside = steps[Turned(cell.out, 1)];
    const bool isCube = press.thing == "cubepress";
    const double x = cell.at.x, z = cell.at.z, across = isCube ? 1.6 : 0, up = isCube ? 0 : 2.2;
    const std::string heading = Text(Turned(cell.out, 2)),
                      way = press.thing == "press" ? "0,0,Linear,0,Yoyo,0.87" : "0,0,Linear,0,Yoyo,1.74";
    Put(STAGE_OBJ::OBSTACLE, press.thing, {x, press.y, z}, heading,
        {way, Text(x + aside.x * across, press.y + up, z + aside.z * across), Text(x, press.y, z)});
    Put(STAGE_OBJ::DECO, isCube ? "cubeframe" : "pressframe", {x, press.y, z}, Text(0, Turned(cell.out, 2) * 90, 0));
}

void MapText::AddSigns() {
    for (const Road::Way& way : road.ways) AddWaySigns(way);
    for (const TurnSign& sign : road.signs) {
        Put(STAGE_OBJ::SIGN, sign.thing, {double(sign.cell->at.x), sign.cell->y, double(sign.cell->at.z)}, Text(sign.heading), {"-"});
    }
    for (const Wish& hint : plan.hints) AddHint(hint);
    AddHelp();
}

/// Adds the start, the gates, stops, rockets and flights of a way.
void MapText::AddWaySigns(const Road::Way& way) {
    static const std::map<char, std::string> letters{{'S', "start"}, {'E', "end"},    {'C', "check"},
                                                     {'P', "stop"},  {'N', "rocket"}, {'T', "fly"}};
    const bool isRace = plan.id > 50000 && plan.id < 60000;
    for (std::size_t i = 0; i < way.size(); i++) {
        const Cell& cell = *way[i];
        auto found = letters.find(cell.letter);
        if (found == letters.end()) continue;
        std::string tag = cell.letter == 'S' ? "S" : "-";
        std::string thing = found->second;
        if (cell.letter == 'S' && isRace) thing = "racestart";
        if (cell.letter == 'C' && (cell.out == 1 || cell.out == 2))
            thing = "checkright";  // its board stands on the far side, where it does not hide the car
        if (cell.letter == 'T') {
            auto to = std::find_if(way.begin() + std::ptrdiff_t(i), way.end(), [](const Cell* other) { return other->letter == 't'; });
            if (to == way.end()) return Fail(0, "a flight that begins with 'T' needs a 't' where it lands");
            const Cell& landing = **to;
            int exit = Put(STAGE_OBJ::SIGN, "landing", {double(landing.at.x), landing.y, double(landing.at.z)}, Text(landing.out), {"-"});
            tag = "JS," + std::to_string(exit);
        }
        Put(STAGE_OBJ::SIGN, thing, {double(cell.at.x), cell.y, double(cell.at.z)}, Text(cell.out), {tag});
    }
}

/// Carries out a line "hint MARK ARROW TEXT": the game stops at the moment for the tap, and an arrow shows what to do.
void MapText::AddHint(const Wish& hint) {
    struct Arrow {
        int kind;      // of TYPE_TUTORIAL_ARROW
        double early;  // blocks before the mark at which to tap
        int turn = 0;  // right angles, clockwise, from the road to where the arrow points
    };
    static const std::map<std::string, Arrow> arrows{{"left", {1, 0}},      {"right", {2, 0}},    {"back", {2, 0, 2}}, {"jump", {3, 0.6}},
                                                     {"twice", {4, 1}},     {"fly", {7, 0}},      {"stop", {8, 0}},    {"fever", {9, 0}},
                                                     {"stomp", {11, 0.95}}, {"strike", {6, 0, 1}}};
    const std::vector<std::string>& words = hint.words;
    if (words.size() != 4 || !road.marks.contains(words[1][0])) return Fail(hint.line, "hint MARK ARROW TEXT");
    auto arrow = arrows.find(words[2]);
    if (arrow == arrows.end()) return Fail(hint.line, "there is no arrow '" + words[2] + "'");
    const Cell& cell = *road.marks.at(words[1][0]);
    const auto [kind, early, turn] = arrow->second;
    const int way = Turned(cell.out, turn);
    if (words[2] != "twice") return AddLesson(cell, -early, 0, kind, way, words[3]);
    // The second tap has a lesson of its own in the air, which only a car that jumped reaches.
    AddLesson(cell, -early, 0, arrows.at("jump").kind, cell.out, "tuto_jump");
    AddLesson(cell, -early + 0.55, 0.5, kind, cell.out, words[3]);
}

/// Carries out a line "help": players who are about to miss the last sign of a bend, or to drive into a short gap, are shown what to do.
/// The lessons lie just past the right moment, so that players who tap in time never reach them.
void MapText::AddHelp() {
    constexpr double late = 0.3;  // blocks past the sign's middle, where a tap still turns the car
    int bends = plan.helpedBends;
    for (const TurnSign& sign : road.signs) {
        if (bends == 0) break;
        const Cell& cell = *sign.cell;
        const bool hasSecond = std::ranges::any_of(road.signs, [&](const TurnSign& other) {
            return other.cell->isSpare && other.heading == sign.heading && other.cell->at == cell.at + steps[cell.into];
        });
        if (hasSecond) continue;
        AddLesson(cell, late, 0, sign.thing == "left" ? 1 : 2, sign.heading, "tuto_turn");
        bends--;
    }
    if (!plan.helpsAtGaps) return;
    constexpr double edge = -0.12;  // blocks from the middle of the half block: the last moment to jump
    for (const Cell* cell : road.ways[0]) {
        if (cell->IsHalf()) AddLesson(*cell, edge, 0, 3, cell->out, "tuto_jump");
    }
}

/// Adds a lesson that stops the car `behind` blocks past the middle of a cell and shows an arrow along a heading.
void MapText::AddLesson(const Cell& cell, double behind, double up, int arrow, int heading, const std::string& text) {
    const double along = 0.7 + behind;  // a sign notices the car 0.7 blocks before it
    const Spot step = steps[cell.into];
    Put(STAGE_OBJ::SIGN, "hint", {cell.at.x + step.x * along, cell.y + up, cell.at.z + step.z * along}, Text(cell.into),
        {fmt::format("AT,1,0,0,0,1,I,16,2,{},10,1,1,1,1,0.4,0,0,0,0,A,{},{},{}", text, arrow, Text(cell.at.x, cell.y, cell.at.z),
                     heading)});
}

/// Carries out a line "put KIND THING MARK RIGHT UP ON [heading N] [as NAME] [under NAME] [with FIELDS]", which can add any kind of record.
void MapText::AddWish(const Wish& wish) {
    const std::vector<std::string>& words = wish.words;
    std::optional<double> right, up, on;
    if (words.size() >= 7) right = engine::ParseDouble(words[4]), up = engine::ParseDouble(words[5]), on = engine::ParseDouble(words[6]);
    if (!right || !up || !on || words[1].size() != 1)
        return Fail(wish.line, "put KIND THING MARK RIGHT UP ON [heading N] [as NAME] [under NAME] [with FIELDS]");
    auto mark = road.marks.find(words[3][0]);
    if (words[3].size() != 1 || mark == road.marks.end()) return Fail(wish.line, "there is no mark '" + words[3] + "'");
    // Names of templates begin with a capital letter. A lift is no template: it only carries others.
    if (!legend.Find(words[2]) && std::islower(words[2][0]) && words[2] != "lift") Fail(wish.line, "legend.txt has no '" + words[2] + "'");
    std::map<std::string, std::string> more;
    for (std::size_t i = 7; i + 1 < words.size(); i += 2) more[words[i]] = words[i + 1];

    // Replaces names in braces by the uids of these things.
    std::string fields = more["with"];
    for (std::size_t open = fields.find('{'); open != fields.npos; open = fields.find('{')) {
        std::size_t close = std::min(fields.find('}', open), fields.size());
        std::string name = fields.substr(open + 1, close - open - 1);
        if (!uids.contains(name)) Fail(wish.line, "nothing above is called '" + name + "'");
        fields.replace(open, close - open + 1, std::to_string(uids[name]));
    }
    if (more.contains("under") && !uids.contains(more["under"])) Fail(wish.line, "nothing above is called '" + more["under"] + "'");
    const Cell& from = *mark->second;
    const Spot ahead = steps[from.out], aside = steps[Turned(from.out, 1)];
    const Place at{from.at.x + aside.x * *right + ahead.x * *on, from.y + *up, from.at.z + aside.z * *right + ahead.z * *on};
    int uid = Put(words[1][0], words[2], at, more.contains("heading") ? more["heading"] : "0",
                  more.contains("with") ? Fields{fields} : Fields{}, more.contains("under") ? uids[more["under"]] : 0);
    if (more.contains("as")) uids[more["as"]] = uid;
}

/// Finds the blocks of the main way on which cars don't show how far they have come: those that a short cut avoids, those that cars also
/// touch from a later or an earlier part of the way, and those on which they wait for the start of a circuit.
std::set<const Cell*> MapText::DoubtfulBlocks() const {
    const Road::Way& way = road.ways[0];
    std::set<const Cell*> found;
    for (std::size_t i = 1; i < road.ways.size(); i++) {
        if (road.ways[i].empty() || !plan.strips[i].turn) continue;
        const Cell& end = *road.ways[i].back();
        const auto fork = std::ranges::find(way, road.marks.at(plan.strips[i].from));
        const auto join = std::ranges::find(fork, way.end(), end.at + steps[end.out], &Cell::at);
        if (join != way.end()) found.insert(fork + 1, join);
    }
    for (std::size_t i = 0; i < way.size(); i++) {
        for (std::size_t k = i + 4; k < way.size(); k++) {
            const Cell &one = *way[i], &other = *way[k];
            if (one.isSpare || other.isSpare || std::abs(one.y - other.y) >= 3) continue;
            if (std::abs(one.at.x - other.at.x) <= 1 && std::abs(one.at.z - other.at.z) <= 1) found.insert({&one, &other});
        }
    }
    constexpr int grid = 3;  // blocks behind the gate
    Spot place = way.front()->at;
    for (int i = 0; i < grid; i++) {
        place = place + steps[Turned(way.front()->out, 2)];
        const auto last = std::ranges::find(way, place, &Cell::at);
        if (last != way.end()) found.insert(*last);
    }
    return found;
}

/// Returns the road path: points at bends, forks, landings and gates, and at every fourth block in between.
std::string MapText::RoadPath() const {
    const std::set<const Cell*> doubtful = DoubtfulBlocks();
    std::vector<std::string> points;
    int since = 0;
    for (const Cell* cell : road.ways[0]) {
        if (cell->IsHole() || cell->isSpare || cell->letter == 'S') continue;
        since++;
        const bool forks = std::ranges::any_of(road.signs, [&](const TurnSign& sign) { return sign.cell == cell; });
        if (since < 4 && !forks && std::string_view("tCE").find(cell->letter) == std::string_view::npos) continue;
        if (doubtful.contains(cell) && cell->letter != 'E') continue;
        points.push_back(Text(cell->at.x, cell->y, cell->at.z) + "|" + std::to_string(cell->out));
        since = 0;
        if (cell->letter == 'E') break;
    }
    // A track without an end gate is a circuit, so its path ends where it began: high above the gate, where no car touches it at the start.
    constexpr double high = 4;
    const Cell& start = *road.ways[0].front();
    const bool isRound = std::ranges::none_of(road.ways[0], [](const Cell* cell) { return cell->letter == 'E'; });
    if (isRound) points.push_back(Text(start.at.x, start.y + high, start.at.z) + "|" + std::to_string(start.into));
    return fmt::format("{}", fmt::join(points, "@"));
}

std::string MapText::DrawFromAbove() const {
    std::map<Spot, char> picture;
    for (const auto& [spot, here] : land.ground)
        picture[spot] = here.kind == 'f' ? 'f' : here.top >= 0 && here.top < 10 ? char('0' + here.top) : '-';
    for (const Road::Way& way : road.ways) {
        for (const Cell* cell : way) picture[cell->at] = cell->letter == '=' ? '#' : cell->letter;
    }
    for (const Decoration& thing : land.decorations) {
        if (legend.things.at(thing.thing).wide)
            picture[{int(std::lrint(thing.x)), int(std::lrint(thing.z))}] = char(std::toupper(thing.thing[0]));
    }
    int west = 0, east = 0, south = 0, top = 0;
    for (const auto& [spot, letter] : picture) {
        west = std::min(west, spot.x), east = std::max(east, spot.x);
        south = std::min(south, spot.z), top = std::max(top, spot.z);
    }
    std::string text;
    for (int z = top; z >= south; z--) {
        std::string line;
        for (int x = west; x <= east; x++) line += picture.contains({x, z}) ? picture[{x, z}] : ' ';
        text += line.substr(0, line.find_last_not_of(' ') + 1) + "\n";
    }
    return text;
}

void MapText::Fail(int line, const std::string& what) { problems.Add(plan.file, line, "{}", what); }

}  // namespace levels
