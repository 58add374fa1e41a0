/*
 * Fills the shared pointers in G with empty records for replies to write into, and resets the
 * rewards and start flags that one scene hands to the next through globals. The two are separate
 * steps: forgetting a player leaves the records themselves in place.
 */
#include "net/records/LiveRecords.h"
#include "core/G.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DPromotionReward.h"
#include "net/records/goods/DSpin.h"
#include "net/records/news/DBadge.h"
#include "net/records/news/DEventList.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DVisit.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

// The fold visits the pointers in order. A record is replaced if it is null or `anew` is set;
// whoever still holds the old one keeps reading the old one.
template <class... Record>
static void Make(bool anew, std::shared_ptr<Record>&... records) {
    ((records && !anew ? void() : void(records = std::make_shared<Record>())), ...);
}

void MakeLiveRecords(bool anew) {
    Make(anew, G::FRIENDS, G::MONEY, G::BATTERY, G::AD_TICKET, G::BADGE, G::SPIN, G::EVENT, G::LOBBY_ADV, G::LOBBY_CRA, G::LOBBY_RAC,
         G::VISIT, G::PRICE);
}

void ForgetLastPlayer() {
    G::advClearReward = G::monthlyReward = nullptr;
    G::prevLeagueReward = nullptr;
    G::promotionRewards.clear();
    for (bool* plan : {&G::fromTitle, &G::openStageReadyPopup, &G::openCrazyReadyPopup, &G::openReadyPopupRace5, &G::openReadyPopupRace2,
                       &G::openRaceReplay, &G::isNewAdvStageOpen, &G::isNewAdvChapterOpen, &G::isAdvRetry, &G::isAdvNextStage,
                       &G::leagueRestart, &G::leagueRewardOpen, &DCrazyLobby::IsCrazyFailed, &DCrazyLobby::Continue})
        *plan = false;
    G::lobbyBeginType = LobbySceneType::Stage;
    DCrazyLobby::completeInfo = nullptr;
}

}  // namespace pimlo
