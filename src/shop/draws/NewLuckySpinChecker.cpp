/*
 * Sends the number of waiting lucky wheel turns as an event whenever one of the events in NEWS
 * arrives; Init and OnDestroy both walk that list, so listeners are added and removed in pairs.
 */
#include "shop/draws/NewLuckySpinChecker.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "net/records/goods/DSpin.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(NewLuckySpinChecker) { OPERATIONS(Init); }

static constexpr PimloEventType NEWS[] = {COMPLETE_NETWORK_REQUEST, COMPLETE_LOBBY_INIT};

void NewLuckySpinChecker::Init() {
    for (PimloEventType news : NEWS) G::ED->AddEventListener(news, this, &NewLuckySpinChecker::OnCompleteNetworkRequest);
}

void NewLuckySpinChecker::OnDestroy() {
    if (!G::ED) return;
    for (PimloEventType news : NEWS) G::ED->RemoveEventListener(news, this, &NewLuckySpinChecker::OnCompleteNetworkRequest);
}

void NewLuckySpinChecker::OnCompleteNetworkRequest(EUIEvent&) {
    // Turns that cost an ad count as 0: a count of 3 is sent as 0 for ads, otherwise as 3.
    if (G::SPIN) G::DispatchEvent(EventCreator::ChangeLuckySpinNum(G::SPIN->moneyType == TYPE_MONEY::ad ? 0 : G::SPIN->info.count));
}

}  // namespace pimlo
