#pragma once
#include "engine/math/Math.h"
#include "engine/motion/Animation.h"
#include "hazards/signs/GameTutorialInfo.h"
#include "world/timing/AniEventListenerBase.h"

namespace pimlo {

class PanelTutorialInGameAction;

/// Which of the two models is shown.
enum class STATE_TUTORIAL_ARROW { arrow = 1, guide };

/// Events in the arrow's clips, on which the tutorial's hands move.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_PROGRESS, touch = 1, end, touchShow, endShow, touch2);

/// Animations of the guide. Its clips have these names.
NAMED_ENUM(TYPE_TUTORIAL_CAR_ANIM, Pause = 1, Run, Skill, Jump, Jump2, Fly, Crash, Clear, Cry);

/// Shows on the track what to do: with an arrow, or with a small car (the guide) that demonstrates it.
class TutorialArrow : public engine::Component {
    struct Description;

public:
    void Init(PanelTutorialInGameAction& panel);
    void SetTransform(engine::Vec3 pos, engine::Vec3 rot);
    void SetInfo(const GameTutorialInfo& step);
    void Play();
    void Repeat();
    void OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS type);
    void OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM type);

protected:
    void Awake() override;

private:
    void Show(bool isGuide);
    engine::Routine PlayAfter(float seconds);

    engine::Ref<engine::SceneObject> arrowModel, guideModel;  // guideModel: parent of the guide, may be null
    engine::Ref<PanelTutorialInGameAction> panel;
    engine::Ref<engine::Animation> arrowAnim, guideAnim;
    TYPE_TUTORIAL_ARROW_ANIM arrowAnimName{};
    float repeatDelay = 0;  // seconds for which it is hidden between two runs
    bool useArrowAnim = false, useGuideAnim = false;
    STATE_TUTORIAL_ARROW guideState = STATE_TUTORIAL_ARROW::arrow;
};

/// Receives the events of the arrow's clips. Has to be on the object with the arrow's Animation.
class TutorialArrowAniEventListener : public AniEventListenerBase {
    struct Description;

public:
    void SetArrow(TutorialArrow& to) { arrow = &to; }
    void OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM type) {
        if (arrow) arrow->OnChangeCarAnimation(type);
    }
    void OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS type) {
        if (arrow) arrow->OnProgress(type);
    }

private:
    engine::Ref<TutorialArrow> arrow;
};

}  // namespace pimlo
