/*
 * Passes counts from the records held in G on to their displays as events. Init subscribes to the
 * end of a network request and of the lobby's set-up, after which the counts may be new. Each Tell
 * method reads its record and sends nothing while that record is null.
 */
#include "lobby/news/NewsCheckers.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DReward.h"
#include "net/records/goods/DSpin.h"
#include "net/records/news/DBadge.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

DESCRIBE(NewsChecker) { OPERATIONS(Init); }
DESCRIBE(NewAchievementChecker) {}
DESCRIBE(NewLuckySpinChecker) {}
DESCRIBE(NewFreeEventShopItemChecker) {}
DESCRIBE(NewCompletedCollectionChecker) {}
DESCRIBE(RaceChallengeChecker) {}
DESCRIBE(AdTicketAmountChecker) {}

void NewsChecker::Init() {
    for (const PimloEventType news : {PimloEventType::COMPLETE_NETWORK_REQUEST, PimloEventType::COMPLETE_LOBBY_INIT})
        G::ED->AddEventListener(news, this, &NewsChecker::OnNews);
}

void NewAchievementChecker::Tell() {
    if (G::BADGE) G::DispatchEvent(EventCreator::ChangeNewAchievementNum(G::BADGE->quest));
}

void NewLuckySpinChecker::Tell() {
    // A spin paid for with an ad is reported as 0, whatever its count says.
    if (G::SPIN) G::DispatchEvent(EventCreator::ChangeLuckySpinNum(G::SPIN->moneyType == TYPE_MONEY::ad ? 0 : G::SPIN->info.count));
}

void NewFreeEventShopItemChecker::Tell() {
    if (G::ME) G::DispatchEvent(EventCreator::ChangeNewFreeEventShopItemNum(G::ME->GetItemCount(TYPE_REWARD::tbox1D)));
}

void NewCompletedCollectionChecker::Tell() {
    if (!G::BADGE) return;
    // Both counts are sent alone and then as a sum: 2 and 1 give 3 in the last event.
    const int pimlos = G::BADGE->carCollection, pets = G::BADGE->petCollection;
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPimlo(pimlos));
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPet(pets));
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNum(pimlos + pets));
}

void RaceChallengeChecker::Tell() {
    if (G::BADGE) G::DispatchEvent(EventCreator::ChangeRaceChallengeNum(G::BADGE->vs));
}

void AdTicketAmountChecker::Tell() {
    if (G::AD_TICKET) G::DispatchEvent(EventCreator::NoticeAdTicketNum(G::AD_TICKET->GetCount(TYPE_REWARD::cube4H)));
}

}  // namespace pimlo
