/*
 * Puts the player's character on a crazy map and hops it from place to place. Init() has to come
 * before Create(), as it supplies the fall component that each new model is handed to. Create()
 * stores the map's places in path order and builds the model, which is built anew when the
 * player's character changes. A walk is a list of places that the Jump() routine works through,
 * one jump at a time.
 */
#include "maps/crazy/CharacterOnCrazyMap.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"
#include "maps/holders/MapPlaces.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/objects/ObjectButton.h"
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

using engine::Frames;
using engine::Ref;
using engine::SceneObject;
using engine::Until;
using engine::Vec3;
using engine::world;

DESCRIBE(CharacterOnCrazyMap) {}

// 0 stands for no current stage, and PlaceOf() turns it into -1. G::LOBBY_CRA must be set.
static int CurrentStage() { return G::LOBBY_CRA->stage ? G::LOBBY_CRA->stage->id : 0; }

void CharacterOnCrazyMap::Init() {
    fall = &Owner().GetOrAdd<CharacterFall>();
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_MY_PIMLO_ON_UI, this, &CharacterOnCrazyMap::OnChangeMyPimlo);
}

// ---- model

void CharacterOnCrazyMap::Create(SceneObject& crazyMap, int stageIdForPos, engine::Camera& camera) {
    if (!G::LOBBY_CRA || G::LOBBY_CRA->stageLimit == 0) return;
    cam = &camera;
    pathList.clear();
    for (ItemStageMapBlock* place : PlacesByPath(crazyMap)) pathList.push_back(place);
    CreateCharacter(crazyMap, stageIdForPos);
}

void CharacterOnCrazyMap::CreateCharacter(SceneObject& parent, int stageIdForPos) {
    if (!G::ME || !G::ME->car) return;
    const int mid = G::ME->car->mid;
    SceneObject* model = ResourceAssetService::CreateGameObject(nullptr, PrefabUtil::GetCarModel(mid, TYPE_CP_MODEL::lobby),
                                                                AssetBundleSettings::GetCarBundleName(mid));
    // The old model is destroyed only once the new one exists, so a failed load leaves the
    // character as it was.
    if (!model) return;
    if (character) world.Destroy(*character);
    character = model;
    model->SetParent(&parent, engine::Placing::Reset);
    model->SetLocalScale(CHARACTER_SCALE);
    // The fall component belongs to this object and outlives the model, so it has to be told of
    // each new one. The JumpActor sits on the model and is added afresh.
    fall->SetCharacter(*model);
    SetCurPos(stageIdForPos);
    jumpActor = &model->Add<JumpActor>();
    model->Add<ObjectButton>().Init(nullptr, *cam, [self = Ref(this)] {
        if (self) self->OnClick_Character();
    });
    G::DispatchEvent(EventCreator::CreateLobbyPimlo(LobbySceneType::Crazy, model));
}

// The map is found as the parent of the old model, so nothing happens before the first one exists.
// The new model goes to the current stage, wherever the old one stood.
void CharacterOnCrazyMap::OnChangeMyPimlo(EUIEvent&) {
    if (character && character->Parent()) CreateCharacter(*character->Parent(), CurrentStage());
}

void CharacterOnCrazyMap::OnClick_Character() { G::DispatchEvent(EventCreator::ClickCharacterOnCrazyMap()); }

void CharacterOnCrazyMap::SetActive(bool on) {
    if (character) character->SetActive(on);
}

void CharacterOnCrazyMap::MoveOutOfScreen() {
    if (character) character->SetPosition({0, 10000, 0});
}

Vec3 CharacterOnCrazyMap::GetCharacterPos() const { return character ? character->Position() : Vec3(0); }

void CharacterOnCrazyMap::Fall(Vec3 from, Vec3 to, float duration, Action onEnd) { fall->Fall(from, to, duration, std::move(onEnd)); }

