// What a player sees of a car: animations, reactions, items, its pet.
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/BlobShadow.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/car/TestCar.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/car/looks/InGameShadowManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"
#include "modes/pet/PetControl.h"
#include "net/records/people/DUserMe.h"
#include "world/timing/CTSAnimation.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;
using Base = TYPE_CAR_BODY_BASE_ANIM;
using Extra = TYPE_CAR_BODY_EXTRA_ANIM;

/// A car that has just started.
struct CarLooks : TestCar {
    // The road has to be there before Start(), and body can be fetched only afterwards, because it
    // is taken from the car that Start() sets up. The half second of driving brings the car past
    // its first frames, so that a test finds it running.
    void Begin() {
        Road({0, 0, 0}, 0, 40);
        Start();
        Drive(0.5f);
        body = car->bodyAnim.Get();
    }
    // The hit goes out as an event instead of a call on the car, so a test that uses it also
    // checks that the car is listening.
    void Hit() { G::DispatchEvent(EventCreator::HitObstacleEvent(Vec3(0), 1, 1, true, TYPE_OBSTACLE_GFX::commonHit)); }

    // Null until Begin() has run. It is a plain pointer into the car and must not be used once the
    // car is destroyed.
    CarBodyAnimation* body = nullptr;
};

TEST_F(CarLooks, ClipsComeAndGo) {
    Begin();
    EXPECT_TRUE(body->IsPlaying(Base::Run));
    car->JumpSingle();
    EXPECT_TRUE(body->IsPlaying(Extra::Jump));
    ASSERT_TRUE(DriveUntil([&] { return body->IsPlaying(Base::Run); }));

    // A skill keeps the body to itself: the crash asked for meanwhile must not show. When the
    // skill stops, Run has to come back without being asked for.
    body->PlaySkill();
    body->Play(Extra::Crash);
    EXPECT_TRUE(body->IsPlaying(Base::Skill));
    body->StopSkill();
    EXPECT_TRUE(body->IsPlaying(Base::Run));

    // The energy must be gone before the hit, since crying is the reaction to a hit with nothing
    // left.
    param->energy->Reset(0);
    Hit();
    EXPECT_TRUE(body->IsPlaying(Extra::Cry));
    Drive(3);
    body->Play(Base::Pause);
    EXPECT_TRUE(body->IsPlaying(Extra::Cry)) << "it cries until there is hope";
    // One unit of energy ends the crying. The clip that follows is the Pause that was refused
    // above, not Run, so a refused request has to be remembered.
    param->energy->Incr(1);
    EXPECT_TRUE(body->IsPlaying(Base::Pause)) << "what it was told meanwhile";
    // With energy back, Cry has to be forced in here. The second ForcePlay must then get through
    // at once, where a plain Play(Base::Pause) had to wait.
    body->ForcePlay(Extra::Cry, false);
    body->ForcePlay(Base::Pause, true);
    EXPECT_TRUE(body->IsPlaying(Base::Pause)) << "force opens a lock";
}

TEST_F(CarLooks, ReactionsMoveItAndEnd) {
    Begin();
    AnimationManager& reactions = *car->mgrAnimation;
    EffectEnvironment& effect = *param->effect;
    // A reaction that lasts 0 seconds must not count as running, or the car could not jump because
    // of nothing.
    reactions.PlayAnimation(0, "Shake", engine::Wrap::once);
    EXPECT_FALSE(effect.hasTween);
    reactions.PlayAnimation(1, "Spin", engine::Wrap::once);
    EXPECT_TRUE(effect.hasTween && car->modelAnim->IsPlaying("Spin"));
    EXPECT_FALSE(car->JumpAvailable());
    reactions.PlayAnimation(1, "Spin", engine::Wrap::once);
    EXPECT_TRUE(car->modelAnim->IsPlaying("Spin")) << "hit again, it spins again";

    // The first slip would end after 0.4 seconds, the second, begun at 0.2, ends at 0.6. The check
    // at 0.5 falls between the two, where a late end of the first would wrongly stop its
    // successor.
    reactions.CreateTween_Slip(0.4f, 0.3f);
    Drive(0.2f);
    reactions.CreateTween_Slip(0.4f, -0.3f);
    Drive(0.3f);
    EXPECT_TRUE(reactions.IsRunning(TYPE_CAR_TWEEN::spin)) << "the end of the first one does not end the second";
    Drive(0.2f);
    // The second slip ends 0.3 beside the middle of the road, however far the first had already
    // pushed the car the other way.
    EXPECT_NEAR(car->Position().x, -0.3f, 0.01f);
    EXPECT_TRUE(effect.hasTween) << "it still spins";
    // This makes 1.2 seconds since the spin of 1 second began, so now the last reaction is over
    // too.
    Drive(0.5f);
    EXPECT_FALSE(effect.hasTween);
    // The w of a rotation is the cosine of half its angle, so 0.999 allows a tilt of about 5
    // degrees.
    EXPECT_GT(car->modelTransform->LocalRotation().w, 0.999f) << "upright again";

    // The same overlap as with the slips: at 0.5 seconds the first would have ended at 0.4, while
    // the second runs until 0.7. The paused second must not use up the 0.2 that are left, and 0.3
    // more then end it.
    reactions.CreateTween_Fake(0.4f);
    Drive(0.3f);
    reactions.CreateTween_Fake(0.4f);
    Drive(0.2f);
    EXPECT_TRUE(effect.hasTween);
    Game::isPaused = true;
    Drive(1);
    EXPECT_TRUE(effect.hasTween) << "a pause holds it";
    Game::isPaused = false;
    Drive(0.3f);
    EXPECT_FALSE(effect.hasTween);
}

