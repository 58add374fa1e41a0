/*
 * Fills the weekly race league panel, whose three tabs get their content the first time each is
 * opened. A click on a tab ends in OpenTab, which builds the reward list from a table or asks the
 * server for the player's races or the ranking. OnRecords and OnRanks take the replies, refresh
 * G::LOBBY_RAC and hand the data to scroll lists, whose Item classes draw the rows and handle
 * their buttons. The reward tab finds the player's row from the rank in G::LOBBY_RAC and the
 * player count that OnRanks stores.
 */
#include "lobby/league/PanelRaceRank.h"
#include <algorithm>
#include <charconv>
#include <optional>
#include <utility>
#include "core/G.h"
#include "core/time/TimeUtil.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "modes/start/RunStart.h"
#include "net/SocialControl.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DUserMe.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/Race2ReadyDoor.h"
#include "ui/lists/TabView.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::Format;
using engine::JsonValue;
using engine::Seconds;

DESCRIBE(EmptyRaceGlobalRankNotice) {
    FIELDS(root);
    OPERATIONS(Init);
}
DESCRIBE(EmptyMyRecordNotice) {}
DESCRIBE(PanelRaceRank) {
    FIELDS(lblReset, labelMyName, labelMyRank, rewardDesc, tabView, myRaceRecordList, globalRaceRankList, rankRewardList,
           emptyMyRecordNotice, emptyRaceGlobalRankNotice, myRank);
    OPERATIONS(OnClick_Leagues);
}
DESCRIBE(ItemMyRaceRecordList) {
    FIELDS(lblRank, lblRecorded, lblMap, lblLapTime, widWinner, btnChallenge);
    OPERATIONS(OnClick_Replay, OnClick_Challenge);
}
DESCRIBE(ItemGlobalRankList) {
    FIELDS(lblRank, lblName, sprMyRank);
    OPERATIONS(OnClick_Show);
}
DESCRIBE(ItemRankRewardList) { FIELDS(lblRank, lblRewardAmt, iconReward, stateList); }

// The flag is cleared before the base class runs, since the tween is started here instead. The tab
// handler has to be set before Click_Tab, because that click opens the global ranking as the first
// tab.
void PanelRaceRank::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    StartFreeRoutine(CountDown());
    StartTweenDelay([this] {
        tabView->onClickTab = [this](int index) { OpenTab(index); };
        tabView->Click_Tab(GlobalRaceRank);
    });
}

engine::Routine PanelRaceRank::CountDown() {
    while (true) {
        // Reads G::LOBBY_RAC anew each second, so what a reply changes there shows on the next
        // tick. Once the time has run out, the label stays at zero.
        lblReset->SetText(TimeUtil::ConvertTimeDetail(std::max(G::LOBBY_RAC->remainTime(), 0)));
        co_await Seconds{1};
    }
}

void PanelRaceRank::OpenTab(int index) {
    // Marks the tab as filled before anything is requested, so a second click while the reply is
    // on its way does not ask again.
    if (std::exchange(isTabReady[index], true)) return;
    if (index == RankReward) return ShowRewards();
    if (index == MyRaceRecord) return Ask(this, &GSApiImpl::GetRaceRecords, &PanelRaceRank::OnRecords, &PanelRaceRank::Close);
    Ask(this, &GSApiImpl::GetRaceRanks, &PanelRaceRank::OnRanks, &PanelRaceRank::Close);
    ShowMyRank();
}

// ---- the player's own races

void PanelRaceRank::OnRecords(const JsonValue& reply) {
    G::LOBBY_RAC->UpdateByJson(reply["rac"]);
    myRaceRecordList->Show<ItemMyRaceRecordList>(reply["records"]);
    emptyMyRecordNotice->Send("Init", reply["records"].Size() == 0);  // to EmptyMyRecordNotice and FacebookLogoutNoticeMyRecord
}

void PanelRaceRank::OnClick_Leagues() { PanelGameReadyControl::OpenRace5Select(); }

void ItemMyRaceRecordList::Show(DRaceRecord& record) {
    // Ranks 1 to 5 have their own texts: rank 1 gives the key "@AD_0322" and rank 5 "@AD_0326".
    // Other ranks get a plain suffix, such as "6th".
    lblRank->SetText(record.rank >= 1 && record.rank <= 5 ? Localization2::Get("@AD_" + Format("{0:0000}", 321 + record.rank))
                                                          : Format("{0}th", record.rank));
    lblRecorded->SetText(TimeUtil::ConvertTimeAgo(int(TimeUtil::GetTimeStamp() - record.recorded), false));
    // Only the last three digits of the map number are shown: 5012 becomes "012".
    lblMap->SetText(Format("{0} - {1:000}", Localization2::Get("@AD_0189"), record.map % 1000));
    lblLapTime->SetText(TimeUtil::ConvertLapTime(record.laptime));
    widWinner->SetActive(record.rank == 1);
    btnChallenge->SetActive(record.rank != 1);
}

void ItemMyRaceRecordList::OnClick_Replay() {
    // The time at which the race was recorded identifies it, here and in OnClick_Challenge.
    if (auto* panel = Owner().GetAbove<PanelRaceRank>()) WatchRace(*panel, TYPE_PVP_REPLAY::vs5, std::to_string(Record().recorded));
}

void ItemMyRaceRecordList::OnClick_Challenge() {
    auto* ready = dynamic_cast<Race2ReadyDoor*>(PanelGameReadyControl::OpenRace2());
    if (ready) ready->Init(TYPE_PVP::vs5, std::to_string(Record().recorded));
}

