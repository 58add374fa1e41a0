/*
 * Builds short map texts into scene objects and compares what then stands in the scene. A text is
 * a list of records split by @, with fields split by |. The record of a thing starts with a letter
 * for its kind, then its uid and, after a second colon, the uid of what carries it. Tests append
 * such records to a common head, let Build finish the track and look things up by path below
 * parents such as _Road or _Sign; two tests step through frames to see a track grow.
 */
#include <gmock/gmock.h>
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "data/GameFiles.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/items/FieldItems.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "hazards/signs/NpcSigns.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTriggers.h"
#include "hazards/signs/SignTutorial.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DMap.h"
#include "world/TestTrack.h"
#include "world/maps/MapFaults.h"
#include "world/stage/StageSetting.h"
#include "world/track/builders/BuilderChapterMap.h"
#include "world/track/builders/BuilderUtil.h"
#include "world/track/builders/UidMap.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;
using engine::world;
using testing::ElementsAre;

namespace {

// The first record is the header, and the second, which names nothing here, is the place for the
// background. The closing @ lets a test append its own records directly.
const std::string head = "0|Stage|3|2|Song||1@1@";  // rain, two laps, in the desert

// Joins the names of the block's children in their order, so a comparison fails on a changed order
// as well as on a missing face. A block without faces gives an empty text.
std::string Faces(SceneObject& block) {
    std::string faces;
    for (SceneObject& child : block.Children()) faces += child.name;
    return faces;
}

using Builder = TestTrack;

}  // namespace

TEST_F(Builder, ReadsTheHeader) {
    auto& setting = *Build(head).Get<StageSetting>();
    EXPECT_EQ(setting.weather, TYPE_WEATHER::rain);
    EXPECT_EQ(setting.lapCount, 2);
    EXPECT_EQ(setting.bgmName, "Song");
    EXPECT_EQ(setting.ambientSoundType, AMBIENT_SOUND_TYPE::Desert);
    // The weather may be written as a number or as a name, and an empty song field reads as an
    // empty name.
    EXPECT_EQ(Build("0|Stage|snow|1|||-1").Get<StageSetting>()->weather, TYPE_WEATHER::snow);
    EXPECT_EQ(root->Get<StageSetting>()->bgmName, "");
}

TEST_F(Builder, TheBackgroundIsPlainIfThePictureIsPlainestWhenItIsBuilt) {
    for (float quality : {UserStorage::QUALITY_VERY_LOW, UserStorage::QUALITY_LOW}) {
        UserStorage::Setting::gameQuality = quality;
        // The record asks for a Q1 picture; at very low quality Q2 is built in its place, while
        // low quality keeps Q1. The choice is made during Build, so the quality can be set back
        // before the checks.
        SceneObject& track = Build("0|Stage@1|PO_BG_Q1_Sky_C01|0,0,0@");
        UserStorage::Setting::gameQuality = UserStorage::QUALITY_HIGH;  // for the next track
        EXPECT_EQ(track.Child("PO_BG_Q2_Sky_C01") != nullptr, quality == UserStorage::QUALITY_VERY_LOW);
        EXPECT_EQ(track.Child("PO_BG_Q1_Sky_C01") != nullptr, quality != UserStorage::QUALITY_VERY_LOW);
    }
}

