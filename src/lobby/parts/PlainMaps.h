/*
 * Declares the two lobby parts that do without a map. They ignore the maps they are given and
 * finish their acts synchronously, so callers can treat them like parts with real maps.
 */
#pragma once
#include "ui/doors/LobbyMapParts.h"

namespace pimlo {

// They stand where the lobby's maps will: what leads to a stage leads straight to its ready panel.

class PlainStageMgr : public LobbyStagePart {
    struct Description;

public:
    void Init(int stageID, SceneObject& allUi, MapPtr map, engine::Camera& camera, Action onComplete) override;
    void SetActive(bool enabled) override;
    // There is no map to build, but the callback must still run, or a caller that waits for the
    // map would not go on.
    void CreateStageMap(int, MapPtr, Action onComplete) override { onComplete(); }
    void PlayGameReadyAct(int targetStageID, Action onEnd) override { Ready(targetStageID, onEnd); }
    void PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) override;
    void PlayAdvChapterClearAct(bool, Action onEnd) override;
    void PlayAct_AdvClearReward(Action onEnd) override { onEnd(); }
    void PlayAct_FallNextRewardBox(float, Action onEnd) override { onEnd(); }
    void OpenPanel_GameReady() override;
    void OnClick_Play();

private:
    // Selects and stores the stage, opens the panel or the key offer, then calls onEnd.
    void Ready(int stage, const Action& onEnd);
};

class PlainCrazyMgr : public LobbyCrazyPart {
    struct Description;

public:
    void Init(SceneObject& allUi, MapPtr map, int stage, engine::Camera& camera, Action onComplete) override;
    void SetActive(bool enabled) override;
    void CreateCrazyMap(MapPtr, int, Action onComplete) override { onComplete(); }
    // No character and no holders exist here, so these two have nothing to change.
    void HideCharacter() override {}
    void ResetHolders(int) override {}
    void PlayGameReadyAct(Action onEnd) override;
    void PlayCompleteAct(Action onEnd) override { onEnd(); }
    void PlayFailAct(bool gameReady, Action onEnd) override;
    void OpenReadyPopup() override;
};

}  // namespace pimlo
