/*
 * Feeds replies of the server to Game::InitData and checks which settings of the next game they
 * change. Two replies in a row show what is replaced and what outlives a reply that doesn't
 * mention it, and a seeded series of draws checks the odds of the field items.
 */
#include <gtest/gtest.h>
#include "core/Game.h"
#include "engine/text/Json.h"
#include "engine/text/Random.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DMap.h"
#include "net/records/runs/DScore.h"

using namespace pimlo;
using engine::JsonValue;

static void Start(const char* reply) { Game::InitData(std::make_shared<DMap>(), 6, *JsonValue::Parse(reply)); }

TEST(GameRecord, TakesWhatAReplyHasAndKeepsTheRest) {
    Start(R"({"car": {"ub1": "1", "ub2": 1}, "boost": "110", "tx": "g1", "ss": [{"id": 1, "sa": 10}, {"id": "2", "sa": "30"}],
              "fs": [{"id": 2, "r": 3, "d": 5}, {"id": 4, "r": 1, "d": 8}]})");
    EXPECT_TRUE(Game::useBooster1 && Game::useBooster2 && !Game::useBooster3);
    EXPECT_EQ(Game::scores[TYPE_SCORE::turn2]->score, 30);
    EXPECT_EQ(Game::fieldItemRatios, std::vector<int>{3});
    Game::result->coin = 5;
    // Of four rows only the one with id 3 is complete and readable. The reply has no "fs", "boost"
    // or "tx", so those keep their earlier values.
    Start(R"({"car": {}, "ss": [{"id": 1}, 7, {"id": 3, "sa": 50}, {"id": "x", "sa": 1}]})");
    EXPECT_FALSE(Game::useBooster1);
    EXPECT_EQ(Game::scores.size(), 1u) << "bad rows are left out";
    EXPECT_EQ(Game::fieldItems.size(), 2u);
    EXPECT_EQ(Game::usedBoost + Game::txData, "110g1");
    EXPECT_EQ(Game::result->coin, 0) << "every game has a result of its own";
}

/// The weight of the last item is one higher than its value says.
TEST(GameRecord, DrawsItemsByTheirWeights) {
    Start(R"({"fs": [{"id": 2, "r": 3, "d": 5}, {"id": 4, "r": 1, "d": 8}]})");
    engine::Random::Seed(1);
    int magnets = 0;
    for (int i = 0; i < 5000; ++i) magnets += Game::GetRandomFieldItem() == TYPE_ITEM::magnet;
    // The weights are 3 and 1 + 1, so magnets are two of five: 5000 * 2 / 5 = 2000.
    EXPECT_NEAR(magnets, 2000, 100);
    Start(R"({"fs": []})");
    EXPECT_EQ(Game::GetRandomFieldItem(), TYPE_ITEM::none);
}