TEST_F(Builder, PlacesBlocksWithTheirFacesAndColliders) {
    // After a road's position come its turn, its collider switch and its faces. A lone turn of 1
    // is a quarter turn, so 90 degrees about y. With a as the last field the faces R, L and T are
    // left, and an empty field gives all five. The o record ends with the size of its box.
    SceneObject& track = Build(head +
                               "b:1|P_Road_01_C01|1,2,3|1|1|a@b:2|P_Road_01_C01|2,2,3|0|0|@a:3|P_BlockA01|0,0,0|0,45,0|0|0@"
                               "o:4|floor|5,0,0|0|0,-0.5,0|1,1,24");
    SceneObject& first = *track.Child("_Road")->ChildAt(0);
    EXPECT_EQ(first.name, "P_Road_01_C01");
    EXPECT_EQ(first.Position(), Vec3(1, 2, 3));
    EXPECT_NEAR(first.Euler().y, 90, 0.01);
    EXPECT_EQ(Faces(first), "RLT");
    EXPECT_TRUE(first.Get<engine::Collider>()->IsEnabled());
    SceneObject& second = *track.Child("_Road")->ChildAt(1);
    EXPECT_EQ(Faces(second), "FRBLT");
    EXPECT_FALSE(second.Get<engine::Collider>()->IsEnabled());
    EXPECT_EQ(Faces(*track.Child("_Map/P_BlockA01")), "");
    SceneObject& floor = *track.Child("_Colliders/floor");
    EXPECT_EQ(floor.Get<engine::BoxCollider>()->Size(), Vec3(1, 1, 24));
    EXPECT_EQ(engine::Layers::Name(floor.Layer()), "RoadAndCollider");
}

TEST_F(Builder, WhatAHolderCarriesComesAFrameLater) {
    // Things 2, 3 and 4 name 1 as their carrier, though the lift's own record comes after theirs.
    // Block 5 names no carrier and stands on the road at once.
    const std::string map = head +
                            "b:2:1|P_Road_01_C01|1,0,0|0|1|@d:3:1|P_Road_Moving_01|2,0,0|0@f:4:1|PI_Coin|1,1,0|0@"
                            "z:1|lift|0,0,0|0|1,0,1|2|0.5,2,0,0,1,0|0,1,0,0,-1,0@b:5|P_Road_01_C01|9,0,0|0|1|";
    BeginBuild(map);
    SceneObject& lift = *root->Child("_Moving/lift");
    EXPECT_EQ(lift.ChildCount(), 0u);
    EXPECT_EQ(root->Child("_Road")->ChildCount(), 1u);
    EXPECT_FALSE(isBuilt);
    Frame(), Frame();
    ASSERT_EQ(lift.ChildCount(), 3u);
    // The children stand in the order of their records. A road block on a lift is tagged moving,
    // unlike block 5, which is tagged road.
    EXPECT_EQ(lift.ChildAt(0)->tag, "moving");
    EXPECT_EQ(lift.ChildAt(0)->Position(), Vec3(1, 0, 0));
    EXPECT_EQ(lift.ChildAt(2)->tag, "coin");
    EXPECT_EQ(engine::Layers::Name(lift.ChildAt(1)->Layer()), "RoadAndCollider");
    EXPECT_EQ(root->Child("_Road")->ChildAt(0)->tag, "road");

    const auto& block = *lift.Get<MovingBlock>();
    // The flags 1,0,1 are isPlatform, yoyoInverse and playOnce in this order. A route has six
    // numbers, the delay first and the position last: 0.5,2,0,0,1,0 gives delay 0.5 and pos 0,1,0.
    EXPECT_TRUE(block.isPlatform && !block.yoyoInverse && block.playOnce);
    ASSERT_EQ(block.routes.size(), 2u);
    EXPECT_EQ(block.routes[0].delay, 0.5f);
    EXPECT_EQ(block.routes[0].pos, Vec3(0, 1, 0));
}

