/*
 * Drives character controllers over roads, walls, ledges and lifts and checks where they end up
 * and which contacts they report. Each move returns its contacts, and IsGrounded keeps the result
 * for the next decision, such as whether to push down lightly or let gravity add up. The fixture
 * repeats its tests with three frame lengths, since a long frame means longer single moves. All
 * tests share one world and must clear it before the next scene is built.
 */
#include <gtest/gtest.h>
#include "engine/physics/Physics.h"
#include "engine/physics/Track.h"

namespace engine {

namespace {

// The expected resting places are computed from this radius, so it has to agree with the one the
// controller uses.
constexpr float radius = 0.2f, gravity = 17.444f;

/// Moves a car on simple roads. The parameter is the length of a frame in seconds.
class CharacterControllerTest : public testing::TestWithParam<float> {
protected:
    ~CharacterControllerTest() override { world.Clear(); }
    float Step() const { return GetParam(); }
    Vec3 Push() const { return {0, -0.01f * Step(), 0}; }  // the game adds this to every move on the ground

    // The first small push down lets the car find its ground, so that a test starts with a car
    // that knows it stands.
    CharacterController& Car(Vec3 at) {
        auto& car = Place("car", at).Add<CharacterController>();
        car.Move(Push());
        return car;
    }
    static Vec3 At(const Component& component) { return component.Owner().Position(); }
};

// The lengths are rounded to whole milliseconds and give the test names 8ms, 17ms and 100ms, which
// must differ from each other.
INSTANTIATE_TEST_SUITE_P(FrameLengths, CharacterControllerTest, testing::Values(1 / 120.0f, 1 / 60.0f, 0.1f),
                         [](const auto& info) { return std::to_string(int(std::round(1000 * info.param))) + "ms"; });

/// Disturbances during a drive. `wayLost` and `heightError` are the largest deviations, in blocks.
struct Drive {
    int sideContacts = 0, framesInTheAir = 0;
    float wayLost = 0, heightError = 0;
};

/// Moves a car as the game does: a small push down while on the ground, accumulated gravity in the air, the nose along the slope.
Drive DriveAlong(const Track& track, float speed, float step, float beside) {
    // The car starts one block along the track, which is why wanted starts at 1.
    const Vec3 ahead = headings[track.heading], aside = headings[(track.heading + 1) % 4];
    auto& car = Place("car", track.start + ahead + aside * beside).Add<CharacterController>();
    car.Move({0, -0.01f * step, 0});
    Drive drive;
    float falling = 0, wanted = 1;
    // The longest move is 6 * 0.1 = 0.6 blocks, so the car ends at most 1.0 block before the
    // track's count of blocks and never runs over the end.
    while (wanted < float(track.rises.size()) - 1.6f) {
        falling = car.IsGrounded() ? 0.01f : falling + gravity * step;
        car.Owner().SetEuler({ToDegrees(std::atan(track.Steepness(wanted))), 90.0f * float(track.heading), 0});
        drive.sideContacts += car.Move(ahead * speed * step - Vec3(0, falling * step, 0)).sides;
        drive.framesInTheAir += !car.IsGrounded();
        // Counts the full horizontal way on slopes too, so a car that climbs more slowly than it
        // drives on the flat shows up in wayLost.
        wanted += speed * step;

        const Vec3 way = car.Owner().Position() - track.start;
        const float done = glm::dot(way, ahead), steepness = track.Steepness(done);
        drive.wayLost = std::max(drive.wayLost, wanted - done);
        // The foot reaches 0.2 to each side, so within that distance of a bend it may rest on the
        // neighbouring slope. The margin of 0.3 leaves those places out.
        if (track.Steepness(done - 0.3f) != steepness || track.Steepness(done + 0.3f) != steepness) continue;  // near a change of slope
        // For a steepness of 1 this is 0.2 * (1.414 - 1) = 0.083: so far the lowest point of the
        // foot hangs above the slope while the foot touches it.
        const float foot = radius * (std::sqrt(1 + steepness * steepness) - 1);  // the round foot touches a slope beside its lowest point
        drive.heightError = std::max(drive.heightError, std::abs(way.y - foot - track.Height(done)));
    }
    return drive;
}

}  // namespace

TEST(Driving, NeverStumblesOnSlopesAndSeams) {
    std::vector<int> rises;
    // Each grade goes up three blocks and down three, with flat blocks between. The row added next
    // changes the slope at nearly every block. Both sum to zero, so the road ends at its starting
    // height.
    for (int grade : {1, 2, 3, 4}) rises.insert(rises.end(), {0, 0, grade, grade, grade, 0, 0, -grade, -grade, -grade, 0});
    rises.insert(rises.end(), {0, 1, 2, 3, 4, -4, -3, -2, -1, 4, -4, 3, -3, 0, 0, 0});
    struct Place {
        Vec3 start;
        float beside, roughness;
    };
    // The places are the middle of the road, the edge of a block, and a spot far from the origin,
    // where floats are coarser: near 313 their steps are about 0.00003.
    for (const Place& place : {Place{{0, 0, 0}, 0, 0}, Place{{0, 0, 0}, 0.5f, 0.004f}, Place{{313, -41, -287}, 0.23f, 0.001f}})
        for (int heading = 0; heading < 4; ++heading) {
            // At 0.5 beside the middle the car is on the edge of a road one block wide, so the
            // last but one argument becomes 2 there.
            const Track track{rises, heading, place.start, place.beside == 0.5f ? 2 : 1, place.roughness};
            track.Build();
            for (float step : {1 / 120.0f, 1 / 60.0f, 0.1f})
                for (float speed : {0.6f, 2.3f, 6.0f}) {
                    SCOPED_TRACE(testing::Message()
                                 << "heading " << heading << " beside " << place.beside << " step " << step << " speed " << speed);
                    // The nine cars of one track stay in the world until Clear. Later ones come to
                    // where earlier ones stopped, so cars must not count as obstacles to each
                    // other.
                    const Drive drive = DriveAlong(track, speed, step, place.beside);
                    EXPECT_EQ(drive.sideContacts, 0);
                    EXPECT_EQ(drive.framesInTheAir, 0);
                    EXPECT_LT(drive.wayLost, 0.02f);
                    EXPECT_LT(drive.heightError, 0.006f);
                }
            world.Clear();
        }
}

TEST(Driving, NoMoveLeadsThroughASolid) {
    // A fixed seed repeats the same yards and moves in each run, so the yard and move in a failure
    // message can be found again.
    std::mt19937 source(11);
    const auto chance = [&](float low, float high) { return std::uniform_real_distribution<float>(low, high)(source); };
    for (int yard = 0; yard < 20; ++yard) {
        AddBox(Place("floor", zero3), {0, -0.5f, 0}, {12, 1, 12});
        // Each wall is 1 thick along its own direction and 12 long across it. Its inner face lies
        // 4.5 from the centre.
        for (Vec3 side : headings) AddBox(Place("wall", side * 5.0f), {0, 1, 0}, {side.x != 0 ? 1 : 12, 4, side.z != 0 ? 1 : 12});
        for (int i = 0; i < 12; ++i)
            AddBox(Place("box", {chance(-4, 4), chance(0, 1.4f), chance(-4, 4)}), zero3, {chance(0.3f, 2), 0.5f, chance(0.3f, 2)});
        for (int i = 0; i < 6; ++i) {
            SceneObject& ramp = Place("ramp", {chance(-4, 4), 0.5f, chance(-4, 4)});
            ramp.SetEuler({0, chance(0, 360), 0});
            ramp.Add<RampCollider>();
        }
        auto& car = Place("car", {0, 3, 0}).Add<CharacterController>();
        for (int i = 0; i < 2000; ++i) {
            // The vertical part averages -0.075, so the car keeps sinking onto things while it is
            // shaken. Values in braces are drawn from left to right, which keeps the sequence
            // defined.
            car.Move({chance(-0.3f, 0.3f), chance(-0.4f, 0.25f), chance(-0.3f, 0.3f)});
            const Shape body = car.MakeShape();
            // The body's shape is given by its centre, the walker by its lowest point and full
            // height. A negative gap to a solid is the depth of the overlap.
            const Walker foot{body.centre - Vec3(0, body.half.y, 0), 2 * body.half.y, body.radius};
            float deepest = 0;
            for (BoxCollider* solid : world.FindComponents<BoxCollider>())
                deepest = std::max(deepest, -GapTo(solid->MakeShape(), foot).distance);
            ASSERT_LT(deepest, 0.05f) << "yard " << yard << " move " << i;  // the tolerance is for cars wedged between two boxes
            ASSERT_GT(car.Owner().Position().y, -0.01f) << "yard " << yard << " move " << i;
        }
        world.Clear();
    }
}

TEST_P(CharacterControllerTest, StandsStillAndIsPutAnywhere) {
    Track{std::vector<int>(12, 0)}.Build();
    auto& car = Place("car", zero3).Add<CharacterController>();
    AddBox(Place("model", {0, 0.2f, 0}, &car.Owner()), zero3, {0.4f, 0.4f, 0.6f});  // a car is not stopped by its own colliders
    // This move goes up as well as sideways by Step, so the loop below has to bring the car down
    // before it can stand.
    EXPECT_FALSE(car.Move(Vec3(Step())).sides) << "the first move of every car";
    for (int i = 0; i < 200 && !car.IsGrounded(); ++i) car.Move({0, -2 * Step(), 0});
    for (int i = 0; i < 200; ++i) {
        EXPECT_TRUE(car.Move(Push()).below);
        EXPECT_TRUE(car.Move(zero3).below) << "a stunned car still learns where it stands";
    }
    // After 400 moves the car must still be where the first move took it, at Step in x and z.
    EXPECT_NEAR(glm::length(At(car) - Vec3(Step(), 0, Step())), 0, 0.003f) << "no creeping";

    car.Owner().SetPosition({0, 0, -3});
    EXPECT_TRUE(car.Move(Push()).below);
    car.Owner().SetPosition({0, 2, -3});
    EXPECT_FALSE(car.Move(Push()).below);
    // Far below everything there is nothing to touch. Once set back on the road, even a move of
    // zero must find the ground.
    car.Owner().SetPosition({0, -999, 0});
    const auto parked = car.Move(Push());
    EXPECT_FALSE(parked.below || parked.sides);
    car.Owner().SetPosition({0, 0, -3});
    EXPECT_TRUE(car.Move(zero3).below);
}

TEST_P(CharacterControllerTest, JumpsAndLands) {
    Track{std::vector<int>(12, 0)}.Build();
    CharacterController& car = Car(zero3);
    float speed = 5.18f, top = 0;
    do {
        speed -= gravity * Step();
        const bool ground = car.Move({0, speed * Step(), -2 * Step()}).below;
        EXPECT_FALSE(ground && speed > 0) << "no ground on the way up";
        top = std::max(top, At(car).y);
    } while (!car.IsGrounded());
    // With frames of 0.1 s the upward speeds are 3.44 and 1.69, so the top is only about 0.51.
    // Shorter frames come nearer to 0.77, and 0.4 holds for all.
    EXPECT_GT(top, 0.4f);
    EXPECT_NEAR(At(car).y, 0, 0.003f);
}

TEST_P(CharacterControllerTest, StopsAtStepsButNotAtSeams) {
    for (float height : {1.0f, 0.5f, 0.25f, 0.03f}) {
        Track{std::vector<int>(8, 0)}.Build();
        AddBox(Place("wall", {0, 0, -4}), {0, height / 2, 0}, {1, height, 1});
        CharacterController& car = Car({0, 0, -1});
        bool stopped = false;
        // The steps add up to four blocks, which would take the car from -1 through the wall to -5
        // if nothing stopped it.
        for (float way = 0; way < 4; way += 4 * Step()) stopped |= car.Move(Push() + Vec3(0, 0, -4 * Step())).sides;
        EXPECT_EQ(stopped, height > 0.2f) << height;
        // The wall's face is at -4 + 0.5 = -3.5, and the car's centre stays one radius before it,
        // at -3.3.
        if (stopped) { EXPECT_NEAR(At(car).z, -3.5f + radius, 0.003f) << height; }
        world.Clear();
    }
}

TEST_P(CharacterControllerTest, FallsFromALedgeAndSlidesOffAnEdge) {
    Track{std::vector<int>(4, 0)}.Build();
    CharacterController& car = Car({0, 0, -3.1f});
    EXPECT_TRUE(car.IsGrounded());
    // The road ends at -3.5 and the foot reaches to -3.69 + 0.2 = -3.49. With its centre past the
    // edge the car must slide off, and the edge must not count as a side contact.
    car.Owner().SetPosition({0, 0, -3.69f});  // only the rim of its foot is still over the road
    float falling = 0;
    for (float time = 0; time < 2; time += Step()) {
        falling = std::min(falling + gravity * Step(), 8.0f);
        EXPECT_FALSE(car.Move({0, -falling * Step(), 0}).sides);
    }
    EXPECT_LT(At(car).y, -2);
}

TEST_P(CharacterControllerTest, SolidsThatSlideOrAppearBlockAtOnce) {
    Track{std::vector<int>(12, 0)}.Build();
    CharacterController& car = Car({0, 0, -2});
    BoxCollider& gate = AddBox(Place("gate", {0, 0, -2}), {2, 0.5f, 0}, one3);
    int pushes = 0;
    float at = 2;
    // The gate comes closer by Step each time and reaches the car once its centre is below 0.7.
    // The car asks for no sideways move, so it is the gate that shifts it.
    for (; at > 0.5f; at -= Step()) {
        gate.SetCentre({at, 0.5f, 0});
        pushes += car.Move(Push()).sides;
    }
    EXPECT_GT(pushes, 0);
    // The loop has lowered at once more after the last SetCentre, so the gate really stands at at
    // + Step.
    EXPECT_NEAR(At(car).x, at + Step() - 0.5f - radius, 0.003f);

    BoxCollider& door = AddBox(Place("door", {0, 0, -5}), {0, 0.5f, 0}, one3);
    car.Owner().SetPosition({0, 0, -4});
    car.Move({0, 0, -0.2f});
    // The door's face is at -4.5, so the car has to stop at -4.3, short of the -4.4 it asks for.
    EXPECT_TRUE(car.Move({0, 0, -0.2f}).sides);
    door.SetEnabled(false);
    EXPECT_FALSE(car.Move({0, 0, -0.4f}).sides);
    EXPECT_LT(At(car).z, -4.45f);
}

TEST_P(CharacterControllerTest, RidesOnAMovingBlockInsideASignVolume) {
    for (Vec3 speed : {Vec3(0, 1, 0), Vec3(0, -1, 0), Vec3(1, 0, 0), Vec3(0, 3, 0), Vec3(0, -3, 0)})
        for (bool carMovesFirst : {false, true}) {
            SceneObject& lift = Place("lift", zero3);
            AddBox(lift, {0, -0.5f, 0}, one3);
            AddBox(Place("sign", zero3, &lift), {0, 0.5f, 0}, one3, true);
            CharacterController& car = Car(zero3);
            for (float time = 0; time < 2; time += Step()) {
                CharacterController::Contacts contacts;
                // The car is not a child of the lift; both are moved by the same amount. Contacts
                // must hold whether the car makes its own move before or after that.
                if (carMovesFirst) contacts = car.Move(Push());
                lift.Move(speed * Step());
                car.Owner().Move(speed * Step());
                if (!carMovesFirst) contacts = car.Move(Push());
                EXPECT_TRUE(contacts.below && !contacts.sides);
                // The ray starts inside the sign's volume and still has to find the lift below it.
                EXPECT_EQ(Physics::Ray(At(car) + Vec3(0, 0.1f, 0), {0, -1, 0}, 0.3f).object, &lift);
            }
            world.Clear();
        }
}

TEST_P(CharacterControllerTest, RubbingAlongAWallIsNoContact) {
    Track{std::vector<int>(30, 0)}.Build();
    for (int i = 0; i < 30; ++i)
        for (int side : {-1, 1}) AddBox(Place("wall", {side, 0, -i}), {0, 0.5f, 0}, one3);
    CharacterController& car = Car({0, 0, -1});
    // The sideways part presses the car against the right wall, whose face is at 0.5, while it
    // should lose hardly any way forward. Seams between the wall blocks must not catch it.
    for (float way = 0; way < 8; way += 4 * Step()) car.Move(Push() + Vec3(Step(), 0, -4 * Step()));
    EXPECT_NEAR(At(car).x, 0.5f - radius, 0.004f) << "slides along";
    EXPECT_LT(At(car).z, -8.8f);
    // The car still touches the wall from the first drive, but no longer pushes against it. It
    // gets to about -25, within the 30 blocks.
    for (float way = 0; way < 16; way += 4 * Step()) EXPECT_FALSE(car.Move(Push() + Vec3(0, 0, -4 * Step())).sides);
}

}  // namespace engine
