/*
 * Carries out the effects of abilities on the car. AbilityBase::Execute() calls Act(), which may
 * roll a chance first and then acts through the car's controllers. Effects with a duration pass it
 * to the recharge strategy `ars`, and ABPerfectAction undoes its effect in OnEndCooltime(). A
 * failed roll has no effect, but Execute() still counts it as a use.
 */
#include "hazards/abilities/Abilities.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "engine/text/Numbers.h"
#include "hazards/abilities/AbilityManager.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/StatusParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

// ---- items

void ABInstantItem::OnInit() {
    if (itemType == TYPE_ITEM::shield) G::ED->AddEventListener(PimloEventType::PARAM_END, this, &ABInstantItem::OnParamEnd);
}

/// Starts to recharge as soon as the shield is gone, whether it was used up or not.
void ABInstantItem::OnParamEnd(EParamEvent& e) {
    if (e.paramName == "shield") ars->SetWait(false);
}

void ABInstantItem::UseFor(float seconds, float param) {
    Car().UseItem(itemType, seconds, param);
    ars->SetCooltime(seconds);
}

void ABInstantItem::Act() {
    // These two skip the roll below, since their p1 is not a probability but a value for the item.
    if (itemType == TYPE_ITEM::fever || itemType == TYPE_ITEM::magnet) return UseFor(p2, p1);  // p1: top speed of the fever
    if (!MathUtil::Chance01(p1)) return;
    switch (itemType) {
        case TYPE_ITEM::score2x:
        case TYPE_ITEM::giant:
            return UseFor(p2, 0);
        case TYPE_ITEM::shield:
            Car().UseItem(itemType);
            // The shield is given without a duration, so the wait lasts until OnParamEnd() clears
            // it.
            return ars->SetWait(true);
        case TYPE_ITEM::score:
        case TYPE_ITEM::coin:
        case TYPE_ITEM::scoreBig:
        case TYPE_ITEM::coinBig:
        case TYPE_ITEM::batteryBig:
            Car().UseItem(itemType);
            return;
        case TYPE_ITEM::battery:
            // p2 counts half hearts: 5 gives 2 items, 1 gives none, and 8 is capped at 3.
            for (int hearts = std::min(engine::FloorToInt(p2 / 2), 3); hearts > 0; --hearts) Car().UseItem(itemType);
            return;
        case TYPE_ITEM::randomBooster:
            return Car().UseRandomItem();
        default:
            return;
    }
}

void ABConvertObsToItem::Act() { Car().ctlGame->mgrTrack->ReplaceObs2Item(Car().Position(), dist, itemType); }

// ---- the car

void ABObstacleIgnore::Act() {
    if (!MathUtil::Chance01(prob)) return;
    Car().ctlParam->status->SetMomentaryShield(duration);
    ars->SetCooltime(duration);
}

/// Can be called again while the effect lasts.
void ABPerfectAction::Act() {
    if (!MathUtil::Chance01(prob)) return;
    // The manager counts these calls, so a repeated Act() must not add a second one that
    // OnEndCooltime() would never take back.
    if (!isWorking) owner->BeginPerfectActions();
    isWorking = true;
    ars->SetCooltime(duration);
}

void ABPerfectAction::OnEndCooltime() {
    if (isWorking) owner->EndPerfectActions();
    isWorking = false;
}

void ABFever::Act() { ars->SetCooltime(Car().ctlParam->fever->Use()); }

}  // namespace pimlo
