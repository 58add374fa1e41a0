#pragma once
#include "core/GameTypes.h"
#include "ui/lobby/LobbySceneMgrBase.h"
#include "ui/lobby/TG.h"

namespace pimlo {

struct EUIEvent;

/// A part in which the player's character and pet stand. It is there from the start, but nothing in it works before its gate has opened:
/// that is looked at once, when the lobby opens.
class LobbyPlayerPart : public LobbyPartMgr {
protected:
    struct Description;

public:
    void Init(SceneObject& allUi, engine::Camera& camera);
    void SetActive(bool enabled) override;

protected:
    /// One of the two: where it stands, below the part's object, and what is hidden with it.
    struct Place {
        const char* path;
        const char* shadow;
    };
    LobbyPlayerPart(LobbySceneType type, LOCK_NAV gate, Place pimlo, Place pet) : pimlo(pimlo), pet(pet), type(type), gate(gate) {}

    bool IsOpen() const { return TG::IsLocked(gate); }
    virtual void InitWorld() {}  // whether it is open or not
    virtual void InitObjectButtons(bool enabled) = 0;
    /// A model of somebody, in the place of the one that stood there.
    SceneObject* CreateCP(const std::string& name, SceneObject& parent);

private:
    void CreateCharacter();
    void CreatePet();
    void SetShadows(bool shown);
    void OnChangeMyCharacterOnUI(EUIEvent&);
    void OnChangeMyPetOnUI(EUIEvent&);

    const Place pimlo, pet;
    const LobbySceneType type;
    const LOCK_NAV gate;
    engine::Ref<SceneObject> character, petModel;
};

}  // namespace pimlo
