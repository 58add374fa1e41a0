#pragma once
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"
#include "modes/motion/moves/SmoothRotation.h"

namespace pimlo {

class NpcSignJumpTransEnd;
class NpcSignPause;
class NpcSignTurnCross;

/// Along the road like a small car of its own, wherever npc signs send it: it turns, jumps and rests.
class ObstacleMovingSignParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) override;
    void OnHit() override { speed = 0; }

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    /// What a sign has told it. It goes on to a certain point, however long that takes, and does it there.
    struct Order {
        enum { none, ahead, underWay } state = none;
        engine::Vec3 at{0};
        float duration = 0, elapsed = 0;  // of the doing
    };
    bool Reaches(const Order& order, float seconds) const;
    bool IsUnderWay(Order& order, float seconds) const;

    engine::Vec3 Direction() const;  // in which it moves now

    void ProcSignMoving_Turn(engine::Vec3 sign, int amount);
    void ProcSignMoving_Cross(const NpcSignTurnCross& sign);
    void ProcSignMoving_Jump(engine::Vec3 sign, engine::Vec3 toPos, engine::Quat toRot);
    void ProcSignMoving_JumpTo(engine::Vec3 sign, const engine::Ref<NpcSignJumpTransEnd>& mark);
    void ProcSignMoving_Pause(const NpcSignPause& sign);
    float Turn(float seconds);
    void Fly(float seconds);
    void Land();

    Order pause, turn, jump;
    int currDirIdx = 0;  // heading; while a turn is ahead, the one that it will have
    engine::Vec3 turnDirOld{0};
    SmoothRotation turnRotation, jumpRotation;
    engine::Vec3 jumpPosTo{0};
    engine::Quat jumpRotTo = engine::noRotation;
};

}  // namespace pimlo
