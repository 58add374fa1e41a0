#pragma once
#include "maps/holders/StageMapHolderManager.h"
#include "ui/doors/LobbyMapParts.h"

namespace engine {
class TweenPosition;
}

namespace pimlo {

class AdvClearRewardActor;
class ReactionObjOnStageMapMgr;
class StageMapFriendInfoManager;
struct EUIEvent;

/// The lobby's adventure part: the map of one chapter. Tapping an unlocked stage walks the character there and opens the ready panel.
class LobbyStageMgr : public LobbyStagePart {
    struct Description;

public:
    void Init(int stageID, SceneObject& uiRoot, MapPtr map, engine::Camera& cam, Action onComplete) override;
    void CreateStageMap(int characterStageID, MapPtr map, Action onComplete) override;
    void SetActive(bool enabled) override;
    void OnClick(engine::Vec2 screenPos) override;

    // ---- acts that play when the lobby opens; input is blocked while they run
    void PlayGameReadyAct(int targetStageID, Action onEnd) override;
    void PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) override;
    void PlayAdvChapterClearAct(bool gameReady, Action onEnd) override;
    void PlayAct_AdvClearReward(Action onEnd) override;
    void PlayAct_FallNextRewardBox(float delay, Action onEnd) override;
    void OpenPanel_GameReady() override;
    SceneObject* GetHolder(int index) const override { return StageMapHolderManager::GetHolder(index); }

    static int ConvertToValidStageID(int stageID);  // `stageID`, or the chapter's first stage if it is not on this map

protected:
    void Awake() override;

private:
    void OnBuilt(SceneObject& map, MapHolders::Blocks blocks);
    int GetStagePathOrder(int stageID) const;
    void OnClick_StageWorld();

    void MoveCharacter(int pathOrder, int stageID, Action then);
    void MoveCharacterTo(int stageID, Action then) { MoveCharacter(GetStagePathOrder(stageID), stageID, std::move(then)); }
    void OnMoveEnd(int stageID);
    void OnCharacterMoveEnd(int stageID);
    void StandOn(int stageID);
    void PlayAfterDelay(float delay, Action action);

    void OnMoveCharacterTo(EUIEvent& e);
    void OnChangeLobbyScene(EUIEvent& e);

    engine::Ref<engine::TweenPosition> chapterNameTween;
    engine::Ref<SceneObject> stageMap;
    MapHolders::Blocks stageBlockList;
    engine::Ref<AdvClearRewardActor> advClearRewardActor;
    engine::Ref<ReactionObjOnStageMapMgr> reactionObj;
    engine::Ref<StageMapFriendInfoManager> friendInfoManager;
    int characterStageID = 0;
    Action onComplete;  // called when the map that is being built is ready
    Action onArrive;    // called at the end of the current walk
};

}  // namespace pimlo
