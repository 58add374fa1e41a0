/*
 * Adjusts a car's speed and pitch to the slope below it. The constructor maps slope blocks to
 * grades; CheckGround() then looks up the block under the car, sets `currIdx` and starts a
 * rotation, which ApplyRotation() plays frame by frame. Both CalcSpeed() overloads rely on the
 * `currIdx` left by the last check.
 */
#include "modes/motion/moves/SlopeParam.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/text/Pattern.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "world/stage/StageSetting.h"

namespace pimlo {

using engine::RoundToInt;
using engine::SceneObject;

SlopeParam::SlopeParam(ParamControl& ctlParam) : ctlParam(ctlParam) { InitSlopeInfos(); }

// The first two digits after an underscore in a block's name are its grade: "_03" gives 3. Without
// a stage or a road the map stays empty, and the floor counts as level everywhere.
void SlopeParam::InitSlopeInfos() {
    static const engine::Pattern reRoadSlopeParser(R"(_(\d\d))");
    auto* stage = engine::world.FindComponent<StageSetting>();
    SceneObject* road = stage ? stage->Owner().Child("_Road") : nullptr;
    if (!road) return;
    for (SceneObject& block : road->Children()) {
        if (!block.name.starts_with("P_Road_Slope") || block.name.find("_00") != std::string::npos) continue;
        const auto match = reRoadSlopeParser.Find(block.name);
        const int grade = match ? engine::ParseInt((*match)[1]).value_or(0) : 0;
        if (grade >= 1 && grade <= int(ANGLE_LIST.size())) slopeInfos[block.id] = grade;
    }
}

void SlopeParam::Reset() {
    rotation.active = false;
    currIdx = 0;
    currAngle = 0;
}

// Downhill angles are written as 360 minus the slope: grade 2 gives 26.57, grade -2 gives 333.43.
static float AngleOf(int grade) {
    if (grade == 0) return 0;
    const float angle = SlopeParam::ANGLE_LIST[std::size_t(std::abs(grade) - 1)];
    return grade > 0 ? angle : 360 - angle;
}

float SlopeParam::CalcSpeed(float speed, float gearAcc) const {
    if (currIdx <= 0) return speed;
    const float lost = ctlParam.setting->slopeDecList[std::size_t(currIdx - 1)] * gearAcc * ctlParam.world->groundFriction;
    const float slowed = speed - lost * Game::DeltaTime();
    // The climb alone cannot bring the speed down to 0.6: at 0.61 a loss of 0.02 is dropped, and a
    // car that is already slower keeps its speed.
    return slowed > std::min(0.6f, speed) ? slowed : speed;
}

float SlopeParam::CalcSpeed(float speed) const {
    if (currIdx == 0) return speed;
    const std::size_t grade = std::size_t(std::abs(currIdx) - 1);
    return speed * ANGLE_COS_LIST[grade] * (currIdx < 0 ? ctlParam.setting->slopeAccList[grade] : 1);
}

void SlopeParam::CheckGround(SceneObject& car, int currDirIdx) {
    const float pitch = car.Euler().x;
    int grade = currIdx;
    float angle = pitch;
    if (auto floor = engine::Physics::Ray(car.Position() + Constants::VEC_UP_0d5, -engine::up3, 1, Constants::LAYER_FLOOR)) {
        grade = 0;
        if (auto found = slopeInfos.find(floor.object->id); found != slopeInfos.end()) {
            // A block turned the same way as the car's heading is a climb; with any other heading
            // it counts as a descent.
            grade = ToDirIndex(floor.object->Rotation()) == currDirIdx ? found->second : -found->second;
            angle = AngleOf(grade);
        }
    }
    if (grade != currIdx) {
        currIdx = grade;
        Tilt(angle, pitch);
    }
    // A running rotation is left to finish, or the frequent checks would keep restarting its
    // easing.
    if (Active()) return;
    // A jump or a collision may have left the car at another pitch.
    if (currIdx == 0 ? angle != 0 : RoundToInt(pitch) != RoundToInt(AngleOf(currIdx))) Tilt(AngleOf(currIdx), pitch);
}

void SlopeParam::Tilt(float angle, float pitch) {
    const float most = ctlParam.setting->slopeMotionDuration;
    const float way = std::abs(angle - MathUtil::ToPositiveAngle(pitch));
    currAngle = angle;
    // A way of 45 degrees or more takes the full duration, less takes a share: a climb from 0 to
    // 26.57 takes 0.59 of it.
    rotation.Start({pitch, 0, 0}, {angle, 0, 0}, std::min(most * way / 45, most));
}

void SlopeParam::ApplyRotation(SceneObject& car) {
    if (!Active()) return;
    rotation.Advance(Game::DeltaTime());
    // Yaw and roll are read back from the car, so a turn made in the same frame is kept.
    const engine::Vec3 angles = car.Euler();
    car.SetEuler({engine::ToEuler(rotation.now).x, angles.y, angles.z});
}

}  // namespace pimlo
