/*
 * Checks that objects are reused instead of made anew: scene objects by ObjectPool, plain ones by
 * ClassPool. Spawn takes a copy out of a template's pool or makes one if the pool is empty, and
 * Recycle switches it off and puts it back. Further tests cover effects that recycle themselves by
 * the game clock and ResourcePreLoader, which shows a track's objects once before play. The
 * fixture clears the world before and after a test, since it is shared.
 */
#include <gtest/gtest.h>
#include "core/Game.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "data/pools/ClassPool.h"
#include "data/pools/ObjectPool.h"
#include "data/pools/ResourcePreLoader.h"
#include "engine/draw/Camera.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;
using engine::world;

namespace {

/// A template with a particle effect, to fill pools with.
struct Pools : testing::Test {
    Pools() {
        world.Clear();
        engine::Problems problems;
        engine::Template::AddText("folder Test\nSpark\n    + ParticleSystem rate=30 loop=1\n    + AutoRecycleAfterSecond\n    Glow\n",
                                  problems);
        EXPECT_TRUE(problems.lines.empty());
        spark = engine::Resources::Load<engine::Template>("Test/Spark");
    }
    ~Pools() override { world.Clear(); }

    const engine::Template* spark;
};

}  // namespace

TEST_F(Pools, CopiesGoOutAndComeBackInTurn) {
    ObjectPool::CreatePool(spark, 2);
    // A second call for the same template adds nothing, so the pool keeps 2 copies and not 12.
    ObjectPool::CreatePool(spark, 10);
    EXPECT_EQ(ObjectPool::CountPooled(*spark), 2);

    SceneObject& parent = world.Create("Parent");
    parent.SetPosition({10, 0, 0});
    SceneObject& first = ObjectPool::Spawn(*spark, &parent, {0, 1, 0});
    SceneObject& second = ObjectPool::Spawn(*spark, Vec3(3));
    SceneObject& third = ObjectPool::Spawn(*spark);  // the pool was empty
    EXPECT_EQ(first.name, "Spark");
    // The position given to Spawn is relative to the parent: 10,0,0 plus 0,1,0.
    EXPECT_EQ(first.Position(), Vec3(10, 1, 0));
    EXPECT_TRUE(first.IsActive());
    EXPECT_EQ(ObjectPool::CountSpawned(*spark), 3);

    ObjectPool::Recycle(second);
    ObjectPool::Recycle(first);
    // Recycling a copy that is already back must not enter it twice, or two later users would
    // share it. The count below stays at 2.
    ObjectPool::Recycle(first);
    EXPECT_FALSE(first.IsActive());
    EXPECT_EQ(ObjectPool::CountPooled(*spark), 2);
    EXPECT_EQ(&ObjectPool::Spawn(*spark), &second);  // the first to come back is the first to be reused
    ObjectPool::RecycleAll();
    // One copy was still in the pool, and the two that were out have joined it.
    EXPECT_EQ(ObjectPool::CountAllPooled(), 3);
    EXPECT_FALSE(ObjectPool::IsSpawned(third));
}

TEST_F(Pools, DestroyedCopiesAreMadeAnew) {
    ObjectPool::CreatePool(spark, 1);
    // The pool still lists this copy when it dies, so Spawn has to pass over it and make another.
    world.DestroyNow(*ObjectPool::GetPooled(*spark).front());
    SceneObject& copy = ObjectPool::Spawn(*spark);
    EXPECT_TRUE(ObjectPool::IsSpawned(copy));
}

TEST_F(Pools, ANewSceneHasNoPoolsAndLeavesNothingBehind) {
    ObjectPool::CreatePool(spark, 3);
    // A Ref becomes empty when its object is destroyed, which lets the checks below ask about an
    // object that may be gone.
    const engine::Ref<SceneObject> old = &ObjectPool::Spawn(*spark);
    ObjectPool::AllClear();
    // With the pools cleared, this is an ordinary copy. Recycling it merely switches it off, while
    // the copy from the old pool is destroyed.
    const engine::Ref<SceneObject> plain = &ObjectPool::Spawn(*spark);
    ObjectPool::Recycle(*plain);
    ObjectPool::Recycle(*old);
    world.Frame(0.1f);
    EXPECT_TRUE(plain && !plain->IsActive());  // never belonged to a pool
    EXPECT_FALSE(old);                         // its pool is gone
    EXPECT_EQ(ObjectPool::CountAllPooled(), 0);
}

