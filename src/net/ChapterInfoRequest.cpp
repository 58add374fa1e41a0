/*
 * Requests lobby data and writes the reply into the shared records in G. RequestInfo() leaves this
 * to Apply(), which updates the records, settles the league announcements in ApplyLeague() and
 * finally saves which chapters count as seen and which was entered last. RequestCrazyInfo()
 * refreshes the crazy lobby alone. The success callbacks run only if ReplyReader has recorded no
 * failure. The lobby records must exist before a reply arrives, as they are updated in place.
 */
#include "net/ChapterInfoRequest.h"
#include <numeric>
#include <utility>
#include "core/G.h"
#include "core/extensions/ListExtensions.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableRaceReward.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DPromotionReward.h"
#include "net/records/news/DEventList.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/DVisit.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::JsonValue;
using Game = UserStorage::Game;

void ChapterInfoRequest::RequestInfo(int advChapterID, int crazyChapterID, OnChapter onSuccess, OnFail onFail) {
    DRequestParam rp;
    rp.Add("chapter", advChapterID);
    rp.Add("crazy", crazyChapterID);
    if (G::FRIENDS->users.empty())
        rp.Add("fall", "1");
    else
        rp.Add("friend", G::FRIENDS->GetFriendIdListForUpdate());
    // Without the hook the list is empty, and the key "apps" is left out.
    const std::vector<std::string> apps = GetInstalledApps ? GetInstalledApps() : std::vector<std::string>();
    if (!apps.empty()) rp.Add("apps", Join(apps, "|"));
    GSApi::impl->GetGameLobby(
        rp,
        [=](const JsonValue& reply) {
            Apply(reply, advChapterID);
            if (!ReplyReader::HasFailed()) onSuccess(G::LOBBY_ADV->map, G::LOBBY_CRA->map);
        },
        [=](TYPE_ERROR_MSG) { onFail(); });
}

void ChapterInfoRequest::RequestCrazyInfo(int chapterID, OnCrazy onSuccess, OnFail onFail) {
    GSApi::impl->GetCrazyLobby(
        DRequestParam("crazy", chapterID),
        [=](const JsonValue& reply) {
            ReplyReader in(reply);
            in.Need("cra");
            G::LOBBY_CRA->UpdateByJson(reply["cra"]);
            if (!ReplyReader::HasFailed()) onSuccess(G::LOBBY_CRA->map);
        },
        [=](TYPE_ERROR_MSG) { onFail(); });
}

// ---- applying the reply

/// Decides whether the lobby announces a new league and the reward of the last one: each once a week, and only to players who have raced.
static void ApplyLeague(const JsonValue& league) {
    ReplyReader in(league);
    // Apply() updates LOBBY_RAC before it calls this, so a week that came with the same reply
    // already counts here.
    const int week = G::LOBBY_RAC->week;
    if (in.Has("new")) {
        int isNew = 0;
        in.Read("new", isNew);
        if (!Game::leaguePlay || isNew != 1) {
            G::leagueRestart = false;
        } else {
            // The saved mark holds for one week. If it was set in week 11 and the week is now 12,
            // it is dropped and the new league is announced.
            if (week != Game::leagueRestartWeek) Game::leagueRestartOpen = false;
            if (!Game::leagueRestartOpen) G::leagueRestart = true;
        }
    }
    if (in.Has("reward")) {
        if (week != Game::leagueRewardWeek) Game::leagueRewardOpen = false;
        G::leagueRewardOpen = Game::leaguePlay && !Game::leagueRewardOpen;
        // The numbers are read only if the reward will be shown. Otherwise the previous ones stay
        // in G.
        if (!G::leagueRewardOpen) return;
        // "1200|3|5" means score 1200, rank 3 and key 5 in the reward table. A key that the table
        // lacks leaves the reward null.
        const std::vector<int> numbers = ReplyReader::Numbers(league["reward"], 3, "|");
        if (ReplyReader::HasFailed()) return;
        G::prevLeagueScore = numbers[0];
        G::prevLeagueRank = numbers[1];
        const RowRaceReward* row = TableRaceReward::instance().Find(numbers[2]);
        G::prevLeagueReward = row ? std::make_shared<RowRaceReward>(*row) : nullptr;
    }
}

/// Marks all open chapters as seen for players without such marks, who come from another device or an older version.
static void MarkOpenedChapters() {
    const int cleared = G::ME ? G::ME->finalClearedStageId : 0, opened = G::LOBBY_ADV->openedChapterId;
    // With marks, 15 cleared stages and no saved tutorials, the marks are written again. With
    // marks and 5 cleared stages, the function returns.
    const bool hasMarks = !Game::openedChapterIds.Get().empty();
    // Nothing to do if there are marks or no progress yet, unless the saved tutorials are missing after 12 cleared stages.
    if ((hasMarks || (cleared < 1 && opened < 2)) && (cleared < 12 || !Game::tutorial.Get().empty())) return;
    // An openedChapterId of 4 gives the marks 0, 1, 2 and 3. Zero or a negative id gives an empty
    // list.
    std::vector<int> ids(std::size_t(std::max(opened, 0)));
    std::iota(ids.begin(), ids.end(), 0);
    Game::openedChapterIds = ids;
}

void ChapterInfoRequest::Apply(const JsonValue& reply, int advChapterID) {
    ReplyReader in(reply);
    if (in.Has("adv")) G::LOBBY_ADV->UpdateByJson(reply["adv"]);
    if (in.Has("cra")) G::LOBBY_CRA->UpdateByJson(reply["cra"]);
    if (in.Has("rac")) G::LOBBY_RAC->UpdateByJson(reply["rac"]);
    if (in.Has("visit")) G::VISIT->UpdateByJson(reply["visit"]);
    G::EVENT->isOpened = reply["hasEvent"].Text() == "1";
    if (reply["aumr"].IsObject()) G::monthlyReward = std::make_shared<DReward>(reply["aumr"]);
    // Emptied first, so that the rewards of earlier replies do not pile up.
    G::promotionRewards.clear();
    for (const JsonValue& reward : in.Items("cpr")) G::promotionRewards.push_back(std::make_shared<DPromotionReward>(reward));
    G::FRIENDS->AddByServer(in.Items("friends"));
    for (const JsonValue& user : in.Items("invited")) G::FRIENDS->UpdateInvitedUser(user);
    if (in.Has("rewardLeague")) ApplyLeague(reply["rewardLeague"]);
    // After a failure the saved marks and the last entered chapter stay as they were, although the
    // records above may already hold parts of the reply.
    if (ReplyReader::HasFailed()) return;
    MarkOpenedChapters();
    Game::lastEnteredChapterId = advChapterID;
}

}  // namespace pimlo
