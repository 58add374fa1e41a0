#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

struct EScoreEvent;
struct EUIEvent;

/// A bar with a star at each score that earns one. In a run it follows the score, in a result the count.
class ResultStarGauge : public engine::Component {
    struct Description;
    template <class T>
    using Refs = std::vector<engine::Ref<T>>;

public:
    void Init();  // for the stage that is chosen
    void Init(const std::vector<int>& starScores);
    void Clear();
    void SetGauge(int score);

    void PlayAct(std::function<void()> onEnd) { onEnd(); }
    void SkipAct(std::function<void()> onEnd);  // to how the run ended

protected:
    void Awake() override;

private:
    void OnIncreaseScore(EScoreEvent& e);
    void OnUpdateAdvClearScore(EUIEvent& e);
    void TurnOnStar(int score);

    Refs<engine::SceneObject> starMarkList, starMarkOnList;       // still to be earned, and earned
    Refs<engine::Label> missionScoreOnList, missionScoreOffList;  // the scores below them, where there is room
    engine::Ref<engine::SceneObject> starMarkBegin, starMarkEnd;  // where the bar begins and ends
    engine::Ref<engine::ProgressBar> progressBar;
    float apart = 0;  // at least, so that scores below the marks can be read
    std::vector<int> starScoreList;
    bool isSkip = false;  // it stands at the end already
};

}  // namespace pimlo
