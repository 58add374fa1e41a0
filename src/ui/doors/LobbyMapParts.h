#pragma once
#include <memory>
#include "ui/lobby/LobbySceneMgrBase.h"

namespace pimlo {

struct DMap;

// Interfaces of the lobby's two maps, as used by its scene. The scene adds the implementing components by their class names,
// "LobbyStageMgr" and "LobbyCrazyMgr". Every callback is called exactly once.

/// Map of the adventure stages.
class LobbyStagePart : public LobbyPartMgr {
public:
    using MapPtr = std::shared_ptr<DMap>;
    virtual void Init(int stageID, SceneObject& uiRoot, MapPtr map, engine::Camera& cam, Action onComplete) = 0;
    virtual void CreateStageMap(int characterStageID, MapPtr map, Action onComplete) = 0;

    virtual void PlayGameReadyAct(int targetStageID, Action onEnd) = 0;
    virtual void PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) = 0;
    virtual void PlayAdvChapterClearAct(bool gameReady, Action onEnd) = 0;
    virtual void PlayAct_AdvClearReward(Action onEnd) = 0;
    virtual void PlayAct_FallNextRewardBox(float delay, Action onEnd) = 0;
    virtual void OpenPanel_GameReady() = 0;               // or the offer of keys, if the player has none
    virtual SceneObject* GetHolder(int index) const = 0;  // object of a stage, for tutorials to point at
};

/// Map of the crazy chapters.
class LobbyCrazyPart : public LobbyPartMgr {
public:
    using MapPtr = std::shared_ptr<DMap>;
    virtual void Init(SceneObject& uiRoot, MapPtr map, int stageIdForPimloPos, engine::Camera& cam, Action onComplete) = 0;
    virtual void CreateCrazyMap(MapPtr map, int stageIdForPimloPos, Action onComplete) = 0;

    virtual void HideCharacter() = 0;
    virtual void ResetHolders(int failedCrazyID) = 0;  // see CrazyMapHolderManager::SetHolder()
    virtual void PlayGameReadyAct(Action onEnd) = 0;
    virtual void PlayCompleteAct(Action onEnd) = 0;
    virtual void PlayFailAct(bool gameReady, Action onEnd) = 0;
    virtual void OpenReadyPopup() = 0;  // or the offer of keys, if the player has none
    virtual SceneObject* GetHolder(int index) const = 0;
    virtual SceneObject* GetCharacterModel() const = 0;
};

}  // namespace pimlo
