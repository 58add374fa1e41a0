#include "modes/ghost/ActionLogger.h"

namespace pimlo {

void ActionLogger::AddActionTurn(Vec3, ACTION_RESULT) {}
void ActionLogger::AddActionFever(Vec3) {}
void ActionLogger::AddActionDead(Vec3, TYPE_GAMEOVER) {}
void ActionLogger::AddActionRevive(Vec3, TYPE_REVIVE) {}
void ActionLogger::AddFieldItem(Vec3, TYPE_ITEM) {}
void ActionLogger::AddPickable(Vec3) {}
void ActionLogger::AddNpc(Vec3, bool, bool) {}
void ActionLogger::AddObstacle(Vec3, bool, int) {}
std::string ActionLogger::Save(bool, const std::string&) const { return {}; }
std::string ActionLogger::GetCountEx() const { return {}; }

}  // namespace pimlo
