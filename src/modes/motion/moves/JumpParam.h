#pragma once
#include <span>
#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Vertical motion of a car: jumps, gravity, and the pitch that results from them.
class JumpParam {
public:
    static constexpr float GROUND_ANGLE_MAX = 17, SLOPE_ANGLE_MAX = 8;  // degrees

    explicit JumpParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset();

    void InitAction_Single(bool playAni);
    void InitAction_Multi();
    /// The parameters are factors on downSpeedMax and forwardSpeed. The jump itself always starts at the normal upward speed.
    void InitAction_Custom(float downSpeed, float forwardSpeed);
    void Fall();  // makes the car drop fast

    float CalcFall(bool groundHit);    // applies gravity and returns the upward speed for this frame
    void CheckPhase(bool isGrounded);  // called every 0.1 s, and each frame while a sign holds the car
    void ApplyRotation(engine::SceneObject& car);

    bool Active() const { return phase != 0; }
    bool Available() const;  // another jump is possible

    std::string ToSyncParam() const;  // three comma-separated values, for recorded runs
    void Sync(std::string_view param);
    void Sync(std::span<const float> values);  // the same values, already parsed

    float forwardSpeed = 0;  // blocks per second during the jump
    float downSpeed = 0;     // upward speed, despite its name
    float downSpeedMax = 0;  // upward speed of another jump in the air; the pitch depends on downSpeed / downSpeedMax
    int count = 0;           // jumps since the last landing
    double pressTime = -1;   // engine's real time at the start of the last jump

private:
    float ForwardSpeed() const;

    ParamControl& ctlParam;
    int phase = 0;  // 0 on the ground, 1 about to leave it, 2 in the air
    double lastAnimTime = -1;
};

}  // namespace pimlo
