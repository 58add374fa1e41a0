/*
 * Checks which enter, stay and leave callbacks are told when colliders move, change, are switched
 * or vanish. An Ear on an object counts the callbacks, and contacts are compared when the world
 * runs a frame, so each test changes something, steps, and then reads the counts. The last test
 * lets a handler alter the world in the middle of the telling and fixes how many callbacks still
 * follow.
 */
#include <gtest/gtest.h>
#include <functional>
#include "engine/physics/Physics.h"
#include "engine/physics/Track.h"
#include "engine/template/Describe.h"

namespace engine {

namespace {

/// Counts the trigger callbacks and calls `answer` in each.
class Ear : public Component {
public:
    struct Description;
    void OnTriggerEnter(Collider& other) override { ++entered, Answer(other); }
    void OnTriggerStay(Collider& other) override { ++stayed, Answer(other); }
    void OnTriggerExit(Collider& other) override { ++left, Answer(other); }
    void Answer(Collider& other) {
        // No callback may reach an object that is switched off, not even one switched off earlier
        // in the same frame.
        EXPECT_TRUE(Owner().IsActive());
        if (answer) answer(other);
    }
    int entered = 0, stayed = 0, left = 0;
    std::function<void(Collider&)> answer;
};
DESCRIBE(Ear) {}

/// A car, and a sign with a trigger two blocks ahead of it.
class ContactTest : public testing::Test {
protected:
    ContactTest() {
        // The frames before and after the setup let the world take in the new objects while car
        // and sign are still apart.
        world.Frame(0);
        car.Add<CharacterController>();
        sign.SetPosition({0, 0, -2});
        world.Frame(0);
    }
    ~ContactTest() override { world.Clear(); }
    void Step() { world.Frame(1 / 60.0f); }

