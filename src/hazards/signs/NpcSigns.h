#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace pimlo {

class Obstacle;

/// What an npc sign tells an obstacle.
NAMED_ENUM(TYPE_OBSTACLE_SIGN, turnLeft = 1, turnRight, turnBack, turnCross, jump1, jump2, jump3, jumpTo, jumpToRand, pause);

/// An invisible mark on the road for obstacles that walk. Cars don't see it.
class NpcSignBase : public engine::Component {
    struct Description;

public:
    virtual void OnSignAction(Obstacle&) {}
    virtual void OnSignActionEnd(Obstacle&) {}
};

class NpcSignTurnLeft : public NpcSignBase {
    struct Description;
};

class NpcSignTurnRight : public NpcSignBase {
    struct Description;
};

class NpcSignUTurn : public NpcSignBase {
    struct Description;
};

/// A crossing: one of the exits that are allowed, by chance.
class NpcSignTurnCross : public NpcSignBase {
    struct Description;

public:
    bool xPlus = true, xMinus = true, zPlus = true, zMinus = true;
};

// Jumps over one, two or three blocks.
class NpcSignJump1 : public NpcSignBase {
    struct Description;
};

class NpcSignJump2 : public NpcSignBase {
    struct Description;
};

class NpcSignJump3 : public NpcSignBase {
    struct Description;
};

/// Where a jump lands.
class NpcSignJumpTransEnd : public NpcSignBase {
    struct Description;
};

class NpcSignJumpTrans : public NpcSignBase {
    struct Description;

public:
    engine::Ref<NpcSignJumpTransEnd> jumpTo;
};

class NpcSignJumpTransRand : public NpcSignBase {
    struct Description;

public:
    std::vector<engine::Ref<NpcSignJumpTransEnd>> jumpTo;  // one of them, by chance
};

/// A rest a little past the sign.
class NpcSignPause : public NpcSignBase {
    struct Description;

public:
    float waitTime = 2;             // seconds
    bool useRandomPosition = true;  // anywhere up to the radius
    float radius = 1;               // blocks
    bool useRandom = true;
    float randomP = 0.3f;  // of those that pass, this share goes on
};

}  // namespace pimlo