TEST_F(CarLooks, AShieldGivesWayToOtherItems) {
    Begin();
    // The rows depend on their order, as each goes on with what the last one left. The shield from
    // before the loop survives the fever, a second shield does not add to it, the magnet takes it
    // away, and the giant finds none. Where a shield is replaced or given up, a momentary
    // protection follows.
    struct {
        TYPE_ITEM item;
        int shields;
        bool isSafe;
    } const cases[]{{TYPE_ITEM::fever, 1, false}, {TYPE_ITEM::shield, 1, true}, {TYPE_ITEM::magnet, 0, true}, {TYPE_ITEM::giant, 0, false}};
    car->UseItem(TYPE_ITEM::shield);
    for (auto [item, shields, isSafe] : cases) {
        // Without this the protection from the magnet row would still be on in the giant row,
        // which expects none.
        param->status->momentaryShieldDuration = 0;
        car->UseItem(item);
        EXPECT_EQ(param->shield->count, shields);
        EXPECT_EQ(param->status->IsMomentaryShield(), isSafe);
    }
    // The result is the time the item lasts: a coin has none, a fever has 2.5 seconds of its own,
    // and a time that is passed in wins over that.
    EXPECT_EQ(car->UseItem(TYPE_ITEM::coin), 0);
    EXPECT_FLOAT_EQ(car->UseItem(TYPE_ITEM::fever), 2.5f);
    EXPECT_FLOAT_EQ(car->UseItem(TYPE_ITEM::fever, 3, 0), 3);
}

TEST_F(CarLooks, BlinksOnlyUntilItHasArrived) {
    Begin();
    engine::SceneObject& part = *car->modelTransform->Child("body/Body");
    auto hiddenFrames = [&] {
        int hidden = 0;
        // The comma makes the frame run first, so the part is looked at after it has been updated.
        for (int i = 0; i < 30; ++i) Frame(), hidden += !part.IsActive();
        return hidden;
    };
    // The fever of 0.1 seconds is over after 0.2, and the blinking counted here is what comes
    // after it. More than 5 hidden frames of 30 leaves the exact rhythm open.
    param->fever->Use(0.1f, 3);
    Drive(0.2f);
    EXPECT_GT(hiddenFrames(), 5);
    // Zero hidden frames also means that a part which was switched off at this very moment must be
    // switched on again.
    car->OnGameOver(true);
    EXPECT_EQ(hiddenFrames(), 0);
}

TEST_F(CarLooks, ThePlayersOwnCarIsDrawnInFullOnEveryMachine) {
    Begin();
    const auto parts = car->modelTransform->GetAllBelow<engine::MeshRenderer>(true);
    // all_of is true for an empty list, so without this check the test would pass for a car with
    // no parts.
    EXPECT_FALSE(parts.empty());
    EXPECT_TRUE(std::ranges::all_of(parts, &engine::MeshRenderer::staysFine));
}

