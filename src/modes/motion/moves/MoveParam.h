#pragma once
#include <span>
#include <string>
#include <string_view>
#include "engine/math/Math.h"

namespace pimlo {

class CarBounds;
class ParamControl;

/// The way ahead: heading, speed with its gears, and the lane that the car keeps to.
class MoveParam {
public:
    explicit MoveParam(ParamControl& ctlParam);
    void Reset(int dir, float speed);
    void SetDirIdx(int dirIdx, engine::Vec3 pos, const CarBounds& bounds);

    void Pause();  // at a sign: it stands, and keeps its speed for later
    void Resume();
    void UpdateSpeedWith(bool jump, bool turn);  // every frame; nobody accelerates in the air or in a bend

    void IncrSpeed(float amount);
    void IncrSpeed(float amount, float min);  // never takes it below
    void IncrSpeedPercent(float percent) { IncrSpeed(speed * percent); }
    void IncrSpeedPercent(float percent, float min) { IncrSpeed(speed * percent, min); }

    float SpeedPercent() const;  // 0..1 of its own top speed, without combo and fever
    float SpeedMax();            // with them
    void CheckGear();

    std::string ToSyncParam() const;  // seven fields between commas, for recorded runs
    void Sync(std::string_view param);
    void Sync(std::span<const float> values);  // as a replay has read them before

    bool active = true;  // false while a sign holds it
    int dirIdx = 0;      // heading
    float dirY = 0;      // its yaw
    engine::Vec3 dir{0, 0, -1};
    bool useX = true;  // it runs along z: across the lane is x
    float positionLimitX[2]{}, positionLimitZ[2]{};

    float speed = 0;       // blocks per second
    float speedFinal = 0;  // of this frame: after pauses and slopes
    float lockSpeed = 0;   // above 0, nothing else counts
    float comboSpeed = 0;  // added to the top speed
    int gearIdx = 0;
    float gearAcc = 0, acc = 0;

private:
    void SetSpeed_Internal(float speed);

    ParamControl& ctlParam;
};

}  // namespace pimlo
