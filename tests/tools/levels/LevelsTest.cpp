/*
 * Feeds small level plans, chapter maps and crazy maps to the compiler and compares the map text
 * and the printed messages; the tests on shipped tracks read files from the build folder, which
 * must have been made before. In the fixture, Write takes a plan through Plan, Legend and MapText,
 * which share one Problems, and leaves their messages in `said`; Records then picks the records of
 * interest out of the map. In the expected records z grows along the road's first direction and x
 * to the right of it. Directions are numbered 2 for +z, 3 for +x, 0 for -z and 1 for -x.
 */
#include <gmock/gmock.h>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include "Places.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/text/Json.h"
#include "hazards/moving/MovingBlock.h"
#include "levels/ChapterMap.h"
#include "levels/CrazyMap.h"
#include "levels/Legend.h"
#include "levels/MapText.h"
#include "levels/Plan.h"
#include "shared/Problems.h"
#include "world/maps/MapFaults.h"
#include "world/maps/MapObjects.h"
#include "world/track/RoadPath.h"
#include "world/track/builders/BuilderUtil.h"

using namespace levels;
using testing::HasSubstr;

namespace {

/// Compiles a level plan to a map. `said` holds the tool's messages.
struct Levels : testing::Test {
    // Plan, legend and writer report to the same Problems, so the mistakes of all three end up in
    // one text. The messages have to be on stderr before the capture ends, while `problems` still
    // exists. Each call replaces `said`, so it tells about the latest plan alone.
    std::string Write(const std::string& text) {
        testing::internal::CaptureStderr();
        Problems problems;
        const Plan plan("stage-7.txt", text, problems);
        // The legend is opened for the plan's world, so the plan has to be read first.
        std::string map = MapText(plan, Legend(legendFile, problems, plan.world), problems).Write();
        said = testing::internal::GetCapturedStderr();
        return map;
    }
    // The first character of a record is its kind, and `kinds` is a set of such characters. The
    // records keep the order in which the parser yields them, which the ElementsAre checks depend
    // on. An empty record has a null character there, matches no kind and is left out.
    static std::vector<std::string> Records(const std::string& map, std::string_view kinds) {
        std::vector<std::string> found;
        for (const std::string& record : pimlo::BuilderUtil::ParseMapData(map)) {
            if (kinds.find(record[0]) != kinds.npos) found.push_back(record);
        }
        return found;
    }

    const std::string legendFile = SourceFolder() + "/content/levels/legend.txt";
    std::string said;
};

}  // namespace

TEST_F(Levels, AColumnIsABlock) {
    // The bars line up the rows and take no block themselves. The road's S, = and > are blocks 0,
    // 1 and 2, so the coin and the hazard over the = land at z = 1. The bend at z = 2 turns the
    // road to +x, and the second group of rows goes on from there: the ramp at x = 1 climbs half a
    // unit, which puts the goal at 2,0.5,2.
    const std::string map = Write(
        "weather snow\nsound river\nstars 1 2 3\n"
        "coin    o |\n"
        "road   S=>|\n"
        "thing   c |\n"
        "\n"
        "road   /E=\n");
    EXPECT_EQ(said, "");
    EXPECT_THAT(Records(map, "0cfjm"),
                testing::ElementsAre("0|Stage 7|4|1|BGM_GameStage||4", HasSubstr("|mi|1,0,2|3"), HasSubstr("|9g|0,0.4,1|0"),
                                     HasSubstr("|lf|0,0,1|0"), HasSubstr("|a0|0,0,0|2|S"), HasSubstr("|9Z|2,0.5,2|3|-"),
                                     HasSubstr("|a2|0,0,2|3|-")));
    // The road path follows the # at the end of the map. It has the bend and the goal, each with
    // the direction in which the road leaves it.
    EXPECT_EQ(map.substr(map.find('#')), "#0,0,2|3@2,0.5,2|3");
}