TEST_F(Builder, SignsLeadToThingsThatAreBuiltAfterThem) {
    // JS names the uid to lead to; SS brings a trigger type, a duration and then its targets. Uid
    // 5 and its carrier 9 come last in the text, so a sign cannot be linked at the moment its own
    // record is read.
    SceneObject& track = Build(head +
                               "m:1|P_Sign_04_Transport|0,0,0|2|JS,5@m:2|P_Sign_20_StartTrigger|0,0,1|2|SS,stay,1.5,9,5@"
                               "l:3|G_NpcSign_TranStart|0,0,2|2|JS,4@l:4|G_NpcSign_TranEnd|0,0,3|2|-@"
                               "l:6|G_NpcSign_TurnCross|0,0,3|2|TC,1,0,0,1@"
                               "m:5:9|P_Sign_04_TransportTarget|0,1,9|2|-@z:9|lift|0,0,9|0|1,0,0|0");
    EXPECT_EQ(track.Child("_Sign/P_Sign_04_Transport")->Get<SignTeleport>()->exit->name, "P_Sign_04_TransportTarget");
    auto& start = *track.Child("_Sign/P_Sign_20_StartTrigger")->Get<SignTriggerStart>();
    EXPECT_EQ(start.triggerType, TYPE_TRIGGER::stay);
    EXPECT_EQ(start.duration, 1.5f);
    ASSERT_EQ(start.targetList.size(), 2u);
    EXPECT_EQ(start.targetList[0]->name, "lift");
    EXPECT_TRUE(track.Child("_NpcSign/G_NpcSign_TranStart")->Get<NpcSignJumpTrans>()->jumpTo);
    auto& cross = *track.Child("_NpcSign/G_NpcSign_TurnCross")->Get<NpcSignTurnCross>();
    // The four values 1,0,0,1 after TC set xPlus and zMinus and leave the other two off.
    EXPECT_TRUE(cross.xPlus && !cross.xMinus && !cross.zPlus && cross.zMinus);
}

TEST_F(Builder, ObstaclesMoveAsTheMapSays) {
    // For the same cone, eleven values give an ObstacleMovingFollow, with actionFailCount second
    // and lazyDelay last, while seven values give neither a follower nor a path.
    SceneObject& track =
        Build(head +
              "j:1|PO_M_000_Chaser|0,0,0|0|0,1,Linear,3,Incremental,2.5|1,2,3|2@j:2|PO_T1_001_Cone|0,0,0|0|1,4,0.5,2,1,0,1,1,1,1,7@"
              "j:3|PO_T1_001_Cone|0,0,0|0|1,2,3,4,5,6,7@i:4|PO_Boss_Big_C01|0,0,0|0|2,1");
    SceneObject& obstacles = *track.Child("_Obstacle");
    auto* path = obstacles.ChildAt(0)->Child("Body")->Get<WaypointPath>();
    ASSERT_TRUE(path) << "it stands where the obstacle itself is";
    EXPECT_TRUE(!path->isRelative && path->isClosed);
    EXPECT_EQ(path->pathType, TYPE_PATH::Linear);
    EXPECT_EQ(path->loopType, TYPE_LOOP::Incremental);
    // The second point is written as 2 and read like a turn: a lone number counts quarter turns
    // about y, so it becomes 0,180,0.
    EXPECT_THAT(path->points, ElementsAre(Vec3(1, 2, 3), Vec3(0, 180, 0)));
    auto* follow = obstacles.ChildAt(1)->Get<ObstacleMovingFollow>();
    ASSERT_TRUE(follow);
    EXPECT_EQ(follow->actionFailCount, 4);
    EXPECT_EQ(follow->lazyDelay, 7);
    EXPECT_FALSE(obstacles.ChildAt(2)->Get<ObstacleMovingFollow>() || obstacles.ChildAt(2)->Get<WaypointPath>());
    // The boss record lists 2,1, and the targets keep that order, not the order in which the
    // obstacles were built.
    EXPECT_THAT(obstacles.ChildAt(3)->Get<ObstacleSpawnTargets>()->targets, ElementsAre(obstacles.ChildAt(1), obstacles.ChildAt(0)));
}

