/*
 * Sets the scene for tests of hazards: the constructor lays a straight road, starts the car and
 * lets it drive before a test begins. Obstacles are written as template text, parsed and
 * instantiated far down that road, while plain trigger boxes are created without a template. A
 * test then moves the car onto an obstacle for a single frame or drives it through, reads the
 * energy that is left and can reset the car's parameters before the next encounter.
 */
#include "hazards/TestHazards.h"
#include "core/constants/Constants.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Split.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;

TestHazards::TestHazards() {
    Road({0, 0, 0}, 0, 100);
    Start();
    Drive(2);
}

Obstacle& TestHazards::Put(const std::string& fields, const std::string& behaviours, int heading) {
    static int count = 0;
    // The number gives each call a resource path of its own, Test/Made1, Test/Made2 and so on, so
    // Load finds the text just added and not an earlier obstacle.
    const std::string name = "Made" + std::to_string(++count);
    std::string text = "folder Test\n" + name + R"( tag=obstacle
    + BoxCollider centre=0,0.3,0 size=0.5,0.6,0.5 trigger=1
    + Obstacle )" + fields +
                       "\n        behaviours\n";
    for (std::string_view behaviour : engine::Split(behaviours, ";")) {
        if (!behaviour.empty()) text += "            - " + std::string(behaviour) + "\n";
    }
    engine::Problems problems;
    engine::Template::AddText(text + "    model\n    Sparks active=0\n", problems);
    for (const std::string& line : problems.lines) ADD_FAILURE() << line;
    const auto* made = engine::Resources::Load<engine::Template>("Test/" + name);
    return *made->Instantiate({0, 0, -50}, Constants::ROTATIONS[std::size_t(heading)], track).Get<Obstacle>();
}

SceneObject& TestHazards::PutPlate(Vec3 at, int heading, Vec3 size) {
    SceneObject& object = engine::world.Create("sign", track);
    object.Place(at, Constants::ROTATIONS[std::size_t(heading)]);
    auto& box = object.Add<engine::BoxCollider>();
    box.SetSize(size);
    box.SetTrigger(true);
    return object;
}

void TestHazards::Touch(const Obstacle& obstacle, float height) {
    car->Owner().SetPosition(obstacle.Position() + Vec3(0, height, 0));
    Frame();
}

void TestHazards::Meet(const Obstacle& obstacle) {
    const Vec3 at = obstacle.Position();
    // The car drives towards negative z. For an obstacle at z = -50 it starts at -49.3 and goes on
    // until it is below -50.7, or until CancelUpdate() holds, since it might never get past then.
    car->Owner().SetPosition(at + Vec3(0, 0, 0.7f));
    DriveUntil([&] { return car->Position().z < at.z - 0.7f || car->CancelUpdate(); });
}

// Resets parameters and animations but not the position, which Touch and Meet set themselves.
void TestHazards::Recover() {
    CarSetting& setting = *param->setting;
    setting.obstacleIgnoreProb = 0;
    setting.obstacleCrashProb.clear();
    setting.obstacleEffectScale.clear();
    param->isGiantMode = false;
    param->fever->Reset();
    param->shield->count = 0;
    param->status->Reset();
    param->energy->Reset(6);
    param->move->speed = 2;
    car->mgrAnimation->ClearAll();
}

int TestHazards::Energy() const { return param->energy->remains; }
