// Builds randomly damaged maps. FUZZ_SECONDS=600 goes on for that long and keeps the current map in fuzzed-map.txt. A map that causes a
// crash belongs into corpus/.
#include <gtest/gtest.h>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <random>
#include "Places.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/events/EventDispatcher.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "modes/GameModeBase.h"
#include "world/TestTrack.h"
#include "world/maps/MapObjects.h"
#include "world/track/RoadPath.h"
#include "world/track/TrackManager.h"
#include "world/track/builders/BuilderUtil.h"

using namespace pimlo;
using engine::world;

namespace {

using Chance = std::mt19937;

// Gives a number from 0 to limit - 1, and 0 for an empty range, where the remainder would divide
// by zero.
std::size_t Below(Chance& chance, std::size_t limit) { return limit ? chance() % limit : 0; }

/// Deletes, copies and replaces pieces of the text, and inserts unexpected values.
std::string Mutate(std::string text, Chance& chance) {
    // Separators, numbers that are too large or not finite, and words that are valid elsewhere in
    // a map. The empty text turns a replacement into a deletion, and the byte ff does not occur in
    // valid UTF-8.
    static constexpr const char* oddities[] = {"@",   "|",   ":",    ",",  "#",  "",   "-1", "0", "1",    "99999999999",   "1e38",
                                               "nan", "inf", "-0.0", "SS", "JS", "AT", "I",  "A", "\xff", "P_Road_01_C01", "PO_T1_001_Cone",
                                               "z:1", "@@",  "||"};
    for (std::size_t times = 1 + Below(chance, 6); times > 0; times--) {
        // Keeps the piece inside the text: with 10 characters and at = 8, length is 0 to 2. It is
        // 59 at most, and at may be the very end, which also covers an empty text.
        const std::size_t at = Below(chance, text.size() + 1), length = Below(chance, std::min<std::size_t>(text.size() - at + 1, 60));
        const std::size_t to = Below(chance, text.size() - length + 1);
        switch (chance() % 6) {
            case 0:
                text.erase(at, length);
                break;
            case 1:
                // The piece is copied by substr first, so the target may lie inside it.
                text.insert(to, text.substr(at, length));
                break;
            case 2:
                text.replace(at, length, oddities[Below(chance, std::size(oddities))]);
                break;
            case 3:
                text.insert(at, oddities[Below(chance, std::size(oddities))]);
                break;
            case 4:  // replaces a field
                // In a|b,c from 0, bar is 1 and next is 3, so b is replaced. If no bar is found,
                // npos + 1 wraps to 0 and the first field of the text is taken; if no separator
                // follows, nothing changes.
                if (std::size_t bar = text.find_first_of("|,", at), next = text.find_first_of("|,@", bar + 1); next < text.size()) {
                    text.replace(bar + 1, next - bar - 1, oddities[Below(chance, std::size(oddities))]);
                }
                break;
            case 5:
                // Cutting loses the whole rest of the map, so it happens in just one of eight such
                // draws. The text cannot grow here, as at is at most its size.
                if (chance() % 8 == 0) text.resize(at);
                break;
        }
    }
    return text;
}

/// Loads the maps in corpus/ and builds them, whole or damaged.
struct MapFuzz : TestTrack {
    MapFuzz() {
        // The iterator gives the files in no fixed order, so the same seed may pick other maps on
        // another machine.
        for (const auto& file : std::filesystem::directory_iterator(SourceFolder() + "/tests/world/corpus")) {
            corpus.push_back(engine::ReadFile(file.path()).value());
        }
        Game::gameRule = &rule;
    }
    ~MapFuzz() override {
        // The scene goes first, while the rule and the dispatcher still exist. The rule is a
        // member and ends with the fixture, so the global pointer to it is cleared.
        world.Clear();
        Game::gameRule = nullptr;
        Game::isReady = false;
        G::ED = nullptr;
    }

    /// Builds a map and starts the race.
    void Play(const std::string& map) {
        G::ED = std::make_unique<EventDispatcher>();
        Build(map);
        auto* game = world.FindComponent<GameModeBase>();
        // The test does by hand what starts a race, and the order matters: the track is built
        // before Init receives it, and Init comes before StartRace.
        game->isStageLoaded = Game::isReady = true;
        game->mgrTrack = std::make_unique<TrackManager>(*game);
        game->mgrTrack->Init(*root);
        game->mgrTrack->StartRace();
        for (int i = 0; i < 3; i++) Frame();
        // Changes the track in the middle of the race, and one more frame then runs on the result.
        game->mgrTrack->ReplaceObs2Item(engine::Vec3(0), 1000, TYPE_ITEM::coin);
        Frame();
    }

    /// Calls `use` with 300 damaged maps, or for as long as FUZZ_SECONDS says.
    template <class F>
    void Damage(F use) {
        const char* asked = std::getenv("FUZZ_SECONDS");
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(asked ? std::atoi(asked) : 0);
        // Without FUZZ_SECONDS the seed is 1 and each run draws the same numbers. With it the seed
        // is random, and 300 rounds are still done if the time is over sooner.
        Chance chance(asked ? std::random_device()() : 1);
        for (int round = 0; round < 300 || std::chrono::steady_clock::now() < end; round++) {
            const std::string map = Mutate(corpus[Below(chance, corpus.size())], chance);
            // The map is written before it is used, so after a crash the file holds the one that
            // caused it.
            if (asked) engine::WriteFile("fuzzed-map.txt", map);
            use(map);
        }
    }

    std::vector<std::string> corpus;
    // Lets tutorial signs be built too, so that their records are not passed over.
    GameRuleItemInfo rule{.useTutorialSign = true};
};

}  // namespace

TEST_F(MapFuzz, TheCorpusDoesNoHarm) {
    // There is nothing to compare: the test passes if each map can be built and raced without a
    // crash.
    for (const std::string& map : corpus) Play(map);
}

TEST_F(MapFuzz, NoDamageHarmsTheBuild) {
    Damage([this](const std::string& map) { Play(map); });
}

TEST_F(MapFuzz, NoDamageHarmsTheReaders) {
    Damage([](const std::string& map) {
        // Each record goes to each of these decoders, whatever its kind, so a decoder also meets
        // fields meant for another. The results are dropped, since only a clean return counts.
        for (const std::string& record : BuilderUtil::ParseMapData(map)) {
            MapObj::Decode(record);
            MapObjBlockGround::Decode(record);
            MapObjBlockRoad::Decode(record);
            MapObjWithInfo::Decode(record);
            MapObjObstacle::Decode(record);
            MapObjCollider::Decode(record);
            MapObjItemAction::Decode(record);
            MapObjBlockMovingHolder::Decode(record, true);
            MapObjLobbyContainer::Decode(record);
        }
        // The road path is read from the whole damaged text and not from a single record.
        ReadRoadPath(BuilderUtil::GetRoadPath(map));
    });
}
