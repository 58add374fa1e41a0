// CarControl: what it picks up, and how that looks.
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/BlobShadow.h"
#include "engine/scene/SceneObject.h"
#include "hazards/items/ItemActionManager.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"
#include "world/effects/GameFX.h"
#include "world/stage/Shadows.h"

namespace pimlo {

// ---- items

float CarControl::UseItem(TYPE_ITEM type, float duration, float param) {
    const CarSetting& setting = *ctlParam->setting;
    if (type >= TYPE_ITEM::shield && type <= TYPE_ITEM::giant && gfxTrailType == TYPE_ITEM::shield) DestroyShield();
    switch (type) {
        case TYPE_ITEM::score:
        case TYPE_ITEM::scoreBig:
            return G::DispatchEvent(EventCreator::HitScoreEvent(Position(), type)), 0;
        case TYPE_ITEM::battery:
        case TYPE_ITEM::batteryBig:
            return G::DispatchEvent(EventCreator::HitBatteryEvent(Position(), type)), 0;
        case TYPE_ITEM::coin:
        case TYPE_ITEM::coinBig:
            return G::DispatchEvent(EventCreator::HitCoinEvent(Position(), type)), 0;
        case TYPE_ITEM::fever:
            duration = duration > 0 ? ctlParam->fever->Use(duration, param)
                                    : ctlParam->fever->Use(setting.itemTime.at(int(type)), setting.feverSpeedMax);
            break;
        case TYPE_ITEM::shield:
            duration = 0;
            ctlParam->shield->Incr();
            AddGfxTrail(type, 0);
            G::DispatchEvent(EventCreator::StartShield());
            break;
        case TYPE_ITEM::score2x:
        case TYPE_ITEM::magnet:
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
    UseItem(fixed == TYPE_ITEM::none ? Game::GetRandomFieldItem() : fixed);
}

void CarControl::DestroyShield() {
    RemoveGfxTrail(TYPE_ITEM::shield);
    ctlParam->shield->Use();
    G::DispatchEvent(EventCreator::CarParamChangeEvent("shield", false));
    G::DispatchEvent(EventCreator::EndShield());
    ctlParam->status->SetMomentaryShield(1);
}

// ---- trails

void CarControl::AddGfxTrail(TYPE_ITEM type, float timeLimit) {
    if (gfxTrailType != TYPE_ITEM::none) RemoveGfxTrail(gfxTrailType);
    gfxTrailType = type;
    ctlGame->ctlFx->AddTrail(type, *trailBase, timeLimit);
}

void CarControl::RemoveGfxTrail(TYPE_ITEM type) {
    ctlGame->ctlFx->RemoveTrail(type, *trailBase);
    gfxTrailType = TYPE_ITEM::none;
}

void CarControl::AddGfxTrail_Fever(float timeLimit) { ctlGame->ctlFx->AddTrail_Fever(*trailBase, timeLimit); }
void CarControl::AddGfxTrail_Giant(float timeLimit) { ctlGame->ctlFx->AddTrail_Giant(*trailBase, timeLimit); }
void CarControl::AddGfxTrail_FeverGhost(float timeLimit) { ctlGame->ctlFx->AddTrail_FeverGhost(*trailBase, timeLimit); }
void CarControl::RemoveGfxTrail_FeverGhost() { ctlGame->ctlFx->RemoveTrail_FeverGhost(*trailBase); }

// ---- balloon

void CarControl::ShowBalloon() {
    if (gfxBalloon) gfxBalloon->SetActive(true);
}
void CarControl::HideBalloon() {
    if (gfxBalloon) gfxBalloon->SetActive(false);
}
void CarControl::CheckHideBalloon() {
    if (!hitStatus.forwardHit) HideBalloon();
}

// ---- shadow

void CarControl::SetShadowActive(bool active) {
    const bool isLowest = MathUtil::IsSame(gameQuality, UserStorage::QUALITY_VERY_LOW);
    if (shadow) shadow->Owner().SetActive(active && !isLowest);
    SetModelShadow(*modelTransform, isLowest);
}

void CarControl::SetShadowSize_Giant() {
    constexpr float SHADOW_SIZE_GIANT = 1.6f;  // blocks across
    if (shadow) shadow->size = SHADOW_SIZE_GIANT;
}
void CarControl::SetShadowSize_Origin() {
    if (shadow) shadow->size = shadowSizeOrigin;
}

void CarControl::OnChangeGameQuality(EUIEvent& e) {
    gameQuality = e.quality;
    SetShadowActive(true);
}

}  // namespace pimlo
