/*
 * Names the fields that each sign class describes to the engine, and passes obstacles that enter a
 * sign on to their own handler.
 */
#include "hazards/signs/NpcSigns.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/IdentityQuery.h"

namespace pimlo {

DESCRIBE(NpcSignTurnLeft) {}
DESCRIBE(NpcSignTurnRight) {}
DESCRIBE(NpcSignUTurn) {}
DESCRIBE(NpcSignTurnCross) { FIELDS(xPlus, xMinus, zPlus, zMinus); }
DESCRIBE(NpcSignJump1) {}
DESCRIBE(NpcSignJump2) {}
DESCRIBE(NpcSignJump3) {}
DESCRIBE(NpcSignJumpTransEnd) {}
DESCRIBE(NpcSignJumpTrans) { FIELDS(jumpTo); }
DESCRIBE(NpcSignJumpTransRand) { FIELDS(jumpTo); }
DESCRIBE(NpcSignPause) { FIELDS(waitTime, useRandomPosition, radius, useRandom, randomP); }

void NpcSignBase::OnTriggerEnter(engine::Collider& other) {
    // The sign hands over itself, so that the receiver can read its position, rotation and
    // settings. Other colliders have no effect.
    if (Obstacle* obstacle = IdentityQuery::instance().GetObstacle(other)) obstacle->OnSignTriggerEnter(signType, *this);
}

}  // namespace pimlo
