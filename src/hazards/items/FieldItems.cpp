#include "hazards/items/FieldItems.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(FieldItemBase) {}
DESCRIBE(FieldItemFever) {}
DESCRIBE(FieldItemShield) {}
DESCRIBE(FieldItemScore2X) {}
DESCRIBE(FieldItemMagnet) {}
DESCRIBE(FieldItemGiant) {}
DESCRIBE(FieldItemRandomBox) { Field("randomType", &FieldItemRandomBox::randomType); }

}  // namespace pimlo
