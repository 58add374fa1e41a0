/*
 * Reads the badge record for the numbers of completed character and pet collections, and sends
 * both and their sum as events, after a completed network request and after the lobby is
 * initialised.
 */
#include "shop/collection/NewCompletedCollectionChecker.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "net/records/news/DBadge.h"

namespace pimlo {

DESCRIBE(NewCompletedCollectionChecker) { OPERATIONS(Init); }

void NewCompletedCollectionChecker::Init() {
    G::ED->AddEventListener(PimloEventType::COMPLETE_NETWORK_REQUEST, this, &NewCompletedCollectionChecker::Tell);
    G::ED->AddEventListener(PimloEventType::COMPLETE_LOBBY_INIT, this, &NewCompletedCollectionChecker::Tell);
}

void NewCompletedCollectionChecker::Tell(EUIEvent&) {
    // Without a badge record no event is sent, not even one with zero.
    if (!G::BADGE) return;
    const int pimlos = G::BADGE->carCollection, pets = G::BADGE->petCollection;
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPimlo(pimlos));
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPet(pets));
    // With 2 for characters and 1 for pets, the three events carry 2, 1 and 3.
    G::DispatchEvent(EventCreator::ChangeNewCompleteCollectionNum(pimlos + pets));
}

}  // namespace pimlo
