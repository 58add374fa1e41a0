/*
 * Keeps the player's model on the stage map and swaps it when the player picks another. Init adds
 * the fall and mover components to this object and builds the model under the map. On a change the
 * new model is built where the old one stands, handed to the mover and announced by events, and
 * the old one is destroyed after that. The tail is a single object that moves along to the newest
 * model.
 */
#include "maps/stage/CharacterOnStageMap.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/bundles/AssetBundleManager.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(CharacterOnStageMap) {}

CharacterOnStageMap& CharacterOnStageMap::Create(SceneObject& stageMap, int curPathOrder, const StageMapCharacterMover::Points& points) {
    // Destroyed at once, so that a search by this name cannot find the old object beside the new
    // one.
    if (SceneObject* old = world.Find("CharacterOnStageMap")) world.DestroyNow(*old);
    auto& made = world.Create("CharacterOnStageMap").Add<CharacterOnStageMap>();
    made.Init(stageMap, curPathOrder, points);
    return made;
}

void CharacterOnStageMap::Init(SceneObject& stageMap, int curPathOrder, const StageMapCharacterMover::Points& points) {
    fall = &Owner().Add<CharacterFall>();
    mover = &Owner().Add<StageMapCharacterMover>();
    tail = &world.Create("Tail", &Owner());
    // Path orders start at 1: with 12 points, order 12 reads points[11], while 0 or 13 puts the
    // character at the map's own position.
    const bool isOnMap = curPathOrder >= 1 && std::size_t(curPathOrder) <= points.size();
    character = CreateCharacter(stageMap, isOnMap ? points[std::size_t(curPathOrder - 1)] : stageMap.Position(), engine::noRotation);
    if (!character) return;
    mover->Init(*character, curPathOrder, points);
    TellOfCharacter();
}

void CharacterOnStageMap::Start() {
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_MY_PIMLO_ON_UI, this, &CharacterOnStageMap::OnChangeMyPimlo);
}

SceneObject* CharacterOnStageMap::CreateCharacter(SceneObject& parent, Vec3 position, engine::Quat rotation) {
    constexpr float BEHIND = 0.5f;
    if (!G::ME || !G::ME->car) return nullptr;
    const int mid = G::ME->car->mid;
    currentCarBundleName = AssetBundleSettings::GetCarBundleName(mid);
    SceneObject* model =
        ResourceAssetService::CreateGameObject(&parent, PrefabUtil::GetCarModel(mid, TYPE_CP_MODEL::lobby), currentCarBundleName);
    if (!model) return nullptr;
    model->Place(position, rotation);
    model->SetLocalScale(CHARACTER_SCALE);
    if (SceneObject* shadow = ResourceAssetService::CreateGameObject("Game/PimloShadowProjector"))
        shadow->SetParent(model, engine::Placing::Reset);
    // The collider would catch taps, and the rays that look for the ground.
    if (auto* box = model->Get<engine::BoxCollider>()) world.DestroyNow(*box);
    fall->SetCharacter(*model);
    // In a swap this takes the tail off the old model before that is destroyed, which would take
    // its children with it.
    tail->SetParent(model, engine::Placing::Reset);
    // Models look along their -z, so a positive z lies behind them.
    tail->SetLocalPosition({0, 0, BEHIND});
    return model;
}

void CharacterOnStageMap::TellOfCharacter() { G::DispatchEvent(EventCreator::CreateLobbyPimlo(LobbySceneType::Stage, character)); }

void CharacterOnStageMap::SetActive(bool on) {
    if (character) character->SetActive(on);
}

void CharacterOnStageMap::Fall(Vec3 from, Vec3 to, float duration, Action onEnd) { fall->Fall(from, to, duration, std::move(onEnd)); }

// ---- changing the character

/// The model may be in an asset bundle that has to be loaded first. Models outside of bundles are available at once.
void CharacterOnStageMap::OnChangeMyPimlo(EUIEvent&) {
    if (!G::ME || !G::ME->car) return;
    // Stored before loading starts, so that the callback can tell whether the choice has changed
    // in the meantime.
    currentCarBundleName = AssetBundleSettings::GetCarBundleName(G::ME->car->mid);
    AssetBundleManager& bundles = AssetBundleManager::instance();
    if (!bundles.IsListed(currentCarBundleName)) return SwapCharacter();
    bundles.LoadBundle(currentCarBundleName,
                       [self = engine::Ref(this), name = currentCarBundleName](const AssetBundleManager::Bundle& bundle) {
                           // If the player picks A and then B while A is loading, the names differ
                           // when A arrives and its callback does nothing.
                           if (self && bundle && name == self->currentCarBundleName) self->SwapCharacter();
                       });
}

void CharacterOnStageMap::SwapCharacter() {
    const engine::Ref<SceneObject> old = character;
    if (!old || !old->Parent()) return;
    SceneObject* next = CreateCharacter(*old->Parent(), old->Position(), old->Rotation());
    if (!next) return;
    // Copies the model's own flag, so a character hidden by Hide stays hidden after the swap.
    next->SetActive(old->IsSelfActive());
    character = next;
    mover->ChangeCharacter(*next);
    // Sent once character and tail belong to the new model, because the pet reads both from this
    // component when it handles the event.
    G::DispatchEvent(EventCreator::ChangeMyPimloOnStageMap(this));
    world.Destroy(*old);
    TellOfCharacter();
}

}  // namespace pimlo
