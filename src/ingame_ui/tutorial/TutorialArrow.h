#pragma once
#include "engine/math/Math.h"
#include "engine/motion/Animation.h"
#include "hazards/signs/GameTutorialInfo.h"
#include "world/timing/AniEventListenerBase.h"

namespace pimlo {

class PanelTutorialInGameAction;

/// Which of its models shows the way now.
enum class STATE_TUTORIAL_ARROW { arrow = 1, guide };

/// Moments of the arrow's clips at which the lesson's hands move.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_PROGRESS, touch = 1, end, touchShow, endShow, touch2);

/// What the guide does; its clips have these names.
NAMED_ENUM(TYPE_TUTORIAL_CAR_ANIM, Pause = 1, Run, Skill, Jump, Jump2, Fly, Crash, Clear, Cry);

/// Shows on the track where to go: an arrow, and a small car that does it first.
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

    engine::Ref<engine::SceneObject> arrowModel, guideModel;  // the second one holds the guide; some have none
    engine::Ref<PanelTutorialInGameAction> panel;
    engine::Ref<engine::Animation> arrowAnim, guideAnim;
    TYPE_TUTORIAL_ARROW_ANIM arrowAnimName{};
    float repeatDelay = 0;  // seconds out of sight between two runs
    bool useArrowAnim = false, useGuideAnim = false;
    STATE_TUTORIAL_ARROW guideState = STATE_TUTORIAL_ARROW::arrow;
};

/// Beside the arrow's animation, whose clips call it.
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
