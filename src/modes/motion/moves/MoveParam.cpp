/*
 * Keeps the heading and forward speed of a car. UpdateSpeedWith advances speed each frame and
 * derives speedFinal, which CalcVelocity uses on the ground, while IncrSpeed sets both at once.
 * These methods end in CheckGear, whose gearAcc serves as the acceleration of the next update
 * outside a fever.
 */
#include "modes/motion/moves/MoveParam.h"
#include <algorithm>
#include <iterator>
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"

namespace pimlo {

using engine::Vec3;

MoveParam::MoveParam(ParamControl& ctlParam) : ctlParam(ctlParam) { Reset(0, 0.9f * ctlParam.setting->speedMax); }

void MoveParam::Reset(int dir, float to) {
    Resume();
    SetDirIdx(dir, ctlParam.ctlCar.Position(), ctlParam.ctlCar.bodyBounds);
    speed = speedFinal = to;
    CheckGear();
}

void MoveParam::SetDirIdx(int to, Vec3 pos, const CarBounds& bounds) {
    dirIdx = to;
    dirY = float(to * 90);
    dir = Constants::DIRECTIONS[std::size_t(to)];
    useX = to % 2 == 0;
    // For even headings x runs across the lane. At x 2.2 with halfWidth 0.3 the lane is 2 and the
    // limits are 1.8 and 2.2.
    const float lane = float(engine::RoundToInt(useX ? pos.x : pos.z));
    const float free = 0.5f - bounds.halfWidth;  // room on each side of the car
    float(&limits)[2] = useX ? positionLimitX : positionLimitZ;
    limits[0] = lane - free;
    limits[1] = lane + free;
}

void MoveParam::Pause() {
    active = false;
    if (ctlParam.isActor) Game::carPaused = true;
}

void MoveParam::Resume() {
    active = true;
    if (ctlParam.isActor) Game::carPaused = false;
}

void MoveParam::UpdateSpeedWith(bool jump, bool turn) {
    const CarSetting& setting = *ctlParam.setting;
    const float seconds = Game::DeltaTime();
    if (ctlParam.energy->remains <= 0) {
        speed -= setting.dec * seconds;
        if (speed < setting.speedMin) speed = 0;
    } else if (active) {
        if (!jump && !turn) {
            const FeverParam& fever = *ctlParam.fever;
            acc = (fever.active ? fever.acc : gearAcc) * ctlParam.world->groundFriction;
            if (ctlParam.isHold) acc *= 2;
            speed = ctlParam.slope->CalcSpeed(speed + acc * seconds, gearAcc);
        }
        // Also applies in jumps and turns, so the speed drops to the lower limit when a fever or
        // combo bonus ends.
        speed = std::clamp(speed, setting.speedMin, SpeedMax());
    }
    // Overrides the speed found above, even the limits and the slowing without energy.
    if (lockSpeed > 0) speed = lockSpeed;
    speedFinal = active ? speed : 0;
    CheckGear();
}

void MoveParam::IncrSpeed(float amount) { SetSpeed_Internal(speed + amount); }

void MoveParam::IncrSpeed(float amount, float min) {
    // With min 4, a decrease of 3 takes speed 5 to 4, while a speed of 3 stays as it is.
    if (amount > 0 || speed + amount > min) {
        SetSpeed_Internal(speed + amount);
    } else if (speed > min) {
        SetSpeed_Internal(min);
    }
}

void MoveParam::SetSpeed_Internal(float to) {
    speed = speedFinal = std::clamp(to, ctlParam.setting->speedMin, SpeedMax());
    CheckGear();
}

float MoveParam::SpeedPercent() const { return engine::Clamp01(speed / ctlParam.setting->speedMax); }

float MoveParam::SpeedMax() {
    const CarSetting& setting = *ctlParam.setting;
    const auto& bonus = setting.comboSpeedList;
    const int count = ctlParam.combo->count;
    // Combo 1 uses entry 0, and a combo longer than the list uses the last one.
    comboSpeed = count < 1 || bonus.empty() ? 0 : bonus[std::min(std::size_t(count), bonus.size()) - 1] * (1 + setting.comboSpeedScale);
    // Not below speedMin, because std::clamp needs its upper limit to be at least the lower one.
    return std::max(setting.speedMin, (ctlParam.fever->active ? ctlParam.fever->speedMax : setting.speedMax) + comboSpeed);
}

void MoveParam::CheckGear() {
    static constexpr float gearRange[]{1, 2, 3, 4};  // blocks per second
    // Speed 2.5 gives gear 2. The result runs from 0 to 4, so gearAccList needs five entries.
    gearIdx = int(std::ranges::count_if(gearRange, [this](float from) { return speed >= from; }));
    gearAcc = ctlParam.setting->acc * ctlParam.setting->gearAccList[std::size_t(gearIdx)];
}

std::string MoveParam::ToSyncParam() const {
    const float first[]{speed, speedFinal, lockSpeed, comboSpeed}, last[]{gearAcc, acc};
    return Join(first, ",") + "," + engine::ToText(gearIdx) + "," + Join(last, ",");
}

void MoveParam::Sync(std::string_view param) { Sync(ToFloatArray(param)); }

void MoveParam::Sync(std::span<const float> values) {
    // Fewer than seven values change nothing. The order has to match ToSyncParam.
    if (values.size() < 7) return;
    speed = values[0];
    speedFinal = values[1];
    lockSpeed = values[2];
    comboSpeed = values[3];
    // Kept within the gears that CheckGear can produce.
    gearIdx = std::clamp(int(values[4]), 0, 4);
    gearAcc = values[5];
    acc = values[6];
}

}  // namespace pimlo
