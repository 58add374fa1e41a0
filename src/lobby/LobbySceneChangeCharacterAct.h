#pragma once
#include <map>
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Every lobby part has its own model of the player's character, and all but the crazy map one of the pet. Shows only the models of the
/// current part, and drops them in from above when the part changes.
class LobbySceneChangeCharacterAct : public engine::Component {
    struct Description;

public:
    void Init();

private:
    struct Faller {
        engine::Ref<engine::SceneObject> model;
        float height = 0;  // resting height, world y
        void Set(engine::Ref<engine::SceneObject> to);
        void Show(bool on);
        void SetHeight(float to);
        void Rest() { SetHeight(height); }
    };
    struct Data {
        Faller pimlo, pet;
        void Show(bool on) { pimlo.Show(on), pet.Show(on); }
    };

    void OnCreateLobbyPimlo(EUIEvent& e) { Take(e, &Data::pimlo); }
    void OnCreateLobbyPet(EUIEvent& e) { Take(e, &Data::pet); }
    void OnChangeLobbyScene(EUIEvent& e);
    void OnMoveEndCharacterOnStageMap(EUIEvent&) { Note(LobbySceneType::Stage, &Data::pimlo); }
    void OnMoveEndPetOnStageMap(EUIEvent&) { Note(LobbySceneType::Stage, &Data::pet); }
    void OnMoveEndCharacterOnCrazyMap(EUIEvent&) { Note(LobbySceneType::Crazy, &Data::pimlo); }

    void Take(EUIEvent& e, Faller Data::*which);          // registers a newly created model
    void Note(LobbySceneType part, Faller Data::*which);  // updates the resting height
    void StopFalling();
    engine::Routine Fall();

    std::map<LobbySceneType, Data> dataList;
    LobbySceneType prevLobbySceneType = LobbySceneType::None, curLobbySceneType = LobbySceneType::None;
};

}  // namespace pimlo