TEST_F(Pools, EffectsGoBackByTheGameClock) {
    ObjectPool::CreatePool(spark, 1);
    CTSDeltaTimer::Init();
    Game::isReady = true;
    auto& effect = *ObjectPool::Spawn(*spark).Get<AutoRecycleAfterSecond>();
    effect.RecycleAfter(1);
    const auto pass = [](int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.1f);
    };
    // 8 frames of 0.1 seconds make 0.8 of the 1 second. The 10 paused frames must not count, or
    // the effect would be gone by the next check. The last 5 bring the sum to 1.3.
    pass(8);
    Game::isPaused = true;
    pass(10);
    EXPECT_TRUE(effect.Owner().IsActive());
    EXPECT_TRUE(effect.Owner().Get<engine::ParticleSystem>()->IsPlaying());
    Game::isPaused = false;
    pass(5);
    EXPECT_FALSE(effect.Owner().IsActive());
    EXPECT_EQ(ObjectPool::CountPooled(*spark), 1);
}

TEST_F(Pools, ATracksThingsAreSeenOnceBeforeTheGame) {
    engine::Problems problems;
    engine::Template::AddText(
        "folder GameKit/Obstacle\nPO_T1_001_Cone\n    + BoxCollider\n    Top active=0\n"
        "folder Test\nPreLoader\n    + ResourcePreLoader loadCam=Cam stage=Stage\n    Cam active=0\n        + Camera\n    Stage "
        "at=0,-50,0\n",
        problems);
    ASSERT_EQ(problems.lines, std::vector<std::string>{});
    engine::Resources::Load<engine::Template>("Test/PreLoader")->Instantiate();
    SceneObject& track = world.Create("Obstacles");
    // The cone stands on the track three times but needs to be shown once, and the start point
    // gets no copy. Hence the single child on the stage.
    for (const char* name : {"PO_T1_001_Cone", "P_Sign_00_StartPoint", "PO_T1_001_Cone", "PO_T1_001_Cone"}) world.Create(name, &track);

    bool isDone = false;
    ResourcePreLoader::Get()->Load({&track}, [&] { isDone = true; });
    SceneObject& stage = *world.Find("PreLoader/Stage");
    ASSERT_EQ(stage.ChildCount(), 1u);
    SceneObject& cone = *stage.ChildAt(0);
    // This child is switched off in the template. The loader turns it on, so that hidden parts are
    // seen too.
    EXPECT_TRUE(cone.Child("Top")->IsActive());
    EXPECT_EQ(cone.Position(), stage.Position());
    // The copy is there to be drawn and must not take part in collisions.
    EXPECT_FALSE(cone.Get<engine::BoxCollider>()->IsEnabled());
    // After 0.9 seconds the copy is still on show. By 1.3 seconds it has been switched off and the
    // callback has run.
    for (int i = 0; i < 9; i++) world.Frame(0.1f);
    EXPECT_TRUE(cone.IsActive() && !isDone);
    for (int i = 0; i < 4; i++) world.Frame(0.1f);
    EXPECT_TRUE(!cone.IsActive() && isDone);
}

TEST_F(Pools, AWarmUpOfOnesOwnLeavesNoTrace) {
    auto& loader = world.Create("Loader").Add<ResourcePreLoader>();
    auto& camera = world.Create("Camera").Add<engine::Camera>();
    SceneObject& pool = ObjectPool::instance().Owner();
    SceneObject& copy = world.Create("Copy", &pool);
    // Both states are saved before the changes below, because the restoring calls can bring back
    // only what was noted here.
    loader.SaveCamInfos();
    loader.SaveObjectPoolInfoForRestore();
    camera.depth = 7;
    pool.SetParent(&camera.Owner());
    pool.SetLayerOfAll(3);
    loader.RestoreCamInfos();
    loader.RestoreObjectPoolInfo();
    EXPECT_EQ(camera.depth, 0);
    EXPECT_EQ(pool.Parent(), nullptr);
    // The layer was set for the whole tree, so restoring must reach the copies below the pool as
    // well.
    EXPECT_EQ(copy.Layer(), 0);
}

TEST(ClassPool, HandsOutWhatNobodyUses) {
    struct Item : ClassPoolItemBase {
        void Clear() override { value = 0; }
        int value = 0;
    };
    ClassPool<Item> pool(1);
    Item& first = pool.Get();
    first.value = 5;
    // The pool began with one item and that one is out, so it has to grow.
    EXPECT_NE(&pool.Get(), &first);
    pool.Restore(first);
    // Restore clears the item on its way in, so the next user does not find the 5.
    EXPECT_EQ(first.value, 0);
    EXPECT_EQ(&pool.Get(), &first);
}
