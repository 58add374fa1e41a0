/*
 * Fills three race league popups from the global league records. The restart and reward popups
 * store the current week in UserStorage once their opening tween is done, and hand control back
 * through callbacks that are emptied before they are called. The popup for a new league only needs
 * the league's id.
 */
#include "lobby/league/LeaguePopups.h"
#include <memory>
#include <utility>
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableRaceLeague.h"
#include "data/tables/TableRaceReward.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::Format;

DESCRIBE(PanelLeagueRestartInfo) {
    FIELDS(noRewardMode, rewardMode);
    OPERATIONS(OnClick_PlayRace);
}
DESCRIBE(PanelLeagueReward) { FIELDS(gift, imgList, lblAmount, lblPoint, lblRank); }
DESCRIBE(PanelOpenNewLeague) { FIELDS(lblLeagueName, trophyList); }

// An index outside the list, such as -1, hides all objects.
static void ShowOnly(const std::vector<engine::Ref<engine::SceneObject>>& objects, int shown) {
    for (std::size_t i = 0; i < objects.size(); i++) objects[i]->SetActive(int(i) == shown);
}

// ---- a new week

void PanelLeagueRestartInfo::Init(Action playRace, Action close) {
    onPlayRace = std::move(playRace);
    onClose = std::move(close);
    rewardMode->SetActive(G::leagueRewardOpen);
    noRewardMode->SetActive(!G::leagueRewardOpen);
    StartTweenDelay();
    // Stored only after the tween, so a popup that never fully opened does not count as shown.
    DoAfterTweenCompleted([] {
        UserStorage::Game::leagueRestartWeek = G::LOBBY_RAC->week;
        UserStorage::Game::leagueRestartOpen = true;
    });
}

void PanelLeagueRestartInfo::Leave(Action& then) {
    // `then` refers to a member. Moving it into a local empties the member, so a second click on
    // the same button closes without running the action again.
    const Action next = std::exchange(then, {});
    DestroyWithTween();
    if (next) next();
}

// ---- the last week's reward

void PanelLeagueReward::Init(Action close) {
    onClose = std::move(close);
    const int amount = G::prevLeagueReward ? G::prevLeagueReward->rewardAmount : 0;
    int picture = -1;
    // Counts the thresholds reached, starting from -1: an amount of 0 gives -1 and no picture, 7
    // gives 1, and 250 gives 4, the last of five.
    for (const int least : {1, 5, 10, 100, 201}) picture += amount >= least;
    ShowOnly(imgList, picture);
    gift->SetActive(amount > 0);
    lblAmount->SetText(Format("{0} {1}", amount, Localization2::Get("@AD_0080")));
    lblPoint->SetText(Format("{0:N0}", G::prevLeagueScore));
    lblRank->SetText(Format("{0:N0}", G::prevLeagueRank));
    StartTweenDelay();
    DoAfterTweenCompleted([] {
        UserStorage::Game::leagueRewardWeek = G::LOBBY_RAC->week;
        UserStorage::Game::leagueRewardOpen = true;
    });
}

void PanelLeagueReward::ShowSample() {
    // Fills the global records with sample values, as Init reads its data from there. The reward
    // table must have at least one row.
    G::prevLeagueReward = std::make_shared<RowRaceReward>(TableRaceReward::instance().GetInfos().front());
    G::prevLeagueScore = 420;
    G::prevLeagueRank = 1;
    Init({});
}

void PanelLeagueReward::Close() {
    // Emptied before the call, so a callback that closes this panel again does not run twice.
    if (const Action next = std::exchange(onClose, {})) next();
    DestroyWithTween();
}

// ---- new league

void PanelOpenNewLeague::Init(int leagueID) {
    StartTweenDelay([this, leagueID] {
        lblLeagueName->SetText(TableRaceLeague::instance().GetInfo(leagueID).name());
        // League ids count from 1 and the list from 0: league 2 shows trophyList[1].
        ShowOnly(trophyList, leagueID - 1);
    });
}

}  // namespace pimlo
