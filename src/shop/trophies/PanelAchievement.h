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

/// The player's achievements, with their progress and the rewards to claim.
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

/// Shows one step of each type of achievement: the first whose reward has not been claimed. After that the next step replaces it.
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
    int claiming = 0;             // quest whose reward has been requested, 0 = none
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
