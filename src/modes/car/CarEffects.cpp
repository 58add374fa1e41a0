// CarControl: trails, smoke, balloon and shadow.
#include "core/events/Payloads.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/BlobShadow.h"
#include "engine/scene/SceneObject.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "world/effects/GameFX.h"
#include "world/stage/Shadows.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

// ---- trails

void CarControl::AddGfxTrail(TYPE_ITEM type, float timeLimit) {
    // Only one trail of this kind is shown at a time. The old one is removed by its own type
    // before gfxTrailType is overwritten, since afterwards nothing would tell which one to remove.
    if (gfxTrailType != TYPE_ITEM::none) RemoveGfxTrail(gfxTrailType);
    gfxTrailType = type;
    ctlGame->ctlFx->AddTrail(type, *trailBase, timeLimit);
}

void CarControl::RemoveGfxTrail(TYPE_ITEM type) {
    ctlGame->ctlFx->RemoveTrail(type, *trailBase);
    // Reset whatever type was passed, so code that depends on the shown trail, such as the shield
    // test in UseItem(), has to run before this call.
    gfxTrailType = TYPE_ITEM::none;
}

// The fever and giant trails bypass gfxTrailType: they neither replace the item trail nor are
// removed by the next AddGfxTrail().
void CarControl::AddGfxTrail_Fever(float timeLimit) { ctlGame->ctlFx->AddTrail_Fever(*trailBase, timeLimit); }
void CarControl::AddGfxTrail_Giant(float timeLimit) { ctlGame->ctlFx->AddTrail_Giant(*trailBase, timeLimit); }
void CarControl::AddGfxTrail_FeverGhost(float timeLimit) { ctlGame->ctlFx->AddTrail_FeverGhost(*trailBase, timeLimit); }
void CarControl::RemoveGfxTrail_FeverGhost() { ctlGame->ctlFx->RemoveTrail_FeverGhost(*trailBase); }

// ---- smoke

void CarControl::CreateSmoke() {
    vfxSmoke = ResourceAssetService::CreateGameObject(&Owner(), PrefabUtil::GetCarVfx(TYPE_CAR_VFX::smoke));
    if (!vfxSmoke) return;
    vfxSmoke->name = "VFX_SMOKE";
    vfxSmoke->SetLocalPosition({0, 0.0509f, 0.2373f});
    vfxSmoke->SetLocalEuler({0, 90, 90});
    // Stays hidden until ShowSmokeTrail(). If the effect could not be created, vfxSmoke is null
    // and both smoke methods do nothing.
    vfxSmoke->SetActive(false);
}

void CarControl::ShowSmokeTrail() {
    if (vfxSmoke) vfxSmoke->SetActive(true);
}

void CarControl::HideSmokeTrail() {
    if (vfxSmoke) vfxSmoke->SetActive(false);
}

// ---- balloon

void CarControl::ShowBalloon() {
    if (gfxBalloon) gfxBalloon->SetActive(true);
}
void CarControl::HideBalloon() {
    if (gfxBalloon) gfxBalloon->SetActive(false);
}
void CarControl::CheckHideBalloon() {
    // Tests the contact itself, not IsHitForward(): the balloon appears after more than 2 seconds
    // of being stuck but goes as soon as the way is free.
    if (!hitStatus.forwardHit) HideBalloon();
}

// ---- shadow

void CarControl::CreateShadow() {
    SceneObject* projector = ResourceAssetService::CreateGameObject(&Owner(), "Game/PimloShadowProjector");
    if (!projector) return;
    projector->SetLocalPosition(Vec3(0));
    projector->SetLocalScale(Vec3(1));
    shadow = projector->GetBelow<engine::BlobShadow>();
    // Remembers the size from the asset, so that SetShadowSize_Origin() can undo the giant size,
    // which is an absolute value and not a factor.
    shadowSizeOrigin = shadow->size;
}

void CarControl::SetShadowActive(bool active) {
    if (shadow) shadow->Owner().SetActive(active);
}

void CarControl::SetShadowSize_Giant() {
    constexpr float SHADOW_SIZE_GIANT = 1.6f;  // blocks across
    if (shadow) shadow->size = SHADOW_SIZE_GIANT;
}
void CarControl::SetShadowSize_Origin() {
    if (shadow) shadow->size = shadowSizeOrigin;
}

void CarControl::OnChangeGameQuality(EUIEvent& e) { ChooseShadow(shadow.Get(), e.quality); }

}  // namespace pimlo
