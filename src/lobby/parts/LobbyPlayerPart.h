#pragma once
#include "core/GameTypes.h"
#include "ui/lobby/LobbySceneMgrBase.h"
#include "ui/lobby/TG.h"

namespace pimlo {

struct EUIEvent;

/// A lobby part with models of the player's character and pet. It can always be seen, but stays without models and buttons until the player
/// has unlocked its gate.
class LobbyPlayerPart : public LobbyPartMgr {
protected:
    struct Description;

public:
    void Init(SceneObject& allUi, engine::Camera& camera);
    void SetActive(bool enabled) override;

protected:
    /// Paths below the part's object: where the character or pet stands, and the shadow that is hidden with it.
    struct Place {
        const char* path;
        const char* shadow;
    };
    LobbyPlayerPart(LobbySceneType type, LOCK_NAV gate, Place pimlo, Place pet) : pimlo(pimlo), pet(pet), type(type), gate(gate) {}

    bool IsOpen() const { return TG::IsLocked(gate); }  // IsLocked() returns true when the gate is open
    virtual void InitWorld() {}                         // also called while the gate is closed
    virtual void InitObjectButtons(bool enabled) = 0;
    /// Creates the model of a character or pet below `parent`. Returns null if this version has no such model.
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
