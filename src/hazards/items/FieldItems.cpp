/*
 * Handles random boxes. OnActionGet() remembers the car that took the box; ProcDestroy() then
 * draws the content, gives it to that car and removes the box.
 */
#include "hazards/items/FieldItems.h"
#include "core/Game.h"
#include "core/extensions/MathUtil.h"
#include "engine/template/Describe.h"
#include "hazards/items/RandomBoxItemRepository.h"
#include "modes/car/CarActor.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

DESCRIBE(FieldItemBase) {}
DESCRIBE(FieldItemFever) {}
DESCRIBE(FieldItemShield) {}
DESCRIBE(FieldItemScore2X) {}
DESCRIBE(FieldItemMagnet) {}
DESCRIBE(FieldItemGiant) {}
DESCRIBE(FieldItemRandomBox) { FIELDS(randomType); }

void FieldItemRandomBox::OnActionGet(CarActor& car) {
    DoGet(car.Owner());
    ctlCar = &car;
    SetObjectId(car);
}

TYPE_ITEM FieldItemRandomBox::Draw() const {
    // Numbers outside the enum count as an empty box.
    if (randomType < TYPE_RANDOM_ITEM::random || randomType > TYPE_RANDOM_ITEM::giant) return TYPE_ITEM::none;
    // The cast needs fever to giant to have the same numbers in both enums.
    if (randomType != TYPE_RANDOM_ITEM::random) return TYPE_ITEM(randomType);
    const CarSetting& setting = *ctlCar->ctlParam->setting;
    const TYPE_ITEM drawn = setting.randomItemResult != TYPE_ITEM::none ? setting.randomItemResult : Game::GetRandomFieldItem();
    // The chance of failure also applies to a result fixed by the setting, but not to a box with
    // fixed content.
    return MathUtil::Chance01(setting.randomItemFailProb) ? TYPE_ITEM::none : drawn;
}

/// Gives the item to the car at once. If the item has a model, that flies out of the box.
void FieldItemRandomBox::Give(TYPE_ITEM item) {
    // Without a model, the log entry and the effect still follow.
    if (ItemBase* shown = RandomBoxItemRepository::instance().GetItem(item, Position())) shown->DoGet(ctlCar->Owner());
    ctlCar->ctlLogger->AddFieldItem(ctlCar->Position(), item);
    ctlCar->OnHit_FieldItem(tid, item);
}

void FieldItemRandomBox::ProcDestroy() {
    following = nullptr;
    // Draw() reads the car's setting, so it runs only if a car took the box.
    const TYPE_ITEM item = ctlCar ? Draw() : TYPE_ITEM::none;
    if (item != TYPE_ITEM::none) Give(item);
    ctlCar = nullptr;
    DestroyAll();
}

}  // namespace pimlo
