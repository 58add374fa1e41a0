/*
 * Gives tests a world with a freshly built track, made from the templates written out below
 * instead of the shipped ones. The constructor registers them, BeginBuild() starts a builder on a
 * core object, and frames of 0.02 s let it finish. The builder then calls back, which sets isBuilt
 * and roadPath. The world is shared by the tests, so it is emptied before each build and by the
 * destructor.
 */
#include "world/TestTrack.h"
#include "core/G.h"
#include "core/Game.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "modes/GameModeBase.h"
#include "world/track/builders/BuilderNormalTrack.h"
#include "world/track/builders/BuilderUtil.h"

using namespace pimlo;
using engine::world;

// Indentation makes the tree: a line with + adds a component to the object above it, other
// indented lines are child objects.
static constexpr std::string_view templates = R"(
folder worldkit/world1
P_Road_01_C01 tag=road layer=RoadAndCollider
    + BoxCollider
    F
    R
    B
    L
    T
P_Road_SlopeA_02_C01 tag=slope layer=RoadAndCollider
    + RampCollider
folder WorldKit/BlockA
P_BlockA01 tag=map layer=RoadAndCollider
    + BoxCollider
    F
    R
    B
    L
    T
folder WorldKit/RoadMoving
P_Road_Moving_01
    + BoxCollider
folder GameKit/Items
PI_Coin tag=coin
    + SphereCollider trigger=1
    + ItemCoin
PI_ItemRandomBox tag=field_item
    + BoxCollider trigger=1
    + FieldItemRandomBox
folder GameKit/Shadows
PF_Shadow06_50_1
PF_Shadow06_50_4
folder GameKit/Obstacle
PO_M_000_Chaser
    Body tag=obstacle
        + Obstacle isMoveable=1 movingType=path
PO_T1_001_Cone tag=obstacle
    + BoxCollider trigger=1
    + Obstacle
folder gamekit/game1
PO_BG_Q1_Sky_C01
PO_BG_Q2_Sky_C01
PO_Boss_Big_C01 tag=obstacle
    + BossControl
    + Obstacle
folder GameKit/Signs
P_Sign_00_StartPoint tag=sign
    + SignStart
P_Sign_00_EndPoint tag=sign
    + SignEnd
P_Sign_00_EndPoint_R tag=sign
    + SignEnd
P_Sign_04_Transport tag=sign
    + SignTeleport
P_Sign_04_TransportTarget tag=sign
P_Sign_20_StartTrigger tag=sign
    + SignTriggerStart
P_Sign_30_TutoTrigger tag=sign
    + SignTutorial
P_Sign_98_RoadPathTrigger
    + BoxCollider trigger=1
    + SignRoadPathTrigger
folder GameKit/Gizmos
G_NpcSign_TranStart
    + NpcSignJumpTrans
G_NpcSign_TranEnd
    + NpcSignJumpTransEnd
G_NpcSign_TurnCross
    + NpcSignTurnCross
)";

TestTrack::TestTrack() {
    engine::Problems problems;
    engine::Template::AddText(templates, problems);
    for (const std::string& line : problems.lines) ADD_FAILURE() << line;
    Game::gameRule = nullptr;
}

TestTrack::~TestTrack() { world.Clear(); }

void TestTrack::BeginBuild(std::string_view map) {
    world.Clear();
    // Reset first, so that true can only come from the callback of this build.
    isBuilt = false;
    engine::SceneObject& core = world.Create("_GamePlayCore");
    core.Add<GameModeBase>();
    auto& builder = core.Add<BuilderNormalTrack>();
    builder.Build(BuilderUtil::ParseMapData(map), std::string(map), [this](std::string path) {
        isBuilt = true;
        roadPath = std::move(path);
    });
    // The track's root exists as soon as the build has begun, so tests can look at it before the
    // track is complete.
    root = world.Find("_Track");
}

engine::SceneObject& TestTrack::Build(std::string_view map) {
    BeginBuild(map);
    Frame();
    Frame();
    EXPECT_TRUE(isBuilt);
    return *root;
}

void TestTrack::Frame() { world.Frame(0.02f); }
