#pragma once
#include "maps/holders/CrazyMapHolderManager.h"
#include "ui/doors/LobbyMapParts.h"

namespace engine {
class TweenPosition;
}

namespace pimlo {

class CharacterOnCrazyMap;
class CrazyMapBlockMover;
class CrazyUnlockActor;
struct EUIEvent;

/// The lobby's crazy part: the map of one chapter, or a cube while the mode is locked. Tapping the character opens the ready panel of the
/// next stage. CharacterOnCrazyMap, CrazyMapBlockMover and CrazyUnlockActor are components of the same object.
class LobbyCrazyMgr : public LobbyCrazyPart {
    struct Description;

public:
    void Init(SceneObject& uiRoot, MapPtr map, int stageIdForPimloPos, engine::Camera& cam, Action onComplete) override;
    void CreateCrazyMap(MapPtr map, int stageIdForPimloPos, Action onComplete) override;
    void SetActive(bool enabled) override;

    // ---- targets of tutorials
    SceneObject* GetHolder(int index) const override { return CrazyMapHolderManager::GetHolder(index); }
    SceneObject* GetCharacterModel() const override { return GetCharacter(); }
    static SceneObject* GetCharacter();

    // ---- acts that play when the lobby opens
    void HideCharacter() override;
    void ResetHolders(int failedCrazyID) override;
    void PlayGameReadyAct(Action onEnd) override;
    void PlayCompleteAct(Action onEnd) override;
    void PlayFailAct(bool gameReady, Action onEnd) override;
    void OpenReadyPopup() override;

protected:
    void Awake() override;

private:
    void OnComplete_BuildCrazyMap(SceneObject& map);
    void ShowCube(const Action& then);
    void InitObjectButtons();
    void TakeBlocks(SceneObject& map);
    void OnClickCharacter(EUIEvent&) { OpenReadyPopup(); }
    void OnChangeLobbyScene(EUIEvent& e);
    void OnClosePanelCrazyWorld(EUIEvent& e);
    void ShowName(bool on);

    static inline engine::Ref<LobbyCrazyMgr> instance;
    engine::Ref<SceneObject> crazyMap, cube;
    engine::Ref<engine::TweenPosition> chapterNameTween;
    engine::Ref<CharacterOnCrazyMap> character;
    engine::Ref<CrazyMapBlockMover> crazyMapBlockMover;
    engine::Ref<CrazyUnlockActor> unlockActor;
    Action onComplete;  // called when the map that is being built is ready
    int stageIdForPimloPos = 0;
};

}  // namespace pimlo
