/*
 * Places star marks along a score bar and switches them on as the score grows. Init() fixes the
 * score limits that SetGauge() needs, and the last limit stands for the full bar. Scores arrive
 * through events during play and from the game result in SkipAct(), after which
 * UPDATE_ADV_CLEAR_SCORE events are ignored.
 */
#include "ui/progress/ResultStarGauge.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"

namespace pimlo {

DESCRIBE(ResultStarGauge) {
    FIELDS(starMarkList, starMarkOnList, missionScoreOnList, missionScoreOffList, starMarkBegin, starMarkEnd, progressBar, apart);
}

void ResultStarGauge::Awake() {
    progressBar->SetValue(0);
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::INCR_SCORE, this, &ResultStarGauge::OnIncreaseScore);
    G::ED->AddEventListener(PimloEventType::UPDATE_ADV_CLEAR_SCORE, this, &ResultStarGauge::OnUpdateAdvClearScore);
}

void ResultStarGauge::Init() { Init(G::LOBBY_ADV->stage->starMission); }

void ResultStarGauge::Init(const std::vector<int>& starScores) {
    Clear();
    starScoreList = starScores;
    // Limits without a mark are dropped: with four scores and three marks, the third score fills
    // the bar.
    starScoreList.resize(std::min(starScores.size(), starMarkList.size()));
    const engine::Vec3 begin = starMarkBegin->LocalPosition(), end = starMarkEnd->LocalPosition();
    engine::Vec3 at = end + engine::Vec3(apart, 0, 0);
    // Goes from the last star to the first, since each mark is pushed left by the one after it.
    for (std::size_t i = starScoreList.size(); i-- > 0;) {
        const float next = at.x;
        // The divisor is at least 1, so a last limit of 0 can't divide by zero.
        at = glm::mix(begin, end, float(starScoreList[i]) / float(std::max(starScoreList.back(), 1)));
        // Keeps marks at least `apart` from each other. For a bar from 0 to 300, apart 40 and
        // limits 100, 280 and 300, the marks land at 100, 260 and 300.
        at.x = std::min(at.x, next - apart);
        starMarkList[i]->SetLocalPosition(at);
        starMarkOnList[i]->SetLocalPosition(at);
        starMarkList[i]->SetActive(true);
        for (auto* labels : {&missionScoreOnList, &missionScoreOffList}) {
            // Rows with fewer labels than stars are allowed.
            if (i < labels->size()) (*labels)[i]->SetText(engine::Format("{0:N0}", starScoreList[i]));
        }
    }
}

void ResultStarGauge::Clear() {
    for (auto* marks : {&starMarkList, &starMarkOnList})
        for (const auto& mark : *marks) mark->SetActive(false);
    progressBar->SetValue(0);
}

/// Does nothing once the bar is full.
void ResultStarGauge::SetGauge(int score) {
    if (starScoreList.empty() || progressBar->Value() >= 1) return;
    progressBar->SetValue(float(score) / float(std::max(starScoreList.back(), 1)));
    TurnOnStar(score);
}

void ResultStarGauge::TurnOnStar(int score) {
    for (std::size_t i = 0; i < starScoreList.size(); i++) {
        // Reaching the limit exactly earns the star. The two marks share a position, so one
        // replaces the other.
        const bool isEarned = score >= starScoreList[i];
        starMarkList[i]->SetActive(!isEarned);
        starMarkOnList[i]->SetActive(isEarned);
    }
}

void ResultStarGauge::SkipAct(std::function<void()> onEnd) {
    isSkip = true;
    progressBar->SetValue(0);  // SetGauge() ignores a full bar
    SetGauge(Game::result->score());
    onEnd();
}

void ResultStarGauge::OnUpdateAdvClearScore(EUIEvent& e) {
    if (!isSkip) SetGauge(e.num);
}

void ResultStarGauge::OnIncreaseScore(EScoreEvent& e) { SetGauge(e.total); }

}  // namespace pimlo