TEST_F(Levels, AWorldPutsItsOwnThingsInPlaceOfTheFarms) {
    // The plan names no world at first, which gives the farm. The same letters are then compiled
    // with a world line in front, so a difference between the maps can come from the world alone.
    const std::string plan = "left   pppp\nroad   S==E\nthing   w\nright  mmmm\n", farm = Write(plan),
                      desert = Write("world desert\n" + plan);
    EXPECT_EQ(said, "");
    EXPECT_THAT(Records(farm, "1"), testing::ElementsAre(HasSubstr("_C01")));
    EXPECT_THAT(Records(desert, "1"), testing::ElementsAre(HasSubstr("_C02")));
    EXPECT_THAT(Records(farm, "j"), testing::ElementsAre(HasSubstr("|z3|")));    // a wolf
    EXPECT_THAT(Records(desert, "j"), testing::ElementsAre(HasSubstr("|zf|")));  // a mummy
    Write("world moon\n" + plan);
    EXPECT_THAT(said, HasSubstr("there is no world 'moon'"));
}

/// The camera looks from the south-west at a road that leads north, so houses on the near side would hide it.
TEST_F(Levels, HousesGrowBehindTheRoadAndNotBeforeIt) {
    const std::string land(40, 'm');
    const std::string map = Write("world city\nleft   " + land + "\nroad   S" + std::string(38, '=') + "E\nright  " + land + "\n");
    std::vector<int> sides;
    for (const std::string& record : Records(map, "e")) {
        float x, y, z;
        const std::size_t name = record.find("|P_a05_house");
        // The position is the field after the model's name, so the search for the next bar starts
        // behind the bar that was found. Records of other models, or without three numbers there,
        // are passed over.
        if (name == record.npos || std::sscanf(record.c_str() + record.find('|', name + 1), "|%f,%f,%f", &x, &y, &z) < 3) continue;
        // The road has 40 blocks, z = 0 to 39, so this stops a little before its end.
        if (z < 36) sides.push_back(int(std::lround(x)));  // beyond the end there is no road to hide
    }
    EXPECT_THAT(sides, testing::Contains(1));
    EXPECT_THAT(sides, testing::Not(testing::Contains(-1)));
}

TEST_F(Levels, AllMistakesAreToldAtOnce) {
    // Nearly each line has a mistake of its own, and none may keep the later ones from being
    // found. Columns count from 1: the coin row has its bar at column 10, the road its first one
    // at column 12. The four bends in a row lead back onto the = before the first of them.
    Write(
        "wether snow\n"
        "stars 3 2 1\n"
        "coin   oo|o\n"
        "road   S=x=|>|>|>|>|==\n"
        "thing   y\n"
        "\n"
        "place castle a right 2\n"
        "place barn b right 2\n"
        "put j cone\n"
        "mark   a\n"
        "road   =\n"
        "put q brds a 0 0 0\n");
    for (const char* mistake : {"stage-7.txt:1: error: unknown word 'wether'", "stage-7.txt:2: error: stars needs three rising scores",
                                "stage-7.txt:3: error: row 'coin' and its road have different bars at column 10",
                                "stage-7.txt:4: error: 'x' is not a kind of road", "stage-7.txt:4: error: the road runs into itself",
                                "stage-7.txt:5: error: 'y' is not a hazard", "stage-7.txt:7: error: legend.txt has no 'castle'",
                                "stage-7.txt:8: error: there is no mark 'b'", "stage-7.txt:9: error: put KIND",
                                "stage-7.txt:12: error: legend.txt has no 'brds'", "stage-7.txt:0: error: the road never reaches a goal"}) {
        EXPECT_THAT(said, HasSubstr(mistake));
    }
}

/// One jump gets over a gap of one block, two jumps over two. Coins along a flight can be reached.
TEST_F(Levels, WhatNobodyReachesIsAMistake) {
    for (const char* fine :
         {"coin      a  o\nroad   S==_==E=\n", "coin      A   o\nroad   S==__==E=\n", "coin        oo$o\nroad   S==T~~~~t=E=\n"}) {
        Write(fine);
        EXPECT_EQ(said, "") << fine;
    }
    // The gap covers four blocks, 3 to 6 when S is 0. The coin hangs over the third of them, which
    // the message calls block 6 as it counts from 1. Both rows are reported, each with its own
    // line.
    Write("coin        o\nroad   S==____==E=\n");
    EXPECT_THAT(said, AllOf(HasSubstr(":1: error: no car can reach the coin at block 6"), HasSubstr(":2: error: no jump clears the gap")));
}