// ---- global ranking

void PanelRaceRank::ShowMyRank() {
    labelMyName->SetText(G::ME->name);
    labelMyRank->SetText(std::to_string(G::LOBBY_RAC->rank));
    constexpr int inTheList = 100;
    // The list is taken to hold the first 100 ranks: at rank 100 the separate row stays hidden, at
    // 101 it appears.
    const bool isBelow = G::LOBBY_RAC->rank > inTheList;
    myRank->SetActive(isBelow);
    if (isBelow) myRank->GetBelow<ItemGlobalRankList>(true)->ShowAlone(G::ME);
}

void PanelRaceRank::OnRanks(const JsonValue& reply) {
    G::LOBBY_RAC->UpdateByJson(reply["rac"]);
    totalRaceUserCount = reply["rankTotal"].Int();
    std::vector<std::shared_ptr<DUser>> users;
    int mine = ScrollViewBase::NONE;
    for (const JsonValue& user : reply["ranks"].Items()) {
        users.push_back(std::make_shared<DUser>(""));
        users.back()->UpdateByJson(user);
        if (users.back()->uid == G::ME->uid) mine = int(users.size()) - 1;
    }
    // Has to come before the next line, which moves the users into the list and leaves nothing
    // here to check.
    emptyRaceGlobalRankNotice->Init(users.empty());
    globalRaceRankList->Show<ItemGlobalRankList>(std::move(users));
    if (mine != ScrollViewBase::NONE) DoAfterTwoFrame([this, mine] { globalRaceRankList->SortToShowPerfectly(mine); });
}

void EmptyRaceGlobalRankNotice::Init(bool isEmpty) { root->SetActive(isEmpty && SocialControl::isFriendLoggedIn()); }

void ItemGlobalRankList::Show(std::shared_ptr<DUser>& user) {
    lblRank->SetText(std::to_string(user->racRank));
    lblName->SetText(user->name);
    if (auto* picture = Owner().GetBelow<ProfilePictureSetter>(true)) picture->Set(*user);
    sprMyRank->SetActive(G::ME && user->uid == G::ME->uid);
}

void ItemGlobalRankList::OnClick_Show() {
    if (auto* card = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) card->Init(Record());
}

// ---- rewards

static std::optional<int> NumberOf(std::string_view text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be a number: "10th" stops early at the 't', and empty or overflowing
    // text sets the error, so each of them gives nullopt.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

/// Whether a rank belongs to a reward row. The row's name key holds its ranks: "@KEY|3" = the third, "@KEY|4~10" = up to the tenth,
/// "@KEY|a|7" = the best 7 percent.
static bool Holds(const std::string& key, int rank, int players) {
    std::vector<std::string_view> fields = engine::Split(key, "|");
    if (fields.size() == 2) {
        const std::size_t to = fields[1].find('~');
        const auto last = NumberOf(to == std::string_view::npos ? fields[1] : fields[1].substr(to + 1));
        // A range tests only its upper end, so "@KEY|4~10" also accepts rank 2. FindReward takes
        // the first row that fits, which relies on rows that run from best to worst.
        return last && (to == std::string_view::npos ? rank == *last : rank <= *last);
    }
    const auto percent = fields.size() == 3 && players > 0 ? NumberOf(fields[2]) : std::nullopt;
    // Widened to 64 bits so that the product cannot overflow. The division drops the remainder:
    // rank 79 of 1000 players counts as 7. Without a player count no percentage row fits.
    return percent && std::int64_t(rank) * 100 / players <= *percent;
}

int PanelRaceRank::FindReward(const std::vector<RowRaceReward>& rewards, int rank, int players) {
    // Without this check, rank 0 would pass the upper-end test in Holds and get the first row with
    // a range.
    if (rank <= 0) return -1;
    const auto found = std::ranges::find_if(rewards, [&](const RowRaceReward& row) { return Holds(row.nameKey, rank, players); });
    return found == rewards.end() ? -1 : int(found - rewards.begin());
}

void PanelRaceRank::ShowRewards() {
    const auto& rewards = TableRaceReward::instance().GetInfos();
    const int mine = FindReward(rewards, G::LOBBY_RAC->rank, totalRaceUserCount);
    std::vector<RankRewardRow> rows;
    // The number of rows so far is the index of the row being added. A `mine` of -1 matches none.
    for (const RowRaceReward& row : rewards) rows.push_back({row, int(rows.size()) == mine});
    rankRewardList->Show<ItemRankRewardList>(std::move(rows));
    if (mine >= 0) DoAfterTwoFrame([this, mine] { rankRewardList->SortToShowPerfectly(mine); });
    std::string words = Localization2::Get("@AD_0355");
    std::ranges::replace(words, '\n', ' ');
    rewardDesc->SetText(words);
}

void ItemRankRewardList::Show(RankRewardRow& row) {
    const DReward reward(TYPE_REWARD(row.info.rewardType), row.info.rewardParam, row.info.rewardAmount);
    lblRank->SetText(row.info.name());
    lblRewardAmt->SetText(reward.amount > 0 ? std::to_string(reward.amount) : "");
    iconReward->SetSprite(reward.icon);
    // For the player's own row [1] is shown and [0] hidden; for other rows it is the reverse.
    for (std::size_t i = 0; i < stateList.size(); i++) stateList[i]->SetActive((i == 1) == row.isMine);
}

}  // namespace pimlo
