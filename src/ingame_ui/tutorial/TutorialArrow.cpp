/*
 * Repeats a clip on the track for as long as a step lasts, with the arrow, the guide or both in
 * turn. SetInfo stores the step's settings and starts the first run. Events in the clip arrive
 * through the listener at OnProgress, which moves the panel's hands; the `end` event also calls
 * Repeat, so the loop depends on it. Init has to come first, because OnProgress dereferences the
 * panel.
 */
#include "ingame_ui/tutorial/TutorialArrow.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "ingame_ui/tutorial/PanelTutorialInGameAction.h"

namespace pimlo {

using engine::Seconds;
using State = STATE_TUTORIAL_ARROW;

DESCRIBE(TutorialArrow) { FIELDS(arrowModel, guideModel); }
DESCRIBE(TutorialArrowAniEventListener) { OPERATIONS(OnChangeCarAnimation, OnProgress); }

void TutorialArrow::Awake() { arrowAnim = Owner().GetBelow<engine::Animation>(true); }

void TutorialArrow::Init(PanelTutorialInGameAction& with) {
    panel = &with;
    const auto* car = guideModel ? ResourceAssetService::Load<engine::Template>("GameKit/Tutorial/P_TCar_016") : nullptr;
    if (car) {
        engine::SceneObject& guide = car->Instantiate(&*guideModel);
        // Stays null without a guide, so later uses check it.
        guideAnim = guide.Child("model/body")->Get<engine::Animation>();
    }
    if (auto* listener = Owner().GetBelow<TutorialArrowAniEventListener>(true)) listener->SetArrow(*this);
    Owner().SetActive(false);
}

void TutorialArrow::SetTransform(engine::Vec3 pos, engine::Vec3 rot) {
    Owner().SetPosition(pos);
    Owner().SetEuler(rot);
}

void TutorialArrow::SetInfo(const GameTutorialInfo& step) {
    arrowAnimName = step.animName;
    repeatDelay = step.repeatDelay;
    useArrowAnim = step.useArrowAnim;
    useGuideAnim = step.useGuideAnim;
    // With both models in use, the arrow takes the first run. The guide starts only if the arrow
    // is not used.
    guideState = !useArrowAnim && useGuideAnim ? State::guide : State::arrow;
    const bool isShown = arrowAnimName != TYPE_TUTORIAL_ARROW_ANIM::None && (useArrowAnim || useGuideAnim);
    Owner().SetActive(isShown);
    if (!isShown) return;
    arrowAnim->Owner().SetActive(true);  // the last step may have ended while it was hidden between two runs
    // Affects the clips only: repeatDelay is waited in seconds and does not shrink at a higher
    // speed.
    for (const auto& state : arrowAnim->States()) state->speed = step.animSpeed;
    Play();
}

void TutorialArrow::Play() {
    if (arrowAnimName == TYPE_TUTORIAL_ARROW_ANIM::None) return;
    // Repeat flips guideState even if one model is used alone. The flags then decide: arrow only
    // gives false in both states, guide only gives true in both.
    Show(useGuideAnim && (!useArrowAnim || guideState == State::guide));
    arrowAnim->Stop();
    // Played for the guide's runs too, because this clip's events drive the hands and the next
    // run.
    arrowAnim->Play(engine::EnumName(arrowAnimName));
}

void TutorialArrow::Show(bool isGuide) {
    arrowModel->SetActive(!isGuide);
    if (!guideModel) return;
    guideModel->SetActive(isGuide);
    if (!guideAnim) return;
    constexpr float calm = 0.4f;
    // At 0.4, a clip of one second takes 2.5 seconds.
    for (const auto& state : guideAnim->States()) state->speed = calm;
    if (isGuide)
        guideAnim->Play("Run");
    else
        guideAnim->Stop();
}

/// Starts the next run. Arrow and guide alternate.
void TutorialArrow::Repeat() {
    guideState = guideState == State::arrow ? State::guide : State::arrow;
    // Without a delay the next run starts within the `end` event itself, and the object is not
    // hidden in between.
    if (repeatDelay <= 0) return Play();
    arrowAnim->Owner().SetActive(false);
    StartRoutine(PlayAfter(repeatDelay));
}

engine::Routine TutorialArrow::PlayAfter(float seconds) {
    co_await Seconds{seconds};
    arrowAnim->Owner().SetActive(true);
    Play();
}

// The touch events show a tapping hand, and `touch` and `touch2` reveal the pointer as well.
// `endShow` only puts the hand back, so a clip can show several taps before `end` starts the next
// run.
void TutorialArrow::OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS type) {
    using enum TYPE_TUTORIAL_ARROW_PROGRESS;
    switch (type) {
        case touch:
            panel->ShowPointerEffect();
            return panel->ShowFocusEffect();
        case end:
            panel->HideFocusEffect();
            return Repeat();
        case touchShow:
            return panel->ShowFocusEffect();
        case endShow:
            return panel->HideFocusEffect();
        case touch2:
            panel->ShowPointerEffect();
            return panel->ShowFocusEffect2();
    }
}

void TutorialArrow::OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM type) {
    if (guideState == State::guide && guideAnim) guideAnim->CrossFade(engine::EnumName(type));
}

}  // namespace pimlo
