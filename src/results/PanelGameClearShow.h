#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Label;
class TweenAlpha;
}  // namespace engine

namespace pimlo {

struct EScoreEvent;

/// What is shouted at the goal, while the result is being fetched. Below it counts what comes on top of the score.
class PanelGameClearShow : public BasePanel {
    struct Description;

public:
    enum class StateType { Clear, Perfect };

    void InitPanel() override;
    void Init(bool isPerfect);
    void ShowSample() override;

protected:
    void Update() override;

private:
    void SetState(StateType state);
    void OnBonusScore(EScoreEvent& e);
    void OnShowScore();

    engine::Ref<engine::Label> scoreLabel;  // appears with the first bonus
    engine::Ref<engine::AudioSource> sfxScore;
    engine::Ref<engine::TweenAlpha> tweenAlpahScore;
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // a look for each state

    int score = 0;             // shown
    float curr = 0, last = 0;  // counts from here to there,
    float step = 0;            // by so much in a frame
    bool isFirstScore = false, isFinalScore = false;
};

}  // namespace pimlo
