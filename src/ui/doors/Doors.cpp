// Templates find these parts by what they can do, whichever room has built them.
#include "engine/template/Describe.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelCrazyOpenDoor.h"

namespace pimlo {

DESCRIBE(AdvStageRankDoor) {}
DESCRIBE(PanelCrazyOpenDoor) {}

}  // namespace pimlo
