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

/// Shows a large "Clear" or "Perfect" at the goal while the result is requested, and counts the bonus score below it.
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
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // one for each StateType

    int score = 0;             // displayed value
    float curr = 0, last = 0;  // counts from `curr` to `last`,
    float step = 0;            // by this much per frame
    bool isFirstScore = false, isFinalScore = false;
};

}  // namespace pimlo