/// Cars come back from there, so the sign at the bend leads into the road from both sides.
TEST_F(Levels, ADeadEndLiesStraightOnBehindABend) {
    // The mark stands over the bend at 0,0,3. "Ahead" goes on in the direction the road had before
    // the bend, so the U lies three blocks further at 0,0,6. It faces 0, back towards the bend.
    const std::string map = Write(
        "road   S==>==E=\n"
        "mark      b\n"
        "\n"
        "branch b ahead\n"
        "coin    J\n"
        "road   ==U=\n");
    EXPECT_EQ(said, "");
    EXPECT_THAT(Records(map, "m"), testing::IsSupersetOf({HasSubstr("|lv|0,0,3|3|-"), HasSubstr("|a3|0,0,6|0|-")}));
}

/// Cars that touch a point of the road path count as having come that far.
TEST_F(Levels, TheRoadPathLeavesOutWhatAShortCutAvoidsAndWhereTheRoadCrossesItself) {
    // In the first track the branch leaves at 0,0,4 and joins again at 5,0,4, so the bends at z =
    // 8 are no points of the path: a car on the short cut never gets there. In the second the road
    // comes back over its own gap at 0,0,3. No point lies there, as a car on the first straight
    // would touch it too early; the points next to it are two blocks further on, at 0,0,5 and
    // -2,0,3.
    const std::pair<const char*, const char*> tracks[]{
        {"road   S=======>====>====E=\nmark       s\n\nbranch s right\nroad   ====j\n", "#0,0,4|2@5,0,4|0@5,0,3|0"},
        {"road   S==_==>==>==>========E=\n", "#0,0,5|2@0,0,6|3@3,0,6|0@3,0,3|1@-2,0,3|1@-6,0,3|1"}};
    for (const auto& [plan, path] : tracks) {
        const std::string map = Write(plan);
        EXPECT_EQ(map.substr(map.find('#')), path);
    }
}

// Decodes the shipped tracks with the game's own readers, which count what they cannot read in
// MapFaults. Begin runs once before the loop and not for each stage.
TEST_F(Levels, TheGameReadsEveryRecordOfEveryTrack) {
    using pimlo::MapFaults;
    MapFaults::Begin();
    for (const auto& file : std::filesystem::directory_iterator(BuildFolder() + "/content/stage")) {
        const std::string stage = file.path().filename(), map = engine::ReadFile(file.path()).value();
        // The goals lie in the same folder but are JSON and no map.
        if (stage == "goals.json") continue;
        for (const std::string& record : pimlo::BuilderUtil::ParseMapData(map)) {
            // Four kinds have decoders of their own and the rest share MapObj. Kinds 0 and 1, the
            // header among them, hold no such object and are not decoded.
            if (record[0] == 'a') {
                pimlo::MapObjBlockGround::Decode(record);
            } else if (record[0] == 'b') {
                pimlo::MapObjBlockRoad::Decode(record);
            } else if (record[0] == 'z') {
                pimlo::MapObjBlockMovingHolder::Decode(record, true);
            } else if (record[0] == 'j') {
                pimlo::MapObjObstacle::Decode(record);
            } else if (record[0] > '1') {
                pimlo::MapObj::Decode(record);
            }
        }
        EXPECT_GT(pimlo::ReadRoadPath(pimlo::BuilderUtil::GetRoadPath(map)).size(), 8u) << stage;
        EXPECT_EQ(MapFaults::count, 0) << stage;
    }
}

TEST_F(Levels, TheCarsOfARaceWaitOnRoad) {
    // A road starts at 0,0,0 and leads to +z, so these are the two blocks behind the start.
    for (int track = 50001; track <= 50006; track++) {
        const std::string map = engine::ReadFile(BuildFolder() + "/content/stage/" + std::to_string(track)).value();
        EXPECT_THAT(Records(map, "b"), testing::IsSupersetOf({HasSubstr("|0,0,-1|"), HasSubstr("|0,0,-2|")})) << track;
    }
}

