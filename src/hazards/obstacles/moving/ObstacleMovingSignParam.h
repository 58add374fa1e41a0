#pragma once
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"
#include "modes/motion/moves/SmoothRotation.h"

namespace pimlo {

class NpcSignJumpTransEnd;
class NpcSignPause;
class NpcSignTurnCross;

/// Drives along the road like a small car. Turns, jumps and pauses where NPC signs tell it to.
class ObstacleMovingSignParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) override;
    void OnHit() override { speed = 0; }

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    /// Command of a sign. The obstacle goes on to the point `at` and carries the command out there.
    struct Order {
        enum { none, ahead, underWay } state = none;
        engine::Vec3 at{0};
        float duration = 0, elapsed = 0;  // seconds of carrying it out
    };
    bool Reaches(const Order& order, float seconds) const;
    bool IsUnderWay(Order& order, float seconds) const;

    engine::Vec3 Direction() const;  // of the current movement

    void ProcSignMoving_Turn(engine::Vec3 sign, int amount);  // amount: quarter turns to the right
    void ProcSignMoving_Cross(const NpcSignTurnCross& sign);
    void ProcSignMoving_Jump(engine::Vec3 sign, engine::Vec3 toPos, engine::Quat toRot);
    void ProcSignMoving_JumpTo(engine::Vec3 sign, const engine::Ref<NpcSignJumpTransEnd>& mark);
    void ProcSignMoving_Pause(const NpcSignPause& sign);
    float Turn(float seconds);
    void Fly(float seconds);
    void Land();

    Order pause, turn, jump;
    int currDirIdx = 0;  // heading; while a turn is ahead, already the new one
    engine::Vec3 turnDirOld{0};
    SmoothRotation turnRotation, jumpRotation;
    engine::Vec3 jumpPosTo{0};
    engine::Quat jumpRotTo = engine::noRotation;
};

}  // namespace pimlo