void CharacterOnCrazyMap::DropIn(Action onEnd) {
    constexpr float FALL_DURATION = 0.35f, FALL_HEIGHT = 2;
    Show();
    // The place is read before the fall moves the model away from it, so the character must
    // already stand where it is to land. At y = 1 it falls from 3 to 1.
    const Vec3 place = GetCharacterPos();
    Fall(place + Vec3(0, FALL_HEIGHT, 0), place, FALL_DURATION, std::move(onEnd));
}

// ---- movement

int CharacterOnCrazyMap::PlaceOf(int stageID) const {
    const auto place = std::ranges::find_if(pathList, [&](const auto& one) { return one && one->stageNum == stageID; });
    // Stage 0 is refused even if a place has that number. With the stages 5, 6 and 7 on the path,
    // 6 gives index 1 and 9 gives -1.
    return place == pathList.end() || stageID == 0 ? -1 : int(place - pathList.begin());
}

static void LookTo(SceneObject& model, Vec3 point) {
    // The height difference is dropped, so that the model turns without tilting towards a higher
    // or lower place.
    const Vec3 way = point - model.Position();
    FaceAlong(model, {way.x, 0, way.z});
}

void CharacterOnCrazyMap::SetCurPos(int stageID) {
    curPathIndex = PlaceOf(stageID);
    // For a stage that is not on the path the index becomes -1, but the model stays where it is.
    if (curPathIndex < 0 || !character) return;
    const std::size_t here = std::size_t(curPathIndex);
    character->SetPosition(pathList[here]->Owner().Position());
    if (here + 1 < pathList.size()) LookTo(*character, pathList[here + 1]->Owner().Position());
}

// Stage ids are taken to be consecutive. If the previous id is not on the path, as before its
// first stage, the index is -1 and the next walk begins with a hop to index 0.
void CharacterOnCrazyMap::SetPosToPrevStage() { SetCurPos(CurrentStage() - 1); }
void CharacterOnCrazyMap::MoveToCurStage(Action onEnd) { WalkTo(PlaceOf(CurrentStage()), std::move(onEnd)); }
void CharacterOnCrazyMap::MoveToRewardStage(Action onEnd) { WalkTo(int(pathList.size()) - 1, std::move(onEnd)); }

void CharacterOnCrazyMap::WalkTo(int pathIndex, Action onEnd) {
    std::vector<Ref<SceneObject>> places;
    const int step = pathIndex < curPathIndex ? -1 : 1;
    // Lists the places after the start, up to and including the goal: from 1 to 3 these are 2 and
    // 3, from 3 to 1 they are 2 and 1. For an unknown goal, or one already reached, the list stays
    // empty and Jump() goes straight to its end.
    for (int i = curPathIndex; pathIndex >= 0 && i != pathIndex;) {
        i += step;
        if (pathList[std::size_t(i)]) places.push_back(&pathList[std::size_t(i)]->Owner());
    }
    StartFreeRoutine(Jump(std::move(places), std::move(onEnd)));
}

engine::Routine CharacterOnCrazyMap::Jump(std::vector<Ref<SceneObject>> places, Action onEnd) {
    constexpr float HEIGHT = 1, DURATION = 0.5f;
    for (std::size_t i = 0; i < places.size() && character && jumpActor; i++) {
        if (!places[i]) break;
        LookTo(*character, places[i]->Position());
        // Shared with the callback, so that the flag stays valid for whichever of the jump and
        // this routine lasts longer.
        const auto hasArrived = std::make_shared<bool>(false);
        const bool* arrived = hasArrived.get();
        jumpActor->Jump(*places[i], HEIGHT, DURATION, [hasArrived] { *hasArrived = true; });
        co_await Until([&] { return *arrived || !character; });
    }
    // A walk that was cut short or had no steps gets here too, so the event and then `onEnd` still
    // come. `onEnd` must not be empty, as calling an empty std::function throws.
    G::DispatchEvent(EventCreator::MoveEndCharacterOnCrazyMap());
    onEnd();
}

}  // namespace pimlo
