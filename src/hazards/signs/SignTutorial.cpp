/*
 * Opens tutorials and messages when the car enters their signs. SignTutorial opens one by number;
 * the other two read their content from a map record in Init() and hand themselves to
 * InGameTutorialControl. SignTutorial2 announces itself in Start(), so Init() has to come first.
 * It acts unless the player already does what is taught, and if it has an endAction, closing the
 * popup sends that as an event.
 */
#include "hazards/signs/SignTutorial.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "data/resources/PrefabUtil.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "world/maps/InfoReader.h"
#include "world/track/TrackManager.h"

namespace pimlo {

DESCRIBE(SignTutorial) {}
DESCRIBE(SignTutorial2) { OPERATIONS(OnCloseTutorialPanel); }
DESCRIBE(SignTutorialMessage) {}

static std::string TextSpec(InfoReader& config, std::size_t i) { return "@" + std::string(config.Text(i)); }

// ---- SignTutorial

void SignTutorial::OnSignAction(CarActor&) {
    constexpr int repeated = 9;  // this tutorial opens every time the car passes
    touchCount++;
    InGameTutorialControl::instance().OpenTutorial(tutorialIdx);
    // Every number but 9 opens once, because the sign is hidden after use.
    if (tutorialIdx != repeated) Owner().SetActive(false);
}

// ---- SignTutorial2

static GameTutorialInfo ReadStep(InfoReader& config, std::size_t i) {
    // Here i is the index of the group's "I" mark, so the fields are i + 1 to i + 13.
    GameTutorialInfo step;
    step.focusPos = config.Member<TYPE_GAME_TUTORIAL_POS>(i + 1);
    step.textPos = config.Member<TYPE_GAME_TUTORIAL_POS>(i + 2);
    step.message = TextSpec(config, i + 3);
    step.pointerPos = config.Member<TYPE_GAME_TUTORIAL_POS>(i + 4);
    step.animName = config.Member<TYPE_TUTORIAL_ARROW_ANIM>(i + 5);
    step.useArrowAnim = config.Flag(i + 6);
    step.useGuideAnim = config.Flag(i + 7);
    step.animSpeed = config.Float(i + 8);
    step.repeatDelay = config.Float(i + 9);
    step.camTarget = config.Member<TYPE_TUTORIAL_ARROW_CAMERA_TARGET>(i + 10);
    step.waitTime = config.Float(i + 11);
    step.startAction = config.Member<TYPE_GAME_TUTORIAL_ACTION>(i + 12);
    step.endAction = config.Member<TYPE_GAME_TUTORIAL_ACTION>(i + 13);
    return step;
}

/// The record holds six fields of the sign itself, then an "I" group for each step, then optionally an "A" group with the arrow.
void SignTutorial2::Init(InfoReader& config) {
    // Counts the mark and its 13 fields. It has to grow along with ReadStep(), or the next group
    // would be looked for at the wrong index.
    constexpr std::size_t stepSize = 14;
    gamePause = config.Flag(1);
    deactive = config.Flag(2);
    cancelBlockTouch = config.Flag(3);
    group = config.Int(4);
    endAction = config.Member<TYPE_GAME_TUTORIAL_ACTION>(5);
    infos.clear();
    std::size_t i = 6;
    // With two steps the marks are at 6 and 20, and the loop ends at 34. An arrow there has its
    // mark at 34, type at 35, position at 36 to 38 and rotation at 39.
    for (; i < config.Count() && config.Text(i) == "I"; i += stepSize) infos.push_back(ReadStep(config, i));
    // A record that ends after its steps leaves the arrow fields as they were.
    if (i >= config.Count()) return;
    if (config.Text(i) != "A") return config.Fail("a group of its list is neither a step nor an arrow");
    arrowType = TYPE_TUTORIAL_ARROW(config.Int(i + 1));
    if (arrowType == TYPE_TUTORIAL_ARROW::none) return;
    arrowPos = config.Vector(i + 2);
    const auto rotation = ToQuaternion(config.Text(i + 5));
    if (!rotation) return config.Fail("its arrow has no rotation");
    arrowRot = engine::ToEuler(*rotation);
}

/// Has the tutorial's objects created before the car arrives.
void SignTutorial2::Start() { G::DispatchEvent(EventCreator::CreateSignTutorial_2(this)); }

/// Returns true if the player is already doing what the tutorial would teach.
bool SignTutorial2::IsDone(const CarActor& car) const {
    const JumpParam& jump = *car.ctlParam->jump;
    switch (arrowType) {
        case TYPE_TUTORIAL_ARROW::jump1:
        case TYPE_TUTORIAL_ARROW::press:
            return jump.Active();
        case TYPE_TUTORIAL_ARROW::jump2:
            // A single jump isn't enough here; the count has to reach 2.
            return jump.count > 1;
        default:
            // Without a sign waiting for a tap, the lesson counts as not done.
            return Game::triggeredSign && Game::triggeredSign == Game::lastTriggeredSign;
    }
}

void SignTutorial2::OnSignAction(CarActor& car) {
    // Leaves before the touch is counted or the sign hidden, so that it can still act on a later
    // entry.
    if (IsDone(car)) return;
    touchCount++;
    if (gamePause) Game::isPaused = true;
    if (deactive) Owner().SetActive(false);
    if (cancelBlockTouch) car.blockTouch = false;
    engine::Callback<> onClose;
    // Without an endAction the popup gets an empty callback, and no event follows from it.
    if (endAction != TYPE_GAME_TUTORIAL_ACTION::none) onClose = {this, &SignTutorial2::OnCloseTutorialPanel};
    InGameTutorialControl::instance().OpenActionPopup(*this, onClose);
    if (group > 0) car.ctlGame->mgrTrack->SetDeactiveTutorialSign(group);
}

void SignTutorial2::OnCloseTutorialPanel() { G::DispatchEvent(EventCreator::TutorialActionEvent(endAction)); }

// ---- SignTutorialMessage

void SignTutorialMessage::Init(InfoReader& config) {
    deactive = config.Flag(1);
    textPos = config.Member<TYPE_GAME_TUTORIAL_POS>(2);
    message = TextSpec(config, 3);
    waitTime = config.Float(4);
}

void SignTutorialMessage::OnSignAction(CarActor&) {
    touchCount++;
    if (deactive) Owner().SetActive(false);
    // The sign passes itself, so that the popup can take position, text and waiting time from it.
    InGameTutorialControl::instance().OpenMessagePopup(*this);
}

}  // namespace pimlo