TEST_F(Levels, TheServerTellsTheLimitsThatThePlayerReads) {
    const auto goals = engine::JsonValue::Parse(engine::ReadFile(BuildFolder() + "/content/stage/goals.json").value());
    const engine::JsonValue& first = (*goals)["1"];
    EXPECT_EQ(first["mission"]["type"].Int(), 2);  // coins
    EXPECT_EQ(first["mission"]["limit"].Int(), 40);
    EXPECT_EQ((*goals)["2"]["mission"]["type"].Int(), -1);  // at most so many seconds
    EXPECT_EQ(first["starMission"].Size(), 3u);
    EXPECT_GT(first["heart"].Int(), 0);
    EXPECT_EQ((*goals)["6"]["find"]["rt"].Int(), 2);  // the gem is a cube
}

TEST_F(Levels, AChaptersWayPassesItsStagesInTurn) {
    // Does for chapter maps what the fixture's Write does for plans, with a legend that is given
    // no world.
    const auto draw = [&](const std::string& text) {
        testing::internal::CaptureStderr();
        Problems problems;
        std::string map = ChapterMap("map-2.txt", text, Legend(legendFile, problems), problems).Write();
        said = testing::internal::GetCapturedStderr();
        return map;
    };
    // Each row has the heights, the way and the things, five characters wide. The lowest row is z
    // = -2 and the left column x = -2. A height of 1 gives y = 0.5 and 3 gives 1.5. On the way 0
    // is the tenth stage, and the stages of this chapter get the numbers 11 to 20.
    const std::string map = draw(
        "33333 09876 .....\n"
        "1111^ ....^ t....\n"
        "11111 12345 .....\n"
        "rewards 7\n");
    EXPECT_EQ(said, "");
    // The ramp is a point of the way between stages 5 and 6, and stands half way up.
    EXPECT_THAT(Records(map, "2"), testing::ElementsAre(HasSubstr("|-2,0.5,-2|0|0,11,1"), HasSubstr("|-1,0.5,-2|0|0,12,2"),
                                                        HasSubstr("|0,13,3"), HasSubstr("|0,14,4"), HasSubstr("|0,15,5"),
                                                        HasSubstr("|2,1,-1|0|0,0,6"), HasSubstr("|2,1.5,0|0|0,16,7"), HasSubstr("|1,17,8"),
                                                        HasSubstr("|0,18,9"), HasSubstr("|0,19,10"), HasSubstr("|-2,1.5,0|0|0,20,11")));
    EXPECT_THAT(Records(map, "c"), testing::ElementsAre(HasSubstr("P_Road_SlopeA_04_C02|2,0.5,-1|2"))) << "of the chapter's own kit";
    EXPECT_THAT(Records(map, "e"), testing::ElementsAre(HasSubstr("|P_SM_Tree|-2,0.5,-1|")));

    // The second row does have three groups, but they are 2, 2 and 3 characters wide, and that is
    // refused with the same message.
    draw("11111 12345 ..?..\n11 .. ...\n");
    for (const char* mistake : {"map-2.txt:2: error: a row needs three columns", "no '?' under [Maps]", "the road passes 5 stages, not 10"})
        EXPECT_THAT(said, HasSubstr(mistake));
}

TEST_F(Levels, ACrazyWorldHasFourStagesAndAChest) {
    const auto draw = [&](const std::string& text) {
        testing::internal::CaptureStderr();
        Problems problems;
        std::string map = CrazyMap("crazy-2.txt", text, problems).Write();
        said = testing::internal::GetCapturedStderr();
        return map;
    };
    // The numbers are x, y, z and a turn about the y axis, which comes out as 0,10,0.
    const std::string block = "block P_SM_CandyBlock1 1 0.5 -2 10\n";
    const std::string map = draw(block + block + block + block + block + "thing P_SM_CandyPot 0 0 0 0\n");
    EXPECT_EQ(said, "");
    EXPECT_THAT(map, HasSubstr("|P_SM_CrazyMapUnit|1,0.5,-2|0,10,0|0,49011,1"));
    EXPECT_THAT(map, HasSubstr("|0,49014,4"));
    EXPECT_THAT(map, HasSubstr("|0,0,5")) << "the chest is no stage";

    // A block line that cannot be read does not count, so one block is left of the two.
    draw(block + "block P_SM_CandyBlock2 here\n");
    for (const char* mistake : {"crazy-2.txt:2: error: expected: block|thing", "expected five blocks, not 1"})
        EXPECT_THAT(said, HasSubstr(mistake));
}
