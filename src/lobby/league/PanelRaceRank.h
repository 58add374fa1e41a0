#pragma once
#include <limits>
#include <memory>
#include <string>
#include "data/tables/TableRaceReward.h"
#include "net/records/people/DUser.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class TabView;

/// The week is young: nobody has a place yet.
class EmptyRaceGlobalRankNotice : public engine::Component {
    struct Description;

public:
    void Init(bool isEmpty);

private:
    engine::Ref<engine::SceneObject> root;
};

/// This week's league: the player's own races, everybody's places, and what they win. Each page asks once.
class PanelRaceRank : public BasePanel {
    struct Description;

public:
    enum TabType { MyRaceRecord, GlobalRaceRank, RankReward, Count };

    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void OnClick_Leagues();

    /// The row of `rewards` that a place wins, of so many players; none: -1.
    static int FindReward(const std::vector<RowRaceReward>& rewards, int rank, int players);

private:
    void OpenTab(int index);
    void OnRecords(const engine::JsonValue& reply);
    void OnRanks(const engine::JsonValue& reply);
    void ShowRewards();
    engine::Routine CountDown();

    engine::Ref<engine::Label> lblReset, labelMyName, labelMyRank, rewardDesc;
    engine::Ref<TabView> tabView;
    engine::Ref<ScrollViewBase> myRaceRecordList, globalRaceRankList, rankRewardList;
    engine::Ref<engine::SceneObject> emptyMyRecordNotice, myRank;
    engine::Ref<EmptyRaceGlobalRankNotice> emptyRaceGlobalRankNotice;
    bool isTabReady[Count] = {};
    int totalRaceUserCount = 0;
};

class ItemMyRaceRecordList : public RowOf<DRaceRecord> {
    struct Description;

public:
    void OnClick_Replay();
    void OnClick_Challenge();

private:
    void Show(DRaceRecord& record) override;
    engine::Ref<engine::Label> lblRank, lblRecorded, lblMap, lblLapTime;
    engine::Ref<engine::SceneObject> widWinner, btnChallenge;
};

class ItemGlobalRankList : public RowOf<std::shared_ptr<DUser>> {
    struct Description;

public:
    void OnClick_Show();

private:
    void Show(std::shared_ptr<DUser>& user) override;
    engine::Ref<engine::Label> lblRank, lblName;
    engine::Ref<engine::SceneObject> sprMyRank;
};

struct RankRewardRow {
    RowRaceReward info;
    bool isMine = false;
};

class ItemRankRewardList : public RowOf<RankRewardRow> {
    struct Description;
    void Show(RankRewardRow& row) override;
    engine::Ref<engine::Label> lblRank, lblRewardAmt;
    engine::Ref<engine::Sprite> iconReward;
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // somebody else's, and the player's own
};

}  // namespace pimlo
