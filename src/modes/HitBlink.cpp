/*
 * Freezes the game clock for 0.06 seconds on a BATTERY_DAMAGE event.
 */
#include "modes/HitBlink.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(HitBlink) {}

void HitBlink::Awake() { G::ED->AddEventListener(PimloEventType::BATTERY_DAMAGE, this, &HitBlink::OnDamage); }

void HitBlink::OnDestroy() {
    // Hold can no longer restore the clock if the component goes away in the middle of it.
    if (isHolding) Game::timeScale = 1;
}

void HitBlink::OnDamage(EBatteryEvent&) {
    // Any other time scale, such as slow motion, is left alone, because Hold would end it by
    // setting 1.
    if (!isHolding && !Game::isPaused && Game::timeScale == 1) StartRoutine(Hold());
}

engine::Routine HitBlink::Hold() {
    isHolding = true;
    Game::timeScale = 0;
    co_await Seconds{0.06f};
    Game::timeScale = 1;
    isHolding = false;
}

}  // namespace pimlo
