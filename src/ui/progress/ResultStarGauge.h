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

/// Score bar with a star at each score that earns one. Follows the score during a run, and the score being counted up on a result screen.
class ResultStarGauge : public engine::Component {
    struct Description;
    template <class T>
    using Refs = std::vector<engine::Ref<T>>;

public:
    void Init();  // for the selected adventure stage
    void Init(const std::vector<int>& starScores);
    void Clear();
    void SetGauge(int score);

    void PlayAct(std::function<void()> onEnd) { onEnd(); }
    void SkipAct(std::function<void()> onEnd);  // jumps to the run's final score

protected:
    void Awake() override;

private:
    void OnIncreaseScore(EScoreEvent& e);
    void OnUpdateAdvClearScore(EUIEvent& e);
    void TurnOnStar(int score);

    Refs<engine::SceneObject> starMarkList, starMarkOnList;       // unlit and lit stars
    Refs<engine::Label> missionScoreOnList, missionScoreOffList;  // scores below the stars; may be empty
    engine::Ref<engine::SceneObject> starMarkBegin, starMarkEnd;  // positions at score 0 and at a full bar
    engine::Ref<engine::ProgressBar> progressBar;
    float apart = 0;  // minimum distance between stars, so that the scores below them don't overlap
    std::vector<int> starScoreList;
    bool isSkip = false;  // shows the final score, so the count is ignored
};

}  // namespace pimlo
