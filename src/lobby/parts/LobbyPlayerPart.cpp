/*
 * Runs a lobby part that shows the player's character and pet, with a lock in front while its gate
 * is closed. Init prepares the scene and calls the hooks of the derived class; with an open gate
 * it then listens for changes and creates the models. A change event destroys the old model and
 * builds a new one from G::ME. SetActive later switches shadows and buttons as the player enters
 * or leaves the part.
 */
#include "lobby/parts/LobbyPlayerPart.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::SceneObject;
using enum PimloEventType;

DESCRIBE(LobbyPlayerPart) {}

// The order matters: `uiRoot` and `cam` are set before InitWorld(), since an override may use the
// camera.
void LobbyPlayerPart::Init(SceneObject& allUi, engine::Camera& camera) {
    uiRoot = allUi.Child(engine::EnumName(type));
    cam = &camera;
    SetSceneModel(Owner());
    GatherDetails();
    InitCenter();
    InitWorld();
    uiRoot->Child("Lock")->SetActive(!IsOpen());
    InitObjectButtons(IsOpen());
    // With a closed gate the method ends here, so no listeners are registered and no models are
    // created.
    if (!IsOpen()) return SetShadows(false);
    G::ED->AddEventListener(CHANGE_MY_PIMLO_ON_UI, this, &LobbyPlayerPart::OnChangeMyCharacterOnUI);
    G::ED->AddEventListener(CHANGE_MY_PET_ON_UI, this, &LobbyPlayerPart::OnChangeMyPetOnUI);
    CreateCharacter();
    CreatePet();
}

void LobbyPlayerPart::SetActive(bool enabled) {
    SetCurrent(enabled);
    ShowModel(!enabled);
    if (!IsOpen()) return;
    SetShadows(enabled);
    SetObjectButtons(enabled);
}

void LobbyPlayerPart::SetShadows(bool shown) {
    for (const Place& place : {pimlo, pet}) {
        // A part may lack the shadow object, in which case it is skipped.
        if (SceneObject* shadow = Owner().Child(place.shadow)) shadow->SetActive(shown);
    }
}

// ---- the player's character and pet

SceneObject* LobbyPlayerPart::CreateCP(const std::string& name, SceneObject& parent) {
    SceneObject* model = ResourceAssetService::CreateGameObject(&parent, name, AssetBundleSettings::GetUnitBundleName(name));
    if (!model) return nullptr;
    model->SetLocalPosition(engine::Vec3(0));
    model->SetLocalRotation(engine::noRotation);
    model->SetLocalScale(engine::Vec3(1));
    // Taps are detected by the place's collider, which takes the size of the model's own.
    auto* size = model->Get<engine::BoxCollider>();
    // Both colliders are needed for the transfer. If either is missing, the model keeps its own
    // collider enabled.
    auto* place = size ? parent.Get<engine::BoxCollider>() : nullptr;
    if (place) {
        place->SetCentre(size->Centre());
        place->SetSize(size->Size());
        size->SetEnabled(false);
    }
    return model;
}

// The old model goes first, so that two never stand in one place. Without a car, or if its model
// cannot be created, the reference becomes null and no event is dispatched.
void LobbyPlayerPart::CreateCharacter() {
    if (character) engine::world.Destroy(*character);
    character = G::ME->car ? CreateCP(PrefabUtil::GetCarModel(G::ME->car->mid, TYPE_CP_MODEL::panel), *Owner().Child(pimlo.path)) : nullptr;
    if (!character) return;
    character->Add<engine::StaysFine>();
    G::DispatchEvent(EventCreator::CreateLobbyPimlo(type, character));
}

// Works like CreateCharacter(), and having no pet is a normal case that leaves the place empty.
void LobbyPlayerPart::CreatePet() {
    if (petModel) engine::world.Destroy(*petModel);
    petModel = G::ME->pet ? CreateCP(PrefabUtil::GetPetModel(G::ME->pet->mid, TYPE_CP_MODEL::panel), *Owner().Child(pet.path)) : nullptr;
    if (!petModel) return;
    petModel->Add<engine::StaysFine>();
    G::DispatchEvent(EventCreator::CreateLobbyPet(type, petModel));
}

// The event serves just as a signal; the new car is read from G::ME, which must be updated before
// it is dispatched.
void LobbyPlayerPart::OnChangeMyCharacterOnUI(EUIEvent&) { CreateCharacter(); }
void LobbyPlayerPart::OnChangeMyPetOnUI(EUIEvent&) { CreatePet(); }

}  // namespace pimlo
