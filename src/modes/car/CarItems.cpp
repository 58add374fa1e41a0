// CarControl: use of items.
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "hazards/items/ItemActionManager.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"

namespace pimlo {

float CarControl::UseItem(TYPE_ITEM type, float duration, float param) {
    const CarSetting& setting = *ctlParam->setting;
    // Relies on the order of TYPE_ITEM: an item from shield to giant ends a shield whose trail is
    // shown. A second shield thus uses up the first before it adds its own.
    if (type >= TYPE_ITEM::shield && type <= TYPE_ITEM::giant && gfxTrailType == TYPE_ITEM::shield) DestroyShield();
    switch (type) {
        case TYPE_ITEM::score:
        case TYPE_ITEM::scoreBig:
            // Score, battery and coin items return here with 0 and their own event, without the
            // HitItemEvent at the end.
            return G::DispatchEvent(EventCreator::HitScoreEvent(Position(), type)), 0;
        case TYPE_ITEM::battery:
        case TYPE_ITEM::batteryBig:
            return G::DispatchEvent(EventCreator::HitBatteryEvent(Position(), type)), 0;
        case TYPE_ITEM::coin:
        case TYPE_ITEM::coinBig:
            return G::DispatchEvent(EventCreator::HitCoinEvent(Position(), type)), 0;
        case TYPE_ITEM::fever:
            // A positive duration comes with the caller's param. Otherwise the time and speed come
            // from the settings, and param is ignored.
            duration = duration > 0 ? ctlParam->fever->Use(duration, param)
                                    : ctlParam->fever->Use(setting.itemTime.at(int(type)), setting.feverSpeedMax);
            break;
        case TYPE_ITEM::shield:
            // A shield has no time limit; it lasts until DestroyShield(), so any duration passed
            // in is dropped.
            duration = 0;
            ctlParam->shield->Incr();
            AddGfxTrail(type, 0);
            G::DispatchEvent(EventCreator::StartShield());
            break;
        case TYPE_ITEM::score2x:
        case TYPE_ITEM::magnet:
            // From here on the duration returned by Create() counts: for the trail, the event and
            // the result.
            duration = mgrAction->Create(type, duration);
            AddGfxTrail(type, duration);
            G::DispatchEvent(type == TYPE_ITEM::magnet ? EventCreator::StartMagnet() : EventCreator::StartScore2x());
            break;
        case TYPE_ITEM::giant:
            duration = mgrAction->Create(type, duration);
            AddGfxTrail_Giant(duration);
            G::DispatchEvent(EventCreator::StartGiant());
            break;
        default:
            duration = 0;
    }
    G::DispatchEvent(EventCreator::HitItemEvent(Position(), type, duration));
    return duration;
}

void CarControl::UseRandomItem() {
    const TYPE_ITEM fixed = ctlParam->setting->randomItemResult;
    // The settings can force a certain item; none leaves the choice to chance.
    UseItem(fixed == TYPE_ITEM::none ? Game::GetRandomFieldItem() : fixed);
}

void CarControl::DestroyShield() {
    // Also sets gfxTrailType to none, so a following UseItem() or LeaveAll() does not destroy the
    // same shield twice.
    RemoveGfxTrail(TYPE_ITEM::shield);
    ctlParam->shield->Use();
    G::DispatchEvent(EventCreator::CarParamChangeEvent("shield", false));
    G::DispatchEvent(EventCreator::EndShield());
    // The loss is followed by a moment of invulnerability, as after a revival.
    ctlParam->status->SetMomentaryShield(1);
}

}  // namespace pimlo
