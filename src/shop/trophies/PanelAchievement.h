#pragma once
#include "net/records/runs/DQuest.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// What the player can achieve, how far they are, and the rewards that wait for them.
class PanelAchievement : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    void OnQuests(const engine::JsonValue& reply);
    void OnRefused(EUIEvent&) { Close(); }

    engine::Ref<class AchievementList> achievementList;
};

/// Of each type it shows the step that the player is at. When its reward has been taken, the next step comes in its place.
class AchievementList : public ScrollViewBase {
    struct Description;

public:
    void Init(DataList dataList);

protected:
    void Awake() override;
    void OnClick_Item(int itemRealIndex, DataBase& data) override;

private:
    void OnClaimed(const engine::JsonValue& reply);
    void OnNotClaimed();
    void OnReward(EUIEvent& e);

    DataList originItemDataList;  // every step of every type
    int claiming = 0;             // the quest whose reward was asked for
};

class ItemAchievementList : public RowOf<DQuest> {
    struct Description;
    void Show(DQuest& quest) override;

    engine::Ref<engine::Sprite> imgAchievement, imgReward, imgReward2;
    engine::Ref<engine::Label> lbGoal, lbRecord, lblReward, lblReward2;
    engine::Ref<engine::ProgressBar> pbar;
    engine::Ref<engine::SceneObject> stateProgress, stateReward, stateEnd;
};

}  // namespace pimlo
