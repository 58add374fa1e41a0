/*
 * Watches battery damage and turn results and latches a flag for each kind of mistake. Nothing
 * clears the flags, so an instance is good for one run.
 */
#include "modes/counting/PerfectClearChecker.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PerfectClearChecker) {}

void PerfectClearChecker::Awake() {
    G::ED->AddEventListener(PimloEventType::BATTERY_DAMAGE, this, &PerfectClearChecker::OnDamage);
    G::ED->AddEventListener(PimloEventType::TURN, this, &PerfectClearChecker::OnTurn);
}

void PerfectClearChecker::OnDamage(EBatteryEvent&) { damage = true; }
// Relies on the order of the enumerators: results below great fail the run, and later great turns
// do not undo that.
void PerfectClearChecker::OnTurn(EActionEvent& e) { fail = fail || e.result < int(ACTION_RESULT::great); }

}  // namespace pimlo
