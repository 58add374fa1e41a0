/*
 * Keeps a badge in step with the number carried by NOTICE_AD_TICKET_NUM events, and stays hidden
 * until one above 0 arrives.
 */
#include "ui/money/AdTicketBadge.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DFreeAdTickets.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(AdTicketNumChangeReceiver) {
    FIELDS(amountNumRoot, lblAmount);
    OPERATIONS(Init);
}

void AdTicketNumChangeReceiver::Init() {
    G::ED->AddEventListener(NOTICE_AD_TICKET_NUM, this, &AdTicketNumChangeReceiver::OnNumber);
    amountNumRoot->SetActive(false);
}

void AdTicketNumChangeReceiver::OnNumber(EUIEvent& e) {
    // Stores the new number while comparing it with the old one. As num starts at -1, a first
    // event with 0 still passes.
    if (std::exchange(num, e.num) == e.num) return;
    amountNumRoot->SetActive(num > 0);
    if (num > 0) lblAmount->SetText(std::to_string(num));
}

}  // namespace pimlo
