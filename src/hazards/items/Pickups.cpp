/*
 * Turns a touch into the matching item type, big or small, and leaves the flight and the
 * bookkeeping to ItemBase. Small score items also swap their model when they start.
 */
#include "hazards/items/Pickups.h"
#include "core/G.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "modes/ghost/ActionLogger.h"
#include "net/records/people/DUserMe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(ItemCoin) { FIELDS(isBig); }

DESCRIBE(ItemScore) { FIELDS(isBig, baseModel); }

DESCRIBE(ItemBattery) { FIELDS(isBig); }
DESCRIBE(PickableItem) {}

void ItemCoin::ProcTriggerEnter(CarActor& car) { Take(car, isBig ? TYPE_ITEM::coinBig : TYPE_ITEM::coin); }
void ItemScore::ProcTriggerEnter(CarActor& car) { Take(car, isBig ? TYPE_ITEM::scoreBig : TYPE_ITEM::score); }
void ItemBattery::ProcTriggerEnter(CarActor& car) { Take(car, isBig ? TYPE_ITEM::batteryBig : TYPE_ITEM::battery); }

// Does the steps of Take() by hand, since it has no TYPE_ITEM to pass on: it reports its `tid` and
// position instead.
void PickableItem::ProcTriggerEnter(CarActor& car) {
    DoGet(car.Owner());
    car.ctlLogger->AddPickable(Position());
    car.OnHit_Pickable(tid, Position());
    SetObjectId(car);
}

void ItemScore::Start() {
    ItemBase::Start();
    if (!isBig && G::ME && G::ME->car) ReplaceScoreModel(G::ME->car->scoreItemId);
}

void ItemScore::ReplaceScoreModel(int id) {
    if (isBig || !baseModel) return;
    // The new model is created before the old one goes, so the item keeps its look if creation
    // fails.
    engine::SceneObject* model = ResourceAssetService::CreateGameObject(baseModel->Parent(), PrefabUtil::GetScoreItem(id));
    if (!model) return;
    model->Place(baseModel->Position(), baseModel->Rotation());
    model->name = baseModel->name;  // the clips find the model by this name
    // Until this call two objects bear the same name, so the old one must go before the clip
    // restarts.
    engine::world.DestroyNow(*baseModel);
    baseModel = model;
    if (!anim) return;
    anim->Stop(false);
    anim->Play("Ani_RotateCW");
}

}  // namespace pimlo
