// Doors that templates name in fields, so that a panel may hold what another room has made.
#include "engine/template/Describe.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelCrazyOpenDoor.h"

namespace pimlo {

DESCRIBE(AdvStageRankDoor) {}
DESCRIBE(PanelCrazyOpenDoor) {}

}  // namespace pimlo
