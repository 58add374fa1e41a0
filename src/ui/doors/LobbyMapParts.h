#pragma once
#include <memory>
#include "ui/lobby/LobbySceneMgrBase.h"

namespace pimlo {

struct DMap;

// The lobby's two maps, as its scene drives them. It adds the classes "LobbyStageMgr" and "LobbyCrazyMgr" to their parts by these
// names; every action that is handed over is called once.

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
    virtual void OpenPanel_GameReady() = 0;                                  // or the offer of a key
    virtual SceneObject* GetHolder(int /*index*/) const { return nullptr; }  // of its stages, for lessons to point at
};

class LobbyCrazyPart : public LobbyPartMgr {
public:
    using MapPtr = std::shared_ptr<DMap>;
    virtual void Init(SceneObject& uiRoot, MapPtr map, int stageIdForPimloPos, engine::Camera& cam, Action onComplete) = 0;
    virtual void CreateCrazyMap(MapPtr map, int stageIdForPimloPos, Action onComplete) = 0;

    virtual void HideCharacter() = 0;
    virtual void ResetHolders(int failedCrazyID) = 0;  // CrazyMapHolderManager::SetHolder
    virtual void PlayGameReadyAct(Action onEnd) = 0;
    virtual void PlayCompleteAct(Action onEnd) = 0;
    virtual void PlayFailAct(bool gameReady, Action onEnd) = 0;
    virtual void OpenReadyPopup() = 0;  // or the offer of a key
    virtual SceneObject* GetHolder(int /*index*/) const { return nullptr; }
    virtual SceneObject* GetCharacterModel() const { return nullptr; }
};

}  // namespace pimlo
