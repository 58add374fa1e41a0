#include "hazards/items/ItemActionManager.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "modes/GameModeBase.h"
#include "modes/ScoreManager.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/StatusParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Ease;
using engine::Tween;
using engine::Vec3;

ItemActionManager::ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar) : ctlGame(ctlGame), ctlCar(ctlCar) {}

/// Taken again while it works, an item starts anew: its time is not added.
float ItemActionManager::Create(TYPE_ITEM type, float duration) {
    if (type != TYPE_ITEM::score2x && type != TYPE_ITEM::magnet && type != TYPE_ITEM::giant) return -1;
    CarSetting& setting = *ctlCar.ctlParam->setting;
    if (duration <= 0) duration = setting.itemTime[int(type)];
    duration *= setting.ItemTimeScale();
    auto running = std::ranges::find(actions, type, &Action::type);
    if (running == actions.end()) {
        actions.push_back({type, duration});
    } else {
        running->left = duration;
        End(type, false);
    }
    Begin(type);
    return duration;
}

void ItemActionManager::Check() {
    for (auto i = actions.size(); i-- > 0;) {
        if ((actions[i].left -= Game::DeltaTime()) > 0) continue;
        const TYPE_ITEM type = actions[i].type;
        actions.erase(actions.begin() + std::ptrdiff_t(i));
        End(type, false);
    }
}

void ItemActionManager::Clear() {
    while (!actions.empty()) {
        const TYPE_ITEM type = actions.back().type;
        actions.pop_back();
        End(type, true);
    }
}

void ItemActionManager::Begin(TYPE_ITEM type) {
    if (type == TYPE_ITEM::score2x && ctlGame.mgrScore) ctlGame.mgrScore->doubleScore = true;
    if (type == TYPE_ITEM::magnet) ctlGame.mgrTrack->SetItemColliderScale(5);
    if (type != TYPE_ITEM::giant) return;
    ctlCar.ctlParam->isGiantMode = true;
    ctlCar.Owner().SetLocalScale(Vec3(1));
    Grow(1.6f, 1.5f);
    G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", true));
}

void ItemActionManager::End(TYPE_ITEM type, bool immediately) {
    if (type == TYPE_ITEM::score2x) {
        if (ctlGame.mgrScore) ctlGame.mgrScore->doubleScore = false;
        G::DispatchEvent(EventCreator::EndScore2x());
    } else if (type == TYPE_ITEM::magnet) {
        ctlGame.mgrTrack->SetItemColliderScale(ctlCar.ctlParam->setting->ColliderScale());
        G::DispatchEvent(EventCreator::EndMagnet());
    } else {
        ctlCar.ctlParam->isGiantMode = false;
        if (growth) CTSTween::Stop(*growth);
        growth = nullptr;
        ctlCar.Owner().SetLocalScale(Vec3(immediately ? 1 : 1.5f));
        if (!immediately) Grow(0.85f, 1);
        G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", false));
        G::DispatchEvent(EventCreator::EndGiant());
        ctlCar.ctlParam->status->SetMomentaryShield(1);
    }
}

/// A little too far first, then to its size.
void ItemActionManager::Grow(float overshoot, float size) {
    if (growth) CTSTween::Stop(*growth);
    growth = std::make_shared<engine::Sequence>();
    growth->Insert(0, Tween::Scale(ctlCar.Owner(), Vec3(overshoot), 0.4f, Ease::sineOut));
    growth->Insert(0.4f, Tween::Scale(ctlCar.Owner(), Vec3(size), 0.1f, Ease::sineIn));
    CTSTween::Add(growth, [](engine::Sequence&) {});
}

}  // namespace pimlo
