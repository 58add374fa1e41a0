#pragma once
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo {

// Map texts hold these by number.

/// A place on the screen.
NAMED_ENUM(TYPE_GAME_TUTORIAL_POS, none, bottomRight, bottomCenter, bottomLeft, middleRight, middleCenter, middleLeft, topRight, topCenter,
           topLeft, tabPad, tabJumpObs, tabJump01, tabJump02, tabJump03, tabFever, focusCenter);

/// How the arrow on the track moves.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_ANIM, None, Half, Full, Action1, Action1Full, Action2, Action2Full);

/// What the camera looks at.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_CAMERA_TARGET, none, arrow, car);

/// What the player is to do, or what is done for them.
NAMED_ENUM(TYPE_GAME_TUTORIAL_ACTION, none, clickAction, clickFever, chargeFever, resetJump);

/// One step of a lesson on the road.
struct GameTutorialInfo {
    TYPE_GAME_TUTORIAL_POS focusPos{}, textPos{};
    std::string message;  // a text spec
    TYPE_GAME_TUTORIAL_POS pointerPos{};
    TYPE_TUTORIAL_ARROW_ANIM animName{};
    bool useArrowAnim = false, useGuideAnim = false;
    float animSpeed = 0, repeatDelay = 0;
    TYPE_TUTORIAL_ARROW_CAMERA_TARGET camTarget{};
    float waitTime = 0;  // seconds
    TYPE_GAME_TUTORIAL_ACTION startAction{}, endAction{};
};

}  // namespace pimlo
