/*
 * Plays the steps of a sign one after another. Set copies the steps, SetInfo applies one of them
 * to the arrow, the panel and the camera, and WaitForPlayer unlocks the tap once the minimum time
 * is over. OnClick_Close then goes to the next step, or has InGameTutorialControl close the
 * tutorial. During a step, TutorialArrow calls back to move the hands and show the pointer, which
 * act on the places that SetInfo has selected.
 */
#include "ingame_ui/tutorial/PanelTutorialInGameAction.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Input.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "hazards/signs/SignTutorial.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "ingame_ui/tutorial/TutorialArrow.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "ui/widgets/UIFollowPos.h"

namespace pimlo {

using engine::Seconds;
using Pos = TYPE_GAME_TUTORIAL_POS;
using Deed = TYPE_GAME_TUTORIAL_ACTION;

DESCRIBE_RECORD(GameTutorialFocusInfo) { FIELDS(pos, root, widBackdrop, widHandReady, widHandTab, widHandTab2); }
DESCRIBE_RECORD(GameTutorialTextInfo) { FIELDS(pos, widContainer, lblText, widSkip); }
DESCRIBE_RECORD(GameTutorialPointerInfo) { FIELDS(pos, widContainer, widPointer); }

DESCRIBE(PanelTutorialInGameAction) {
    FIELDS(btnClose, sfxTap, widFocus, widText, widPointer, focuses, labels, pointers);
    OPERATIONS(OnClick_Close);
}

// Parts are optional: a null one is skipped.
static void Toggle(const engine::Ref<engine::SceneObject>& part, bool on) {
    if (part) part->SetActive(on);
}

/// Has no opening animation: the panel is created while the track loads, and appears at once when a tutorial pauses the game.
void PanelTutorialInGameAction::InitPanel() {
    BasePanel::InitPanel();
    BeforeLazyStart();
    SetActiveChildren();
    LazyStart();
}

void PanelTutorialInGameAction::Init(GameModeBase& game) {
    ctlGame = &game;
    btnClose->onClick.Set({this, &PanelTutorialInGameAction::OnClick_Close});
}

void PanelTutorialInGameAction::Hide() {
    arrow = nullptr;
    Game::isPaused = false;
    BasePanel::Hide();
}

void PanelTutorialInGameAction::ShowSample() {
    // Works without Init and Set, so SetInfo has to cope with a null arrow and a null ctlGame.
    infos = {{Pos::focusCenter, Pos::bottomCenter, "@tuto_jump", Pos::tabPad}};
    SetInfo(infos[0]);
    ShowFocusEffect();
}

// The sign needs at least one step, since infos[0] is read unchecked; OpenActionPopup turns away
// signs without steps. The arrow may be null.
void PanelTutorialInGameAction::Set(const SignTutorial2& sign, TutorialArrow* with) {
    arrow = with;
    if (arrow) arrow->SetTransform(sign.arrowPos, sign.arrowRot);
    for (const GameTutorialFocusInfo& focus : focuses) {
        // Highlights with a UIFollowPos are aimed at the arrow's position, even if no arrow is
        // shown. The others keep their place in the panel.
        if (auto* follower = focus.root->Get<UIFollowPos>()) follower->target = sign.arrowPos;
    }
    infos = sign.infos;
    msgIdx = 0;
    SetInfo(infos[0]);
    G::DispatchEvent(EventCreator::StartPopupOpeningTween(popupType));
}

// ---- steps

void PanelTutorialInGameAction::SetInfo(const GameTutorialInfo& step) {
    // The button and `skipable` are both locked, because the Space key reaches OnClick_Close
    // without the button.
    btnClose->SetEnabled(false);
    if (step.startAction != Deed::none) G::DispatchEvent(EventCreator::TutorialActionEvent(step.startAction));
    if (arrow) arrow->SetInfo(step);
    ShowFocus(step);
    ShowText(step);
    ShowPointer(step);
    if (ctlGame && ctlGame->ctlCar) {
        // A step that wants the camera on the arrow falls back to the car if there is no arrow.
        const bool seesArrow = step.camTarget == TYPE_TUTORIAL_ARROW_CAMERA_TARGET::arrow && arrow;
        ctlGame->SetCameraFollowTarget(seesArrow ? arrow->Owner() : ctlGame->ctlCar->Owner());
    }
    skipable = false;
    // Taps are refused until this wait is over, so two waits of the same sign do not overlap.
    StartRoutine(WaitForPlayer(step.waitTime));
}

void PanelTutorialInGameAction::ShowFocus(const GameTutorialInfo& step) {
    currentFocus = nullptr;
    Toggle(widFocus, step.focusPos != Pos::none);
    for (const GameTutorialFocusInfo& focus : focuses) {
        const bool isMeant = focus.pos == step.focusPos;
        // Points into `focuses`, which must therefore not be resized while a step is shown. If two
        // entries had the same position, both would be shown, but the hands would move only on the
        // last.
        if (isMeant) currentFocus = &focus;
        Toggle(focus.root, isMeant);
        Toggle(focus.widBackdrop, isMeant);
    }
    // Has to follow the loop, because it acts on currentFocus. The step begins with the hand in
    // its ready pose.
    HideFocusEffect();
}

void PanelTutorialInGameAction::ShowText(const GameTutorialInfo& step) {
    currentSkip = nullptr;
    Toggle(widText, step.textPos != Pos::none);
    for (const GameTutorialTextInfo& label : labels) {
        const bool isMeant = label.pos == step.textPos;
        Toggle(label.widContainer, isMeant);
        if (!isMeant) continue;
        // Hidden until WaitForPlayer shows it, so the hint does not promise a tap that would be
        // refused.
        Toggle(label.widSkip, false);
        label.lblText->SetText(Localization2::Get(step.message));
        currentSkip = label.widSkip;
    }
}

void PanelTutorialInGameAction::ShowPointer(const GameTutorialInfo& step) {
    currentPointer = nullptr;
    Toggle(widPointer, step.pointerPos != Pos::none);
    for (const GameTutorialPointerInfo& pointer : pointers) {
        const bool isMeant = pointer.pos == step.pointerPos;
        Toggle(pointer.widContainer, isMeant);
        // Only remembered here; ShowPointerEffect shows it when the arrow's clip reaches a touch.
        if (isMeant) currentPointer = pointer.widPointer;
    }
}

/// Waits in engine time, which goes on while the game is paused.
engine::Routine PanelTutorialInGameAction::WaitForPlayer(float seconds) {
    // A wait of zero or less unlocks the step without a delay.
    if (seconds > 0) co_await Seconds{seconds};
    // Null for a step without text, which then continues on a tap without showing a hint.
    Toggle(currentSkip, true);
    btnClose->SetEnabled(true);
    skipable = true;
}

void PanelTutorialInGameAction::OnClick_Close() {
    if (!skipable) return;
    if (const Deed action = infos[msgIdx].endAction; action != Deed::none) G::DispatchEvent(EventCreator::TutorialActionEvent(action));
    // With two steps, the first tap raises msgIdx to 1 and shows the second step; the next tap
    // raises it to 2 and closes. msgIdx then stays equal to the size until the next Set.
    if (++msgIdx >= infos.size()) return InGameTutorialControl::instance().CloseActionPopup();
    const Deed begins = infos[msgIdx].startAction;
    SetInfo(infos[msgIdx]);
    // A step with another start action has already sent it in SetInfo, so the plain click is left
    // out.
    if (begins == Deed::none || begins == Deed::resetJump) G::DispatchEvent(EventCreator::ClickTutorial());
}

/// Runs after all Update() calls, so that BtnJump does not act on the same key press when the tutorial has closed.
void PanelTutorialInGameAction::LateUpdate() {
    // Takes the same path as a tap, so a press during the minimum time has no effect.
    if (engine::Input::WentDown(engine::Key::Space)) OnClick_Close();
}

// ---- effects in time with the arrow

void PanelTutorialInGameAction::ShowHand(engine::Ref<engine::SceneObject> GameTutorialFocusInfo::*hand) {
    if (!currentFocus) return;
    // Exactly the given hand is switched on. For widHandTab, widHandReady and widHandTab2 go off.
    for (auto each : {&GameTutorialFocusInfo::widHandReady, &GameTutorialFocusInfo::widHandTab, &GameTutorialFocusInfo::widHandTab2})
        Toggle(currentFocus->*each, each == hand);
}

void PanelTutorialInGameAction::HideFocusEffect() { ShowHand(&GameTutorialFocusInfo::widHandReady); }

void PanelTutorialInGameAction::ShowFocusEffect() {
    ShowHand(&GameTutorialFocusInfo::widHandTab);
    // Played even if the step has no highlight, where ShowHand does nothing.
    if (sfxTap) sfxTap->Play();
}

void PanelTutorialInGameAction::ShowFocusEffect2() {
    ShowHand(&GameTutorialFocusInfo::widHandTab2);
    if (sfxTap) sfxTap->Play();
}

void PanelTutorialInGameAction::ShowPointerEffect() {
    // The index is checked because the arrow's clip may still send events after the last step,
    // when msgIdx is past the end.
    Toggle(currentPointer, msgIdx < infos.size() && infos[msgIdx].pointerPos != Pos::none);
}

}  // namespace pimlo
