/*
 * Plays sequences of tweens on one object, by world frames through Restart or directly by
 * SetElapsed, and compares the values they set. The listener counts completions and may run code
 * from inside one, to show what a sequence bears at that moment. Tests that restart a sequence and
 * follow it closely run a frame of zero length first, so that it has begun before time is
 * measured.
 */
#include <gtest/gtest.h>
#include <limits>
#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

namespace {

struct Listener : Object {
    void OnCompleted(Sequence& sequence) {
        ++count;
        if (answer) answer(sequence);
    }
    int count = 0;
    // Left empty, completions are only counted.
    std::function<void(Sequence&)> answer;
};

class SequenceTest : public testing::Test {
protected:
    // Runs before the members are destroyed, so the sequence outlives the object it moves.
    ~SequenceTest() override { world.Clear(); }
    void Run(float seconds) {
        // Rounds first, because a product just below a whole number would lose a step when cut.
        for (int i = 0; i < int(std::round(seconds * 100)); ++i) world.Frame(0.01f);
    }
    float Y() { return thing.Position().y; }

    SceneObject& thing = world.Create("thing");
    Listener listener;
    std::shared_ptr<Sequence> sequence = std::make_shared<Sequence>();
};

}  // namespace

TEST_F(SequenceTest, RisesAndFallsWithoutAJumpEveryTimeItIsPlayed) {
    // Added before the part that precedes it in time. Its starting height must be read when it
    // begins, at 2; read here it would be 0 and the fall would be a jump.
    sequence->Insert(1, Tween::Y(thing, 0, 1));
    sequence->Insert(0, Tween::Y(thing, 2, 1));
    sequence->completed = {&listener, &Listener::OnCompleted};
    Run(0.1f);
    EXPECT_EQ(Y(), 0) << "not before it is told to";
    for (int time = 1; time <= 3; ++time) {
        sequence->Restart();
        world.Frame(0);
        float last = Y(), highest = 0;
        while (sequence->IsPlaying()) {
            world.Frame(0.03f);
            // The thing moves 2 units a second, so a step of 0.03 may change it by 0.06 plus a
            // little rounding.
            EXPECT_LT(std::abs(Y() - last), 0.0601f);
            last = Y();
            highest = std::max(highest, last);
        }
        // A frame may miss the top by less than one step, so the height seen is above 2 - 0.06.
        EXPECT_GT(highest, 1.94f);
        EXPECT_EQ(Y(), 0);
        EXPECT_EQ(listener.count, time) << "once a run";
    }
}

TEST_F(SequenceTest, FollowsItsOwnSpeedAndKeepsItsPhaseInAPause) {
    sequence->Insert(0, Tween::Y(thing, 1, 1));
    sequence->Restart();
    world.Frame(0);
    Run(0.2f);
    sequence->speed = 0.5f;
    // 0.2 seconds at full speed and 0.2 at half speed make 0.3. The last run adds another 0.1.
    Run(0.2f);
    EXPECT_NEAR(Y(), 0.3f, 1e-3f);
    sequence->Pause();
    Run(1);
    EXPECT_NEAR(Y(), 0.3f, 1e-3f);
    thing.SetActive(false);
    sequence->Play();
    Run(0.2f);
    EXPECT_NEAR(Y(), 0.4f, 1e-3f) << "also on a hidden object";
}

TEST_F(SequenceTest, LoopsInThreeWays) {
    struct Case {
        LoopKind kind;
        int count;
        float after[4];
    };  // at 0.5, 1.25, 2.5 and 3 seconds
    // At 1.25 seconds, in the second round, restart gives 0.25, backAndForth gives 1 - 0.25 = 0.75
    // and incremental adds to the first round for 1.25. A count of -1 means without end.
    for (const Case& c : {Case{LoopKind::restart, 3, {0.5f, 0.25f, 0.5f, 1}}, Case{LoopKind::backAndForth, 3, {0.5f, 0.75f, 0.5f, 1}},
                          Case{LoopKind::backAndForth, 1, {0.5f, 1, 1, 1}}, Case{LoopKind::incremental, -1, {0.5f, 1.25f, 2.5f, 3}}}) {
        // The round before left the thing elsewhere, and the tween starts from where it stands.
        thing.SetPosition(zero3);
        Sequence looped;
        looped.Insert(0, Tween::Y(thing, 1, 1));
        looped.SetLoops(c.count, c.kind);
        EXPECT_EQ(looped.Length(), c.count < 0 ? std::numeric_limits<float>::infinity() : float(c.count));
        const float times[] = {0.5f, 1.25f, 2.5f, 3};
        for (int i = 0; i < 4; ++i) {
            looped.SetElapsed(std::min(times[i], looped.Length()));
            EXPECT_NEAR(Y(), c.after[i], 1e-5f) << int(c.kind) << " at " << times[i];
        }
    }
}

