#include "hazards/items/ItemActionManager.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

ItemActionManager::ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar) : ctlGame(ctlGame), ctlCar(ctlCar) {}

float ItemActionManager::Create(TYPE_ITEM type, float duration) {
    static_cast<void>(ctlGame);
    return duration > 0 ? duration : ctlCar.ctlParam->setting->itemTime[int(type)];
}
void ItemActionManager::Check() {}
void ItemActionManager::Clear() {}

}  // namespace pimlo
