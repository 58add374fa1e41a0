/*
 * Owns one action object for each lasting item and lists those now running. Create() starts an
 * action or restarts a running one, Check() rolls back those whose time is up, and Clear() rolls
 * back all at once.
 */
#include "hazards/items/ItemActionManager.h"
#include <algorithm>
#include "hazards/items/ItemActions.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

ItemActionManager::ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar) : ctlCar(ctlCar) {
    itemActions[TYPE_ITEM::score2x] = std::make_unique<IAScore2X>(TYPE_ITEM::score2x, ctlGame, ctlCar);
    itemActions[TYPE_ITEM::magnet] = std::make_unique<IAMagnet>(TYPE_ITEM::magnet, ctlGame, ctlCar);
    itemActions[TYPE_ITEM::giant] = std::make_unique<IAGiant>(TYPE_ITEM::giant, ctlGame, ctlCar);
    actions.reserve(itemActions.size());
}
// Defined here because unique_ptr needs the complete ItemActionBase to delete it.
ItemActionManager::~ItemActionManager() = default;

float ItemActionManager::GetItemDuration(TYPE_ITEM type) const {
    const auto& times = ctlCar.ctlParam->setting->itemTime;
    auto found = times.find(int(type));
    return found == times.end() ? 0 : found->second;
}

float ItemActionManager::Create(TYPE_ITEM type, float duration) {
    auto found = itemActions.find(type);
    if (found == itemActions.end()) return -1;
    ItemActionBase& action = *found->second;
    // A given duration is scaled too: 5 seconds at a scale of 1.2 last 6.
    action.duration = (duration > 0 ? duration : GetItemDuration(type)) * ctlCar.ctlParam->setting->ItemTimeScale();
    if (std::ranges::find(actions, &action) != actions.end()) {
        // Already listed, so it restarts in place; a second entry would advance its clock twice a
        // frame.
        action.Reset();
    } else {
        actions.push_back(&action);
        action.Start();
    }
    return action.duration;
}

void ItemActionManager::Check() {
    // Goes backwards so that erasing does not shift entries still to be visited.
    for (std::size_t i = actions.size(); i-- > 0;) {
        if (!actions[i]->IsFinished()) continue;
        actions[i]->Rollback(false);
        actions.erase(actions.begin() + std::ptrdiff_t(i));
    }
}

void ItemActionManager::Clear() {
    for (; !actions.empty(); actions.pop_back()) actions.back()->Rollback(true);
}

}  // namespace pimlo
