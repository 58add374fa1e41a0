#include "hazards/items/Pickups.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ItemCoin) { Field("isBig", &ItemCoin::isBig); }

DESCRIBE(ItemScore) {
    Field("isBig", &ItemScore::isBig);
    Field("baseModel", &ItemScore::baseModel);
}

DESCRIBE(ItemBattery) { Field("isBig", &ItemBattery::isBig); }
DESCRIBE(PickableItem) {}

void ItemScore::ReplaceScoreModel(int) {}

}  // namespace pimlo