    // The order of these members matters: volume is built on sign and ear on car, so the objects
    // must be created first.
    SceneObject& car = world.Create("car");
    SceneObject& sign = world.Create("sign");
    BoxCollider& volume = AddBox(sign, {0, 0.5f, 0}, one3, true);
    Ear& ear = car.Add<Ear>();
};

}  // namespace

TEST_F(ContactTest, ATriggerThatChangesAroundTheCarReportsOneEnterAndOneLeave) {
    // Twenty moves of 0.1 bring the car two blocks ahead, to the middle of the sign.
    for (int i = 0; i < 20; ++i) car.Move({0, 0, -0.1f}), Step();
    for (int i = 0; i < 50; ++i) {
        // The size swings between 0.35 and 1.05 while the centres stay within about 0.1 of each
        // other, so the overlap never breaks. Changing the shape must not end the contact and
        // begin another.
        const float size = 0.7f + 0.35f * std::sin(float(i) * 0.7f);
        volume.SetSize({size, 1, size});
        sign.SetPosition({0.05f * std::sin(float(i)), 0, -2});
        sign.SetEuler({0, 13.0f * float(i), 0});
        car.SetPosition({0, 0, -2 + 0.05f * std::cos(float(i))});
        Step();
    }
    EXPECT_EQ(ear.entered, 1);
    EXPECT_EQ(ear.left, 0);
    EXPECT_GE(ear.stayed, 50);
    for (int i = 0; i < 20; ++i) car.Move({0, 0, -0.1f}), Step();
    EXPECT_EQ(ear.entered, 1);
    EXPECT_EQ(ear.left, 1);
}

TEST_F(ContactTest, WhatEndsBecauseASideIsSwitchedOffReportsNoLeave) {
    car.SetPosition({0, 0, -2});
    Step();
    EXPECT_EQ(ear.entered, 1);
    // Switching off drops the contact silently. Switching on again counts as a fresh enter, even
    // when both happen before the next frame.
    volume.SetEnabled(false);
    Step();
    volume.SetEnabled(true);
    Step();
    EXPECT_EQ(ear.entered, 2) << "switched on while it overlaps";
    sign.SetActive(false);
    sign.SetActive(true);
    Step();
    EXPECT_EQ(ear.entered, 3) << "off and on within one frame";
    world.Destroy(sign);
    Step();
    Step();
    EXPECT_EQ(ear.entered, 3);
    EXPECT_EQ(ear.left, 0);
}

TEST_F(ContactTest, WhatIsSwitchedOnIsMetEvenByThingsThatNeverMove) {
    Ear& rock = Place("rock", {0, 0.5f, 5}).Add<Ear>();
    AddBox(rock.Owner(), zero3, one3);
    BoxCollider& trap = AddBox(Place("trap", {0, 0.5f, 5}), zero3, one3, true);
    Step();
    EXPECT_EQ(rock.entered, 0) << "made around each other, and still: nobody watches them";
    // Being switched on makes a collider worth testing again, which is what brings the first
    // report here.
    trap.SetEnabled(false);
    Step();
    trap.SetEnabled(true);
    Step();
    EXPECT_EQ(rock.entered, 1);
}

TEST_F(ContactTest, ContactsFollowMovingParentsAndMeetOtherTriggers) {
    SceneObject& lane = Place("lane", zero3);
    sign.SetParent(&lane);
    Ear& signsEar = sign.Add<Ear>();
    auto& magnet = Place("magnet", {0, 0.9f, 0}, &car).Add<SphereCollider>();
    magnet.SetTrigger(true);
    magnet.SetRadius(0.3f);
    Step();
    EXPECT_EQ(signsEar.entered, 0);
    // The magnet is 1.5 away from the sign's nearest face, so a radius of 0.3 misses it and 1.9
    // reaches it. The car's own controller is switched off to leave the magnet as the only
    // partner.
    magnet.SetRadius(1.9f);
    car.Get<CharacterController>()->SetEnabled(false);
    Step();
    EXPECT_EQ(signsEar.entered, 1) << "two triggers";
    EXPECT_EQ(ear.entered, 0) << "told to the object that carries the collider, not to its parent";
    // Only the parent moves. The sign goes up by 5 with it, out of the magnet's reach.
    lane.SetPosition({0, 5, 0});
    Step();
    EXPECT_EQ(signsEar.left, 1);
    lane.SetPosition({0, 0, 2});
    // Switched on again, the controller meets both the sign and the magnet that surrounds it.
    car.Get<CharacterController>()->SetEnabled(true);
    Step();
    EXPECT_EQ(signsEar.entered, 3) << "the magnet and the car";
    EXPECT_EQ(ear.entered, 2) << "both sides hear: the sign and the car's own magnet";
}

TEST_F(ContactTest, ThingsThatDoNotConcernEachOtherStaySilent) {
    Ear& other = Place("other", {0, 0, -2}).Add<Ear>();
    AddBox(other.Owner(), {0, 0.5f, 0}, one3);
    other.Owner().SetLayer(7);
    sign.SetLayer(8);
    Physics::IgnoreLayers(7, 8);
    for (int i = 0; i < 3; ++i) other.Owner().Move({0, 0, 0.01f}), Step();
    EXPECT_EQ(other.entered, 0) << "layers that ignore each other";
    // The setting would outlast this test, so it is taken back. The contact is then reported
    // although neither object moved since the last frame.
    Physics::IgnoreLayers(7, 8, false);
    Step();
    EXPECT_EQ(other.entered, 1);
    // The car now overlaps the sign, a trigger, and the other solid. Only the pair with the
    // trigger is told, which gives ear its single enter.
    car.SetPosition({0, 0, -2});
    Step();
    EXPECT_EQ(other.entered, 1) << "two solids";
    EXPECT_EQ(ear.entered, 1);
}

/// A car touches six signs at once, and the handler of the first contact changes the world under the others.
TEST(Contacts, HandlersMayChangeEverything) {
    struct Crossing {
        SceneObject& car = Place("car", {0, 0, -2});
        std::vector<SceneObject*> signs;
        void Spawn(int count) {
            for (int i = 0; i < count; ++i) AddBox(*signs.emplace_back(&Place("sign", {0, 0, -2})), {0, 0.5f, 0}, one3, true);
        }
    };
    struct Case {
        const char* name;
        void (*act)(Crossing&, Collider& sign);
        // The first number counts callbacks in the frame of the first contact, the second those in
        // the frame after. A 1 means the five other contacts are dropped once a side is gone or
        // off.
        int told, toldInNextFrame;
    };
    const Case cases[] = {
        {"destroys the car", [](Crossing& c, Collider&) { world.Destroy(c.car); }, 1, 0},
        {"destroys the car at once", [](Crossing& c, Collider&) { world.DestroyNow(c.car); }, 1, 0},
        {"destroys the signs",
         [](Crossing& c, Collider&) {
             for (auto* sign : c.signs) world.DestroyNow(*sign);
         },
         1, 0},
        {"switches the car off", [](Crossing& c, Collider&) { c.car.Get<Collider>()->SetEnabled(false); }, 1, 0},
        {"hides the car", [](Crossing& c, Collider&) { c.car.SetActive(false); }, 1, 0},
        {"hides the signs",
         [](Crossing& c, Collider&) {
             for (auto* sign : c.signs) sign->SetActive(false);
         },
         1, 0},
        {"drives away",
         [](Crossing& c, Collider&) {
             c.car.SetPosition({50, 0, 0});
         },
         6, 6},
        {"makes many more", [](Crossing& c, Collider&) { c.Spawn(500); }, 6, 506},
        {"shrinks the sign", [](Crossing&, Collider& sign) { static_cast<BoxCollider&>(sign).SetSize(Vec3(0.1f)); }, 6, 6},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        Crossing crossing;
        crossing.Spawn(6);
        crossing.car.Add<CharacterController>();
        // Lives outside the Ear, so the count survives when the handler destroys the car.
        int told = 0;
        crossing.car.Add<Ear>().answer = [&](Collider& sign) {
            if (++told == 1) each.act(crossing, sign);
        };
        world.Frame(0);  // objects that have not moved are not tested for contacts
        crossing.car.Move({0, 0, 0.01f});
        world.Frame(0);
        EXPECT_EQ(told, each.told);
        // Starting from 1 keeps the handler from seeing a first call again, so it acts only once;
        // the check subtracts this 1.
        told = 1;
        world.Frame(0);
        EXPECT_EQ(told - 1, each.toldInNextFrame);
        world.Clear();
    }
}

}  // namespace engine
