#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Command of an NPC sign to an obstacle.
NAMED_ENUM(TYPE_OBSTACLE_SIGN, turnLeft = 1, turnRight, turnBack, turnCross, jump1, jump2, jump3, jumpTo, jumpToRand, pause);

/// Invisible trigger on the road that steers moving obstacles: passes its type and itself to Obstacle::OnSignTriggerEnter(). Cars
/// ignore it.
class NpcSignBase : public engine::Component {
public:
    void OnTriggerEnter(engine::Collider& other) override;

protected:
    explicit NpcSignBase(TYPE_OBSTACLE_SIGN signType) : signType(signType) {}

private:
    TYPE_OBSTACLE_SIGN signType;
};

class NpcSignTurnLeft : public NpcSignBase {
    struct Description;

public:
    NpcSignTurnLeft() : NpcSignBase(TYPE_OBSTACLE_SIGN::turnLeft) {}
};

class NpcSignTurnRight : public NpcSignBase {
    struct Description;

public:
    NpcSignTurnRight() : NpcSignBase(TYPE_OBSTACLE_SIGN::turnRight) {}
};

class NpcSignUTurn : public NpcSignBase {
    struct Description;

public:
    NpcSignUTurn() : NpcSignBase(TYPE_OBSTACLE_SIGN::turnBack) {}
};

/// Crossing: the obstacle leaves in one of the allowed directions, chosen at random.
class NpcSignTurnCross : public NpcSignBase {
    struct Description;

public:
    NpcSignTurnCross() : NpcSignBase(TYPE_OBSTACLE_SIGN::turnCross) {}

    bool xPlus = true, xMinus = true, zPlus = true, zMinus = true;
};

// Jumps over one, two or three blocks.
class NpcSignJump1 : public NpcSignBase {
    struct Description;

public:
    NpcSignJump1() : NpcSignBase(TYPE_OBSTACLE_SIGN::jump1) {}
};

class NpcSignJump2 : public NpcSignBase {
    struct Description;

public:
    NpcSignJump2() : NpcSignBase(TYPE_OBSTACLE_SIGN::jump2) {}
};

class NpcSignJump3 : public NpcSignBase {
    struct Description;

public:
    NpcSignJump3() : NpcSignBase(TYPE_OBSTACLE_SIGN::jump3) {}
};

/// Marks the landing point of a jump. Gives no command itself.
class NpcSignJumpTransEnd : public engine::Component {
    struct Description;
};

/// Jump to a certain landing point.
class NpcSignJumpTrans : public NpcSignBase {
    struct Description;

public:
    NpcSignJumpTrans() : NpcSignBase(TYPE_OBSTACLE_SIGN::jumpTo) {}

    engine::Ref<NpcSignJumpTransEnd> jumpTo;
};

/// Jump to one of several landing points.
class NpcSignJumpTransRand : public NpcSignBase {
    struct Description;

public:
    NpcSignJumpTransRand() : NpcSignBase(TYPE_OBSTACLE_SIGN::jumpToRand) {}

    std::vector<engine::Ref<NpcSignJumpTransEnd>> jumpTo;  // one is chosen at random
};

/// Makes the obstacle stop for a while, a little past the sign.
class NpcSignPause : public NpcSignBase {
    struct Description;

public:
    NpcSignPause() : NpcSignBase(TYPE_OBSTACLE_SIGN::pause) {}

    float waitTime = 2;             // seconds
    bool useRandomPosition = true;  // stops at a random distance up to the maximum, not always at the maximum
    float radius = 1;               // blocks; the maximum distance past the sign is half of it
    bool useRandom = true;          // false: no obstacle ever stops here
    float randomP = 0.3f;           // probability that an obstacle goes on without stopping
};

}  // namespace pimlo
