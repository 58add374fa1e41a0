#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class Label;
class UiTween;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// Stars of a result. Each lights up when ResultScoreAdvClear reports that the score has reached it.
class ResultStar : public engine::Component {
    struct Description;

public:
    void Init();
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    struct Star {
        struct Description;
        void Init();
        void TurnOn();
        engine::Ref<engine::SceneObject> on, off;
    };
    void InitStarNum();
    void OnGetSuccessStar1(EUIEvent&) { TurnOn(1); }
    void OnGetSuccessStar2(EUIEvent&) { TurnOn(2); }
    void OnGetSuccessStar3(EUIEvent&) { TurnOn(3); }
    void TurnOn(std::size_t number);

    engine::Ref<engine::UiTween> tweenPosForAct;
    std::vector<Star> starList;
    std::vector<engine::Ref<engine::Label>> stageList;  // name of the stage
    std::size_t starNum = 0;                            // stars earned
};

}  // namespace pimlo
