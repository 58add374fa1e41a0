#pragma once
#include <span>
#include <string>
#include <string_view>
#include "engine/math/Math.h"

namespace pimlo {

class CarBounds;
class ParamControl;

/// Horizontal motion of a car: heading, speed with gears, and the lane that it keeps to.
class MoveParam {
public:
    explicit MoveParam(ParamControl& ctlParam);
    void Reset(int dir, float speed);
    void SetDirIdx(int dirIdx, engine::Vec3 pos, const CarBounds& bounds);

    void Pause();  // stops the car at a sign; it keeps its speed for Resume()
    void Resume();
    void UpdateSpeedWith(bool jump, bool turn);  // called each frame; no acceleration while jumping or turning

    void IncrSpeed(float amount);
    void IncrSpeed(float amount, float min);  // does not reduce the speed below `min`
    void IncrSpeedPercent(float percent) { IncrSpeed(speed * percent); }
    void IncrSpeedPercent(float percent, float min) { IncrSpeed(speed * percent, min); }

    float SpeedPercent() const;  // 0..1 of the top speed without combo and fever
    float SpeedMax();            // top speed including combo and fever
    void CheckGear();

    std::string ToSyncParam() const;  // seven comma-separated values, for recorded runs
    void Sync(std::string_view param);
    void Sync(std::span<const float> values);  // the same values, already parsed

    bool active = true;  // false while a sign holds the car
    int dirIdx = 0;      // heading, index in Constants::DIRECTIONS
    float dirY = 0;      // yaw of the heading in degrees
    engine::Vec3 dir{0, 0, -1};
    bool useX = true;                                // the car drives along z, so x is the axis across its lane
    float positionLimitX[2]{}, positionLimitZ[2]{};  // range of the car's position within its lane

    float speed = 0;       // blocks per second
    float speedFinal = 0;  // speed of this frame, after pauses and slopes
    float lockSpeed = 0;   // overrides the speed if above 0
    float comboSpeed = 0;  // added to the top speed
    int gearIdx = 0;
    float gearAcc = 0, acc = 0;

private:
    void SetSpeed_Internal(float speed);

    ParamControl& ctlParam;
};

}  // namespace pimlo
