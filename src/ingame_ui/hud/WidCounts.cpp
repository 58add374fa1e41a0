/*
 * Turns the numbers of a race into labels and bars. Boss health, speed, time and laps are pushed
 * in by calls, whereas score and coins arrive as events through G::ED. The score is the only value
 * that is animated: its event sets a target and a step, and Update() then counts towards it.
 */
#include "ingame_ui/hud/WidCounts.h"
#include <algorithm>
#include <cmath>
#include <string>
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/events/EventDispatcher.h"
#include "core/time/TimeUtil.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace pimlo {

DESCRIBE(WidLapTime) { FIELDS(lblElapsed, widLapNormal, lblLapCurrent, lblLapMax); }
DESCRIBE(WidScoreStatus) { FIELDS(lblScore); }
DESCRIBE(WidCoinStatus) { FIELDS(lblCoin); }
DESCRIBE(WidSpeedMeter) { FIELDS(bar, lblSpeed); }

DESCRIBE(WidBossEnergy) { FIELDS(bar); }

void WidBossEnergy::UpdateEnergy(float part) { bar->SetValue(std::clamp(part, 0.02f, 0.98f)); }

// ---- speed

void WidSpeedMeter::UpdateSpeed(float part, float speed) {
    bar->SetValue(part);
    lblSpeed->SetText(engine::Format("{0:N0}", engine::RoundToInt(ConvertUtil::ConvertSpeedM2H(speed))));
}

// ---- time and laps

void WidLapTime::Awake() { lblElapsed->SetText(""); }

void WidLapTime::Init(int lapMax) {
    // Written directly, because UpdateTime(0) would return early: `elapsed` is already 0.
    lblElapsed->SetText("00:00:00");
    if (widLapNormal) widLapNormal->SetActive(lapMax > 0);
    if (lblLapMax) lblLapMax->SetText(std::to_string(lapMax));
    UpdateLapCount(1);
}

void WidLapTime::UpdateLapCount(int to) {
    if (lap == to) return;
    lap = to;
    if (lblLapCurrent) lblLapCurrent->SetText(std::to_string(lap));
}

void WidLapTime::UpdateTime(float to) {
    if (elapsed == to) return;
    elapsed = to;
    lblElapsed->SetText(TimeUtil::ConvertLapTime(elapsed));
}

// ---- score

void WidScoreStatus::Awake() {
    lblScore->SetText("0");
    if (G::ED) G::ED->AddEventListener(PimloEventType::INCR_SCORE, this, &WidScoreStatus::OnIncreaseScore);
}

void WidScoreStatus::OnIncreaseScore(EScoreEvent& e) {
    constexpr double duration = 0.2;
    if (e.total == last) return;
    last = e.total;
    // The step is fixed here, from the length of the current frame. A gain of 100 at 0.02 seconds
    // per frame gives 100 * 0.02 / 0.2 = 10, thus ten frames. The minimum of 1 makes small gains
    // finish sooner.
    step = std::max((last - curr) * engine::world.deltaTime / duration, 1.);
}

void WidScoreStatus::Update() {
    if (curr == last) return;
    // Once the total is reached or passed, the next frame sets `curr` to exactly `last`, which
    // ends the count. A lower total is shown at once.
    curr = curr < last ? curr + step : last;
    const int now = engine::RoundToInt(curr);
    if (now == score) return;
    score = now;
    lblScore->SetText(engine::Format("{0:N0}", score));
}

// ---- coins

void WidCoinStatus::Awake() {
    lblCoin->SetText("0");
    if (G::ED) G::ED->AddEventListener(PimloEventType::INCR_COIN, this, &WidCoinStatus::OnIncreaseCoin);
}

void WidCoinStatus::OnIncreaseCoin(EScoreEvent& e) { lblCoin->SetText(std::to_string(e.total)); }

}  // namespace pimlo
