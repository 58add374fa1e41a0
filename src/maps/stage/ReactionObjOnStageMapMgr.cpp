/*
 * Brings the character, the pet, the boss and the pumpkin together on one stage map and turns a
 * target into a walk along numbered path points. A move event stores its target,
 * GetTargetPathOrders lists the points on the way, and the character reports the points it
 * reaches, so curPathOrder keeps up with the walk and the next path starts from there. The pumpkin
 * runs over the same points but leaves curPathOrder alone. CreatePumpkin has to come before
 * PlayPimloStoneSendAct, or the throw is skipped.
 */
#include "maps/stage/ReactionObjOnStageMapMgr.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "maps/holders/MapPlaces.h"
#include "maps/stage/CharacterOnStageMap.h"
#include "maps/stage/PetOnStageMap.h"
#include "maps/stage/PumpkinOnStageMap.h"
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(ReactionObjOnStageMapMgr) {}

ReactionObjOnStageMapMgr& ReactionObjOnStageMapMgr::Create(SceneObject& stageMap, int curPathOrder) {
    if (SceneObject* old = world.Find("ReactionObjOnStageMapMgr")) world.DestroyNow(*old);
    auto& made = world.Create("ReactionObjOnStageMapMgr").Add<ReactionObjOnStageMapMgr>();
    made.Init(stageMap, curPathOrder);
    return made;
}

void ReactionObjOnStageMapMgr::Init(SceneObject& stageMap, int pathOrder) {
    curPathOrder = pathOrder;
    // The rest of the class reads entry i as path order i + 1, so the places have to come in path
    // order and without gaps.
    for (const ItemStageMapBlock* place : PlacesByPath(stageMap)) allPathPosList.push_back(place->Owner().Position());
    pimlo = &CharacterOnStageMap::Create(stageMap, curPathOrder, allPathPosList);
    // Created after the character, from which it takes the body and tail to follow.
    pet = &PetOnStageMap::Create(stageMap, *pimlo);
    SceneObject* scenery = stageMap.Child("_Deco");
    boss = scenery ? scenery->GetBelow<BossOnStageMap>() : nullptr;
    if (boss) boss->Init();
    if (G::ED) G::ED->AddEventListener(PimloEventType::MOVE_CHARACTER_ON_STAGE_MAP, this, &ReactionObjOnStageMapMgr::OnMoveCharacter);
}
void ReactionObjOnStageMapMgr::OnDestroy() {
    // The pumpkin is created without a parent, so it would otherwise outlive this object.
    if (pumpkin) world.Destroy(pumpkin->Owner());
}

// ---- the character

void ReactionObjOnStageMapMgr::ShowCharacter() {
    if (pimlo) pimlo->Show();
    if (pet) pet->Show();
}
void ReactionObjOnStageMapMgr::HideCharacter() {
    if (pimlo) pimlo->Hide();
    if (pet) pet->Hide();
}

void ReactionObjOnStageMapMgr::FallCharacter(Action onEnd) {
    constexpr float FALL_DURATION = 0.35f, FALL_HEIGHT = 2;
    SceneObject* model = pimlo ? pimlo->GetCharacter() : nullptr;
    // The end is reported even if there is nothing to drop, because callers continue from it.
    if (!model) return onEnd();
    const Vec3 place = model->Position();
    // The pet lands at the character's height. It gets no callback: both falls last equally long
    // and the character's reports the end.
    if (pet) pet->Fall(place.y + FALL_HEIGHT, place.y, FALL_DURATION, {});
    pimlo->Fall(place + Vec3(0, FALL_HEIGHT, 0), place, FALL_DURATION, std::move(onEnd));
}

void ReactionObjOnStageMapMgr::OnMoveCharacter(EUIEvent& e) {
    constexpr float SECONDS_A_POINT = 0.12f;
    // A path order of 0 means that the event has none, and the stage ID serves as the order. The
    // values are kept in a member because OnCharacterMoveEnd needs them after the walk, when the
    // event is over.
    targetPathInfo = {e.pathOrder ? e.pathOrder : e.stageID, e.stageID, e.usable, e.onMoveEnd};
    const std::vector<int> orders = GetTargetPathOrders(targetPathInfo.order);
    if (!pimlo) return OnCharacterMoveEnd();
    // The time grows with the way: five points take 0.6 s. Since curPathOrder is set at each point
    // reached, a move that comes in during the walk starts from the last of them.
    pimlo->Move(
        orders, PlacesOf(orders), e.immediately, SECONDS_A_POINT * float(orders.size()), [this](int order) { curPathOrder = order; },
        [this] { OnCharacterMoveEnd(); });
}