TEST_F(SequenceTest, MayBeKilledAndLoseItsTargetInsideItsEnd) {
    // Killing a sequence that was never started must do no harm.
    std::make_shared<Sequence>()->Kill();
    sequence->Insert(0, Tween::Y(thing, 1, 0.1f));
    sequence->completed = {&listener, &Listener::OnCompleted};
    // The last step drops the fixture's own pointer, so the sequence has to be kept alive by its
    // caller until the call returns. Nothing uses ended after that.
    listener.answer = [&](Sequence& ended) {
        ended.Pause();
        ended.Kill();
        world.DestroyNow(thing);
        sequence = nullptr;
    };
    sequence->Restart();
    Run(1);
    EXPECT_EQ(listener.count, 1);
}

TEST_F(SequenceTest, EndsSilentlyWhenItsTargetsHaveGone) {
    sequence->Insert(0, Tween::Y(thing, 1, 0.5f));
    // Endless loops never complete, so only the loss of the target can end the sequence here.
    sequence->SetLoops(-1);
    sequence->completed = {&listener, &Listener::OnCompleted};
    sequence->Restart();
    Run(0.7f);
    world.Destroy(thing);
    Run(0.1f);
    EXPECT_FALSE(sequence->IsPlaying());
    EXPECT_EQ(listener.count, 0);
}

TEST_F(SequenceTest, TurnsTheShortestOrTheWholeWay) {
    thing.SetEuler({0, 350, 0});
    sequence->Insert(0, Tween::Rotation(thing, {0, 10, 0}, 1));
    // From 350 to 10 the short way is 20 degrees up, and a quarter of it leads to 355. Going down
    // would give 265.
    sequence->SetElapsed(0.25f);
    EXPECT_NEAR(thing.Euler().y, 355, 1e-2f);
    thing.SetEuler(zero3);
    Sequence wheel;
    wheel.Insert(0, Tween::FullRotation(thing, {0, 0, 1890}, 1, Ease::elasticOut));
    float turned = 0, last = 0;
    // An angle read back does not tell whole turns, so the small differences are summed: 1890 is
    // five turns and 90 degrees. Each step must stay below 180 degrees, or DeltaAngle would take
    // the wrong way round.
    for (int i = 1; i <= 200; ++i) {
        wheel.SetElapsed(float(i) / 200);
        turned += DeltaAngle(last, thing.Euler().z);
        last = thing.Euler().z;
    }
    EXPECT_NEAR(turned, 1890, 0.1f);
}

TEST_F(SequenceTest, MovesAnyNumberOfAnObject) {
    auto& camera = thing.Add<Camera>();
    sequence->Insert(0, Tween::Number(camera, &Camera::fieldOfView, 20, 1));
    // Halfway from the camera's initial 60 to 20.
    sequence->SetElapsed(0.5f);
    EXPECT_NEAR(camera.fieldOfView, 40, 1e-4f);
}

TEST_F(SequenceTest, PathsPassThroughTheirPointsAtAnEvenSpeed) {
    const std::vector<Vec3> points{{0, 0, 4}, {4, 0, 4}, {4, 0, 8}};
    for (PathKind kind : {PathKind::linear, PathKind::catmullRom}) {
        thing.SetPosition(zero3);
        Sequence path;
        path.Insert(0, Tween::Path(thing, points, kind, 1));
        // Starts with a distance larger than the closest approach allowed below.
        std::vector<float> nearest(points.size(), 9);
        Vec3 last = zero3;
        float longest = 0, shortest = 9;
        path.SetElapsed(0);
        for (int i = 1; i <= 100; ++i) {
            path.SetElapsed(float(i) / 100);
            const Vec3 at = thing.Position();
            // With 12 units in 100 steps a sample lies every 0.12, so a point on the straight path
            // is at most 0.06 from one.
            for (std::size_t k = 0; k < points.size(); ++k) nearest[k] = std::min(nearest[k], glm::distance(at, points[k]));
            longest = std::max(longest, glm::distance(last, at)), shortest = std::min(shortest, glm::distance(last, at));
            last = at;
        }
        for (float distance : nearest) EXPECT_LT(distance, 0.08f);
        EXPECT_NEAR(glm::distance(last, points.back()), 0, 1e-4f);
        // A step across a right angle can shrink from 0.12 to about 0.085, a ratio of 1.41, so the
        // linear path is allowed more than the smooth one.
        EXPECT_LT(longest / shortest, kind == PathKind::linear ? 1.5f : 1.1f) << "a corner is cut by one step";
    }
}

}  // namespace engine
