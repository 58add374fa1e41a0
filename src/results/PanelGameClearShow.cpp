/*
 * Shows "Clear" or "Perfect" after a run and counts up a bonus that arrives in events.
 * OnBonusScore() only sets the target and the step, and Update() moves the shown number towards it
 * frame by frame. The flags isFirstScore and isFinalScore pass the start and the end of the
 * counting sound between the event, the fade of the label and Update().
 */
#include "results/PanelGameClearShow.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

DESCRIBE(PanelGameClearShow) { FIELDS(scoreLabel, sfxScore, tweenAlpahScore, stateList); }

void PanelGameClearShow::InitPanel() {
    autoStartTween = false;
    for (const auto& look : stateList) look->SetActive(false);
    scoreLabel->Owner().SetActive(false);
    if (G::ED) G::ED->AddEventListener(PimloEventType::INCR_BONUS_SCORE, this, &PanelGameClearShow::OnBonusScore);
    BasePanel::InitPanel();
}

void PanelGameClearShow::Init(bool isPerfect) {
    StartTweenDelay([this, isPerfect] { SetState(isPerfect ? StateType::Perfect : StateType::Clear); });
}

void PanelGameClearShow::SetState(StateType state) {
    // The list is indexed by the enum value, so its order must be Clear, then Perfect.
    for (std::size_t i = 0; i < stateList.size(); i++) stateList[i]->SetActive(i == std::size_t(state));
}

// ---- the bonus

/// Sets the next total, which the counter reaches in about a second.
void PanelGameClearShow::OnBonusScore(EScoreEvent& e) {
    // A repeated total changes nothing. As `last` begins at 0, a first bonus of 0 also ends here
    // and the label stays hidden.
    if (float(e.total) == last) return;
    last = float(e.total);
    // At 60 frames per second, going from 0 to 240 gives a step of 4 and takes 60 frames. A rise
    // of 30 would give 0.5, which is raised to 1, so it takes only 30 frames.
    step = std::max((last - curr) * engine::world.deltaTime, 1.f);
    // The flag is kept until Update() has reached the total and uses it up.
    isFinalScore |= e.final;
    if (!e.first) return;
    isFirstScore = true;
    scoreLabel->Owner().SetActive(true);
    tweenAlpahScore->Run([this] { OnShowScore(); });
}

void PanelGameClearShow::OnShowScore() {
    if (std::exchange(isFirstScore, false)) sfxScore->Play();
}

void PanelGameClearShow::Update() {
    if (curr == last) {
        if (!std::exchange(isFinalScore, false)) return;
        isFirstScore = false;  // a small bonus may be complete before the sound would start
        return sfxScore->Stop();
    }
    // At or past the target, `curr` is set to exactly `last`, which is what makes the comparison
    // with == above work for floats.
    curr = curr < last ? curr + step : last;
    const int shown = engine::RoundToInt(curr);
    if (std::exchange(score, shown) != shown) scoreLabel->SetText(engine::Format("+{0:N0}", score));
}

void PanelGameClearShow::ShowSample() {
    Init(false);
    DoAfterTweenCompleted([] { G::DispatchEvent(EventCreator::BonusScoreEvent(240, 240, true, true)); });
}

}  // namespace pimlo