TEST_F(Builder, TheGamesRulesLeaveThingsOut) {
    // passCoinItem leaves out coins, and passTutorialSignOnCleared leaves out tutorial signs on a
    // cleared stage. The last cleared stage is 3, so stage 3 has no sign and stage 4 has one.
    GameRuleItemInfo rule{.useTutorialSign = true, .passCoinItem = true, .passTutorialSignOnCleared = true};
    Game::gameRule = &rule;
    G::ME = std::make_shared<DUserMe>();
    G::ME->finalClearedStageId = 3;
    const std::string map = head +
                            "f:1|PI_Coin|0,0,0|0@n:2:1|PF_Shadow06_50_1|0,0,0|0@p:3|PI_ItemRandomBox|0,0,0|0|4@"
                            "n:5:3|PF_Shadow06_50_1|0,0,0|0@m:4|P_Sign_30_TutoTrigger|0,0,0|2|GT,7";
    G::stageId = 3;
    SceneObject& cleared = Build(map);
    EXPECT_FALSE(cleared.Child("_Tutorial"));
    // Shadow 2 is carried by coin 1 and goes with it. Shadow 5 is carried by box 3, so the box is
    // the one item and the shadow its one child.
    ASSERT_EQ(cleared.Child("_Item")->ChildCount(), 1u);
    SceneObject& box = *cleared.Child("_Item/PI_ItemRandomBox");
    EXPECT_EQ(box.Get<FieldItemRandomBox>()->randomType, TYPE_RANDOM_ITEM::magnet);
    EXPECT_EQ(box.ChildCount(), 1u);
    EXPECT_EQ(MapFaults::count, 0) << "the shadow of a coin that is left out is no fault";
    G::stageId = 4;
    EXPECT_EQ(Build(map).Child("_Tutorial/P_Sign_30_TutoTrigger")->Get<SignTutorial>()->tutorialIdx, 7);
    G::ME = nullptr;
}

TEST_F(Builder, DamagedRecordsAreLeftOutAndTheGameGoesOn) {
    // This block follows each damaged record and has a uid of its own, so it shows that the build
    // goes on after a fault.
    const std::string good = "b:7|P_Road_01_C01|0,0,0|0|1|@";
    // The cases are records cut short, values that are not numbers, not finite or out of range,
    // unknown names and uids, a block that carries itself, and counts that do not match: one lift
    // promises 3 routes and brings 1. Each must count as exactly one fault.
    for (std::string damaged : {"b",
                                "b:1",
                                "b:1|P_Road_01_C01",
                                "b:1|P_Road_01_C01|1,2|0|0|",
                                "b:1|P_Road_01_C01|x,0,0|0|0|",
                                "b:1|P_Road_01_C01|nan,0,0|0|0|",
                                "b:1|P_Road_01_C01|1e30,0,0|0|0|",
                                "b:1|P_Road_01_C01|0,0,0|7|0|",
                                "b:1|P_Road_01_C01|0,0,0|0|0|w",
                                "a:1|P_BlockA01|0,0,0|0|1|",
                                "b:1:99|P_Road_01_C01|0,0,0|0|1|",
                                "b:1:1|P_Road_01_C01|0,0,0|0|1|",
                                "b:1|NoSuchThing|0,0,0|0|1|",
                                "b:1||0,0,0|0|1|",
                                "z:1|lift|0,0,0|0|1,0,0|3|0,1,0,0,0,0",
                                "z:1|lift|0,0,0|0|1|1|0,1,0,0,0,0",
                                "o:1|floor|0,0,0|0|0",
                                "i:1|PO_Boss_Big_C01|0,0,0|0",
                                "m:1|P_Sign_04_Transport|0,0,0|2|JS,99",
                                "l:1|G_NpcSign_TurnCross|0,0,0|0|TC"}) {
        SCOPED_TRACE(damaged);
        SceneObject& track = Build(head + damaged + "@" + good);
        EXPECT_EQ(MapFaults::count, 1);
        EXPECT_EQ(track.Child("_Road")->ChildCount(), 1u);
    }
    EXPECT_EQ(Build(head + "m:1|P_Sign_20_StartTrigger|0,0,0|2|SS,stay").Child("_Sign")->ChildCount(), 0u);
    // Nothing is compared here; the build only has to come back from texts with few fields or
    // none.
    for (const char* map : {"", "0", "@@", "#", "0|a|b|c@1|x"}) Build(map);
}

