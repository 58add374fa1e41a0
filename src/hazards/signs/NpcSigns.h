#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace pimlo {

class Obstacle;

/// What an npc sign tells an obstacle.
NAMED_ENUM(TYPE_OBSTACLE_SIGN, turnLeft = 1, turnRight, turnBack, turnCross, jump1, jump2, jump3, jumpTo, jumpToRand, pause);

/// An invisible mark on the road for obstacles that walk: it tells them its type and itself, and they know what to do. Cars don't
/// see it.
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

/// A crossing: one of the exits that are allowed, by chance.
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

/// Where a jump lands. It says nothing.
class NpcSignJumpTransEnd : public engine::Component {
    struct Description;
};

class NpcSignJumpTrans : public NpcSignBase {
    struct Description;

public:
    NpcSignJumpTrans() : NpcSignBase(TYPE_OBSTACLE_SIGN::jumpTo) {}

    engine::Ref<NpcSignJumpTransEnd> jumpTo;
};

class NpcSignJumpTransRand : public NpcSignBase {
    struct Description;

public:
    NpcSignJumpTransRand() : NpcSignBase(TYPE_OBSTACLE_SIGN::jumpToRand) {}

    std::vector<engine::Ref<NpcSignJumpTransEnd>> jumpTo;  // one of them, by chance
};

/// A rest a little past the sign.
class NpcSignPause : public NpcSignBase {
    struct Description;

public:
    NpcSignPause() : NpcSignBase(TYPE_OBSTACLE_SIGN::pause) {}

    float waitTime = 2;             // seconds
    bool useRandomPosition = true;  // anywhere up to the radius
    float radius = 1;               // blocks
    bool useRandom = true;
    float randomP = 0.3f;  // of those that pass, this share goes on
};

}  // namespace pimlo
