#include "hazards/signs/NpcSigns.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/IdentityQuery.h"

namespace pimlo {

DESCRIBE(NpcSignTurnLeft) {}
DESCRIBE(NpcSignTurnRight) {}
DESCRIBE(NpcSignUTurn) {}
DESCRIBE(NpcSignTurnCross) {
    Field("xPlus", &NpcSignTurnCross::xPlus);
    Field("xMinus", &NpcSignTurnCross::xMinus);
    Field("zPlus", &NpcSignTurnCross::zPlus);
    Field("zMinus", &NpcSignTurnCross::zMinus);
}
DESCRIBE(NpcSignJump1) {}
DESCRIBE(NpcSignJump2) {}
DESCRIBE(NpcSignJump3) {}
DESCRIBE(NpcSignJumpTransEnd) {}
DESCRIBE(NpcSignJumpTrans) { Field("jumpTo", &NpcSignJumpTrans::jumpTo); }
DESCRIBE(NpcSignJumpTransRand) { Field("jumpTo", &NpcSignJumpTransRand::jumpTo); }
DESCRIBE(NpcSignPause) {
    Field("waitTime", &NpcSignPause::waitTime);
    Field("useRandomPosition", &NpcSignPause::useRandomPosition);
    Field("radius", &NpcSignPause::radius);
    Field("useRandom", &NpcSignPause::useRandom);
    Field("randomP", &NpcSignPause::randomP);
}

void NpcSignBase::OnTriggerEnter(engine::Collider& other) {
    if (Obstacle* obstacle = IdentityQuery::instance().GetObstacle(other)) obstacle->OnSignTriggerEnter(signType, *this);
}

}  // namespace pimlo
