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

void FieldItemFever::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::fever;
}

void FieldItemShield::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::shield;
}

void FieldItemScore2X::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::score2x;
}

void FieldItemMagnet::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::magnet;
}

void FieldItemGiant::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::giant;
}

void FieldItemRandomBox::Awake() {
    FieldItemBase::Awake();
    itemType = TYPE_ITEM::randomBooster;
}

}  // namespace pimlo
