#include "net/records/LiveRecords.h"
#include "core/G.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DBadge.h"
#include "net/records/DBattery.h"
#include "net/records/DCrazyLobby.h"
#include "net/records/DEventList.h"
#include "net/records/DFreeAdTickets.h"
#include "net/records/DFriend.h"
#include "net/records/DMoney.h"
#include "net/records/DPrice.h"
#include "net/records/DRaceLobby.h"
#include "net/records/DSpin.h"
#include "net/records/DVisit.h"

namespace pimlo {

template <class... Record>
static void Make(std::shared_ptr<Record>&... records) {
    ((records ? void() : void(records = std::make_shared<Record>())), ...);
}

void MakeLiveRecords() {
    Make(G::FRIENDS, G::MONEY, G::BATTERY, G::AD_TICKET, G::BADGE, G::SPIN, G::EVENT, G::LOBBY_ADV, G::LOBBY_CRA, G::LOBBY_RAC, G::VISIT,
         G::PRICE);
}

}  // namespace pimlo
