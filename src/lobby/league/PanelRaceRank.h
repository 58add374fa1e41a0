#pragma once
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

/// Shown in place of the global ranking while it is empty, if the player is signed in to the social network.
class EmptyRaceGlobalRankNotice : public engine::Component {
    struct Description;

public:
    void Init(bool isEmpty);

private:
    engine::Ref<engine::SceneObject> root;
};

/// The same above the player's own races. A notice to sign in stands in its place for all others.
class EmptyMyRecordNotice : public EmptyRaceGlobalRankNotice {
    struct Description;
};

/// This week's league in three tabs: own races, global ranking and rewards. The first two are requested from the server once.
class PanelRaceRank : public BasePanel {
    struct Description;

public:
    enum TabType { MyRaceRecord, GlobalRaceRank, RankReward, Count };

    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void OnClick_Leagues();

    /// Returns the index in `rewards` for a rank among so many players, or -1 if it wins nothing.
    static int FindReward(const std::vector<RowRaceReward>& rewards, int rank, int players);

private:
    void OpenTab(int index);
    void OnRecords(const engine::JsonValue& reply);
    void ShowMyRank();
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

/// A race of the player, to watch or to drive again.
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
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // [0] other rows, [1] the row of the player's own rank
};

}  // namespace pimlo