TEST_F(Builder, NothingCarriesItselfAndNoTreeIsTooDeepOrTooLarge) {
    std::string chain = head;
    // Block i stands on block i - 1, which makes a chain of 499; the first has an empty carrier
    // field and stands by itself. More than 400 faults mean that the chain is cut off before it is
    // 100 deep.
    for (int i = 1; i < 500; i++) chain += fmt::format("b:{}:{}|P_Road_01_C01|0,0,0|0|1|@", i, i > 1 ? std::to_string(i - 1) : "");
    Build(chain);
    EXPECT_GT(MapFaults::count, 400);
    std::string crowd = head;
    // Lays the coins on a grid 300 wide: coin 301 lies at x 1, z 1. Of the 100,000 at most 30,000
    // may be built.
    for (int i = 0; i < 100000; i++) crowd += fmt::format("f:1|PI_Coin|{},0,{}|0@", i % 300, i / 300);
    EXPECT_LE(Build(crowd).Child("_Item")->ChildCount(), 30000u);
}

TEST_F(Builder, AMapTellsWhichBundlesItNeeds) {
    // Both roads end in C07 and share world7, which is listed once.
    EXPECT_THAT(
        BuilderUtil::GetMapBundles({"b:1|P_Road_01_C07|0,0,0||", "b:2|P_Road_02_C07|0,0,1||", "e:3|3|0,0,0|", "f:4|PI_Coin|0,0,0|"}),
        ElementsAre("areakit/area1", "worldkit/world7"));
}

TEST_F(Builder, AContainerStandsWhereItsRecordSays) {
    SceneObject& track = Build(head);
    UidMap uids;
    // The uid is the part after the colon, 9. This record has no name, so the position follows
    // directly.
    BuilderUtil::CreateContainer("3:9|1,2,3|1", track, &uids);
    ASSERT_TRUE(uids.Find("9"));
    EXPECT_EQ(uids.Find("9")->Position(), Vec3(1, 2, 3));
}

TEST_F(Builder, TheLobbysMapGrowsByAPieceAFrame) {
    GameFiles files;
    // The island carries the block that names h, and the other 98 go to the road, which makes 99
    // in all.
    std::string map = "0|Lobby@z:h|island|0,0,0|0@b:0:h|P_Road_01_C01|0,0,0|0|1|@f:c|PI_Coin|0,0,0|0";
    for (int i = 1; i < 99; i++) map += fmt::format("@b:{}|P_Road_01_C01|{},0,0|0|1|", i, i);
    files.Ship("map/1", map);
    PersistentAssetService::impl->CreateDirectory("map");
    SceneObject* built = nullptr;
    world.Create("lobby").Add<BuilderChapterMap>().Init({"1", "", ""}, [&](SceneObject& track) { built = &track; });
    SceneObject& track = *world.Find("_Track");
    std::vector<std::size_t> counts;
    // The first count is taken before any frame has passed, so Init has already built a piece. A
    // piece is 30 records: the first holds the island, a coin that is not built and 28 blocks,
    // then come 30 and 30, and 11 remain. The callback must come together with the last block.
    for (int frame = 0; frame < 4; frame++) {
        counts.push_back(track.Child("_Road")->ChildCount() + track.Child("_Moving/island")->ChildCount());
        EXPECT_EQ(built != nullptr, counts.back() == 99);
        Frame();
    }
    EXPECT_THAT(counts, ElementsAre(28, 58, 88, 99));
    EXPECT_EQ(built, &track);
    EXPECT_FALSE(track.Child("_Moving/island")->Get<MovingBlock>()) << "it stands still";
    EXPECT_FALSE(track.Child("_Item"));
}
