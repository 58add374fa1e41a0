/*
 * Builds a stage filled up with extra objects and drives it the same way each time. The
 * constructor loads the scene from a generated map and runs it until the game is ready; after that
 * the caller plays it frame by frame. A frame puts in touches, steps the world and then records
 * the touches. The first drive of a stage and object count fills a list in the shared `known`, and
 * later drives with the same pair replay that list by frame number.
 */
#include "StageDrive.h"
#include <fmt/format.h>
#include <algorithm>
#include <cmath>
#include <vector>
#include "Content.h"
#include "app/House.h"
#include "core/G.h"
#include "core/Game.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/text/Json.h"
#include "engine/text/Random.h"
#include "engine/text/Split.h"
#include "modes/GameModeBase.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "world/track/builders/BuilderUtil.h"

using namespace pimlo;
using engine::world;

namespace {

struct Place {
    float x, y, z;
};

// Takes the third field of a record as the place: "j:5|Name|1,0,-3|0" gives {1, 0, -3}. The record
// needs that field, with three numbers in it.
Place PlaceOf(std::string_view record) {
    const auto parts = engine::Split(engine::Split(record, "|")[2], ",");
    const auto number = [&](std::size_t i) { return std::strtof(std::string(parts[i]).c_str(), nullptr); };
    return {number(0), number(1), number(2)};
}

/// Returns whether a place is far enough from the road that the car touches nothing there.
bool IsAside(const Place& place, const std::vector<Place>& road) {
    // Height is ignored, so a place in a raised layer above the road is refused too. Next to a
    // block at x 0 and z 0, x 2.9 is too close at z 0 and x 3 is aside.
    return std::ranges::none_of(road,
                                [&](const Place& block) { return std::abs(block.x - place.x) < 3 && std::abs(block.z - place.z) < 3; });
}

/// Returns the map records of an added object. `number` picks its kind: hazards that walk, roll or stand, signs, pickups.
std::string Thing(int number, const Place& place) {
    const auto [x, y, z] = place;
    // Leaves ten ids for each object, because some consist of several records: number 2 has 100020
    // to 100029.
    const int uid = 100'000 + 10 * number;
    const auto one = [&](char kind, std::string_view name, float up, std::string_view rest) {
        return fmt::format("@{}:{}|{}|{},{},{}|{}", kind, uid, name, x, y + up, z, rest);
    };
    switch (number % 12) {
        case 0: {
            const auto turnBack = [&](int sign, float at, int way) {
                return fmt::format("@l:{}|G_NpcSign_TurnU|{},{},{}|{}|U", uid + sign, x, y, at, way);
            };
            return one('j', "PO_T6_Wolf_C01", 0, "0") + turnBack(1, z - 1, 2) + turnBack(2, z + 1, 0);
        }
        case 1:
            return one('j', "PO_T1_016_RollingSpike", 0, fmt::format("3|0,0,Linear,0,Yoyo,2.6|{0},{1},{2}|{3},{1},{2}", x, y, z, x + 1));
        case 2:
            return one('j', "PO_T1_006_Spike", 0, "0");
        case 3:
            return one('j', "PO_T1_001_Cone", 0, "0");
        case 4:
            return one('m', "P_Sign_01_TurnCCW", 0, "0|-");
        case 5:
            return one('m', "P_Sign_13_Nitro", 0, "0|-");
        case 6:
            return one('h', "PI_Battery", 0.4f, "0");
        case 7:
            return one('p', "PI_ItemMagnet", 0.4f, "0");
        case 8:
            return one('g', "PI_Score", 0.4f, "0");
        default:
            return one('f', "PI_Coin", 0.4f, "0") + fmt::format("@n:{}:{}|PF_Shadow06_50_1|{},{},{}|0", uid + 1, uid, x, y + 0.01f, z);
    }
}

/// Returns the map text of a stage with objects added on its meadows.
std::string LargeMap(int stage, int objects) {
    const std::string map = engine::Files::ReadShipped("stage/" + std::to_string(stage)).value();
    const std::vector<std::string> records = BuilderUtil::ParseMapData(map);
    std::vector<Place> road, meadow;
    for (const std::string& record : records) {
        if (BuilderUtil::IsRoad(record)) road.push_back(PlaceOf(record));
        if (record.find("|ah|") != record.npos) meadow.push_back(PlaceOf(record));
    }
    std::string more;
    int count = int(records.size()) - 2, number = 0;  // the first two are the header and the sky
    for (std::size_t i = 0; count < objects; i++) {
        // Steps of 7 reach each block once per round unless the number of blocks is a multiple of
        // 7: ten blocks come in the order 0, 7, 4, 1, 8 and so on. At least one meadow block has
        // to lie aside from the road, or the count can't grow.
        Place place = meadow[i * 7 % meadow.size()];  // spread over the stage
        place.y += 3.f * float(i / meadow.size());    // in layers above each other once every block is taken
        if (!IsAside(place, road)) continue;
        const std::string thing = Thing(number++, place);
        // A wolf brings three records, a coin two and the other things one, so the total can end
        // up to two above `objects`.
        count += int(std::ranges::count(thing, '@'));
        more += thing;
    }
    // The new records go in before the first '#', and the road path is written again behind it.
    return map.substr(0, map.find('#')) + more + "#" + BuilderUtil::GetRoadPath(map);
}

}  // namespace

void StageDrive::Play() {
    if (!isRepeated) return player.Play();
    for (const TouchAt& at : touches) {
        if (at.frame == frame) engine::Input::Add(at.touch);
    }
}

// Runs after the step. The frame number rises in recorded and replayed drives alike, so that both
// mean the same moment by it.
void StageDrive::Remember() {
    for (const engine::Touch& touch : engine::Input::Touches()) {
        if (!isRepeated) touches.push_back({frame, touch});
    }
    frame++;
}

// The reference stays valid while other pairs are added, because a std::map doesn't move its
// values. A pair without recorded touches counts as a first drive.
StageDrive::StageDrive(int stage, int objects) : touches(known[{stage, objects}]), isRepeated(!touches.empty()) {
    OpenContent();
    engine::Random::Seed(1);
    Upstairs::impl = std::make_unique<House>();
    Upstairs::impl->ConnectDatabase([] {});
    G::stageId = stage;
    G::ME = std::make_shared<DUserMe>();
    G::ME->car = std::make_shared<DCar>(1, true);
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(stage);
    G::mapData = LargeMap(stage, objects);
    G::mapDataList = BuilderUtil::ParseMapData(G::mapData);
    Game::InitData(nullptr, 6, {});
    Game::txData = "benchmark";
    world.LoadScene("GameAdventure");
    const auto step = [] { world.Frame(1 / 60.f); };
    while (!Game::isReady) Frame(step);
    for (int frame = 0; frame < 120; frame++) Frame(step);
}

StageDrive::~StageDrive() {
    world.Clear();
    Game::txData.clear();
    // The next constructor waits for this flag, and a value left true could end that wait too
    // early.
    Game::isReady = false;
    Upstairs::impl = std::make_unique<UpstairsImpl>();
}

bool StageDrive::IsOver() const {
    const auto* game = world.FindComponent<GameModeBase>();
    return !game || game->HasEnded();
}
