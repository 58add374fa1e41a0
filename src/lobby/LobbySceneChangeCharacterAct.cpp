/*
 * Keeps the character and pet models of each lobby part, registered through creation events, and
 * reacts when the current part changes. A change stops a running fall, hides the models, shows
 * those of the new part and starts Fall(), which lowers them to their stored resting heights.
 * Those heights are the shared state: they are read when a model is registered and again when it
 * has finished walking.
 */
#include "lobby/LobbySceneChangeCharacterAct.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/TransformExtensions.h"
#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Frames;
using enum PimloEventType;

DESCRIBE(LobbySceneChangeCharacterAct) { OPERATIONS(Init); }

void LobbySceneChangeCharacterAct::Init() {
    using This = LobbySceneChangeCharacterAct;
    G::ED->AddEventListener(CREATE_LOBBY_PIMLO, this, &This::OnCreateLobbyPimlo);
    G::ED->AddEventListener(CREATE_LOBBY_PET, this, &This::OnCreateLobbyPet);
    G::ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &This::OnChangeLobbyScene);
    G::ED->AddEventListener(MOVE_END_CHARACTER_ON_STAGE_MAP, this, &This::OnMoveEndCharacterOnStageMap);
    G::ED->AddEventListener(MOVE_END_PET_ON_STAGE_MAP, this, &This::OnMoveEndPetOnStageMap);
    G::ED->AddEventListener(MOVE_END_CHARACTER_ON_CRAZY_MAP, this, &This::OnMoveEndCharacterOnCrazyMap);
}

// ---- models

void LobbySceneChangeCharacterAct::Faller::Set(engine::Ref<engine::SceneObject> to) {
    model = to;
    // The present height becomes the resting height, so the model must not be in mid-fall here.
    if (model) height = model->Position().y;
}
void LobbySceneChangeCharacterAct::Faller::Show(bool on) {
    if (model) model->SetActive(on);
}
void LobbySceneChangeCharacterAct::Faller::SetHeight(float to) {
    if (model) SetPositionY(*model, to);
}

void LobbySceneChangeCharacterAct::Take(EUIEvent& e, Faller Data::*which) {
    Data& data = dataList[e.lobbySceneType];
    (data.*which).Set(e.objTF);
    // A model that arrives for a part not on show is hidden until that part becomes current.
    if (e.lobbySceneType != curLobbySceneType) data.Show(false);
}

/// Called when a model has walked to another stage, which may lie higher or lower.
void LobbySceneChangeCharacterAct::Note(LobbySceneType part, Faller Data::*which) {
    // Setting the same model again just reads its height anew.
    if (part == curLobbySceneType) (dataList[part].*which).Set((dataList[part].*which).model);
}

// ---- changing the part

void LobbySceneChangeCharacterAct::OnChangeLobbyScene(EUIEvent& e) {
    // A part without registered models is ignored and the current part stays as it was.
    if (!dataList.contains(e.lobbySceneType) || e.lobbySceneType == curLobbySceneType) return;
    // Must come before the exchange, since it puts the models of the old part back at rest.
    StopFalling();
    prevLobbySceneType = std::exchange(curLobbySceneType, e.lobbySceneType);
    for (auto& [part, data] : dataList) data.Show(false);
    dataList[curLobbySceneType].Show(true);
    // The first part shown has no predecessor, so its models appear without a fall.
    if (prevLobbySceneType != LobbySceneType::None) StartRoutine(Fall());
}

void LobbySceneChangeCharacterAct::StopFalling() {
    // The name must match the routine function Fall().
    StopRoutine("Fall");
    if (curLobbySceneType == LobbySceneType::None) return;
    dataList[curLobbySceneType].pimlo.Rest();
    dataList[curLobbySceneType].pet.Rest();
}

engine::Routine LobbySceneChangeCharacterAct::Fall() {
    constexpr float DURATION = 0.35f, HEIGHT = 3;
    for (float time = 0; time < DURATION; time += engine::world.deltaTime) {
        // The easing runs from 0 to 1, so the models start 3 units above their resting height and
        // bounce down to it.
        const float above = HEIGHT * (1 - engine::Eased(engine::Ease::bounceOut, time, DURATION));
        Data& data = dataList[curLobbySceneType];
        data.pimlo.SetHeight(data.pimlo.height + above);
        data.pet.SetHeight(data.pet.height + above);
        co_await Frames{1};
    }
    // The loop ends without a frame at exactly DURATION, so the final height is set here.
    dataList[curLobbySceneType].pimlo.Rest();
    dataList[curLobbySceneType].pet.Rest();
}

}  // namespace pimlo