TEST_F(CarLooks, EverybodyKnowsWhoseColliderItIs) {
    Begin();
    const IdentityQuery& who = IdentityQuery::instance();
    EXPECT_TRUE(who.IsCarActor(*car->GetCollider()));
    EXPECT_EQ(who.GetCarControl(*car->GetCollider()), car.Get());
    EXPECT_FALSE(who.GetObstacle(*car->GetCollider()));
    // A collider that belongs to no car must be answered with nothing, not with the nearest or
    // last car.
    auto& other = world.Create("other").Add<engine::BoxCollider>();
    EXPECT_FALSE(who.IsCarActor(other) || who.GetCarControl(other));
}

/// The player has a pet.
struct Pets : CarLooks {
    // All this has to be in place before Begin(), because the pet comes with the car that is
    // started there.
    Pets() {
        G::ME = std::make_shared<DUserMe>();
        G::ME->pet = std::make_shared<DPet>();
        G::ME->pet->mid = 1;
        rule.usePet = true;
    }
    // G::ME is global and would hand this player and the pet on to the next test.
    ~Pets() override { G::ME = nullptr; }
};

TEST_F(Pets, FollowTheirCar) {
    Begin();
    ASSERT_TRUE(car->ctlPet);
    engine::SceneObject& pet = car->ctlPet->Owner();
    Drive(2);
    // The car drives towards smaller z, so the pet is behind it at a larger one. The distance is
    // 0.5 at rest plus what the car covers in a quarter of a second at 2.3, which is 0.575,
    // together 1.075.
    EXPECT_NEAR(pet.Position().z - car->Position().z, 0.5f + 2.3f / 4, 0.1f) << "a quarter of a second late";
    EXPECT_NEAR(pet.Position().y, 0, 0.01f);
    // Once the car stands, the delay no longer counts and only the 0.5 is left.
    param->move->Pause();
    Drive(2);
    EXPECT_NEAR(pet.Position().z - car->Position().z, 0.5f, 0.01f);
    // The pet looks along its negative forward axis, and the car lies in the direction of negative
    // z.
    EXPECT_NEAR(glm::dot(-pet.Forward(), Vec3(0, 0, -1)), 1, 0.01f) << "it looks at the car";
    car->Hide();
    EXPECT_FALSE(pet.Child("model")->IsActive());
    // The frame lets the destruction take effect. Afterwards the reference to the car must be
    // empty and the pet gone with it.
    car->Destroy();
    Frame();
    EXPECT_FALSE(car || world.Find("Pet"));
}

TEST_F(Pets, ThrowNoShadowAtTheLowestQualityAndNeitherDoesTheCar) {
    Begin();
    for (const float quality : {UserStorage::QUALITY_VERY_LOW, UserStorage::QUALITY_LOW}) {
        G::DispatchEvent(EventCreator::ChangeGameQuality(quality));
        // Each of these calls could switch a shadow on again, above all the way back from half to
        // full alpha. At the lowest quality none may do so; one step higher there are two, for car
        // and pet.
        car->SetShadowActive(true);
        car->ctlPet->SetAlpha(0.5f);
        car->ctlPet->SetAlpha(1);
        EXPECT_EQ(engine::BlobShadow::Active().size(), quality == UserStorage::QUALITY_LOW ? 2u : 0u);
    }
}

TEST_F(CarLooks, ShadowsStayAboveTheirOwners) {
    engine::SceneObject &owner = world.Create("owner"), &lamp = world.Create("lamp", &owner);
    owner.SetPosition({1, 0, 0});
    lamp.SetLocalPosition({0, 5, 0});
    auto& projector = lamp.Add<engine::BlobShadow>();
    auto* data = InGameShadowManager::AddPimloShadow(projector, owner);
    ASSERT_TRUE(data);
    EXPECT_FALSE(InGameShadowManager::AddPetShadow(projector, owner)) << "it has one";
    // The lamp keeps its offset of 5 above the owner: from (1, 5, 0) it must follow to (4, 6, 0).
    owner.SetPosition({4, 1, 0});
    Frame();
    EXPECT_EQ(lamp.Position(), Vec3(4, 6, 0));
    // Despite its own name, giant changes the record that data points to: 5 becomes 11.54 there,
    // and Restore() brings the 5 back.
    PimloProjectorData giant(*data);
    giant.ChangeIntoGiant();
    EXPECT_FLOAT_EQ(data->relativePos.y, 11.54f);
    giant.Restore();
    EXPECT_FLOAT_EQ(data->relativePos.y, 5);
}
