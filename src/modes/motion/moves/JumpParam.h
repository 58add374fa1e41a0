#pragma once
#include <span>
#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Up and down: jumps, what gravity has gathered, and how the nose follows.
class JumpParam {
public:
    static constexpr float GROUND_ANGLE_MAX = 17, SLOPE_ANGLE_MAX = 8;  // degrees

    explicit JumpParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset();

    void InitAction_Single(bool playAni);
    void InitAction_Multi();
    void InitAction_Custom(float downSpeed, float forwardSpeed);  // factors
    void Fall();                                                  // like a stone

    float CalcFall(bool groundHit);    // gravity's next step: the speed upwards in this frame
    void CheckPhase(bool isGrounded);  // every tenth of a second
    void ApplyRotation(engine::SceneObject& car);

    bool Active() const { return phase != 0; }
    bool Available() const;  // for one more

    std::string ToSyncParam() const;  // three fields between commas, for recorded runs
    void Sync(std::string_view param);
    void Sync(std::span<const float> values);  // as a replay has read them before

    float forwardSpeed = 0;  // blocks per second, until it lands
    float downSpeed = 0;     // upwards, in spite of its name
    float downSpeedMax = 0;  // at the start of this jump
    int count = 0;           // since it last stood
    double pressTime = -1;   // engine's real time of the last start

private:
    float ForwardSpeed() const;

    ParamControl& ctlParam;
    int phase = 0;  // 0 on the ground, 1 about to leave it, 2 in the air
    double lastAnimTime = -1;
};

}  // namespace pimlo