void ReactionObjOnStageMapMgr::OnCharacterMoveEnd() {
    // For a stage that is not usable the character still walks there, but the arrival is not
    // reported.
    if (targetPathInfo.usable && targetPathInfo.stageID > 0) targetPathInfo.onMoveEnd(targetPathInfo.stageID);
}

// ---- the path

/// Returns the path orders on the way to `target`; none if the map does not have it. The current point is only included if it is the
/// target itself, or if the character turns back and still has it ahead.
std::vector<int> ReactionObjOnStageMapMgr::GetTargetPathOrders(int target) const {
    const int last = int(allPathPosList.size());
    if (target < 1 || target > last) return {};
    // An order outside the list counts as the nearest end, so 0 is treated as 1.
    const int from = std::clamp(curPathOrder, 1, last);
    const int step = target < from ? -1 : 1;
    std::vector<int> orders;
    // From 3 to 5 this gives 3, 4, 5, and the 3 is dropped below. From 3 to 1 it gives 3, 2, 1,
    // and the 3 is dropped if the character is on it or past it. With equal ends the single entry
    // stays.
    for (int order = from; order != target + step; order += step) orders.push_back(order);
    if (from < target || (target < from && IsCharacterOnCurPath())) orders.erase(orders.begin());
    return orders;
}

std::vector<Vec3> ReactionObjOnStageMapMgr::PlacesOf(const std::vector<int>& orders) const {
    std::vector<Vec3> places;
    for (int order : orders) places.push_back(allPathPosList[std::size_t(order - 1)]);
    return places;
}

/// Also true if the character has already passed the point.
bool ReactionObjOnStageMapMgr::IsCharacterOnCurPath() const {
    const SceneObject* model = pimlo->GetCharacter();
    // With no model or no valid point there is nothing to walk back to, so the point counts as
    // reached.
    if (!model || curPathOrder < 1 || std::size_t(curPathOrder) > allPathPosList.size()) return true;
    const Vec3 point = allPathPosList[std::size_t(curPathOrder - 1)];
    // Models look along their -z, so a local z of 0 or more puts the point beside or behind the
    // character. At -0.3 it is still ahead and the result is false.
    return glm::distance(model->Position(), point) < 0.01f || model->ToLocal(point).z >= 0;
}

// ---- the pumpkin

void ReactionObjOnStageMapMgr::CreatePumpkin() {
    constexpr const char* PUMPKIN_PATH = "LobbyKit/Pumpkin";
    SceneObject* object = ResourceAssetService::CreateGameObject(PUMPKIN_PATH);
    pumpkin = object ? object->Get<PumpkinOnStageMap>() : nullptr;
    if (pumpkin) pumpkin->Init(curPathOrder, allPathPosList);
}

void ReactionObjOnStageMapMgr::PlayPimloStoneSendAct() {
    constexpr float SECONDS_A_POINT = 0.05f;
    // Sends the event that the pumpkin would have sent at its end, so that the act waiting for it
    // goes on.
    if (!pumpkin) return G::DispatchEvent(EventCreator::HidePumpkinAfterSendPimloStone());
    pumpkin->Fall([this] {
        // The run goes to the last point of the map: from 3 of 10 it covers 4 to 10, seven points
        // at 0.05 s, or 0.35 s before the pumpkin stretches it.
        const std::vector<int> orders = GetTargetPathOrders(int(allPathPosList.size()));
        pumpkin->Move(orders, PlacesOf(orders), SECONDS_A_POINT * float(orders.size()),
                      [this] { pumpkin->SendPimloStoneToBoss(boss ? &boss->Owner() : nullptr); });
    });
}

}  // namespace pimlo
