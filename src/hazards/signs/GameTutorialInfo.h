#pragma once
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo {

// Map files store these enums as numbers: don't change their order.

/// Position on the screen.
NAMED_ENUM(TYPE_GAME_TUTORIAL_POS, none, bottomRight, bottomCenter, bottomLeft, middleRight, middleCenter, middleLeft, topRight, topCenter,
           topLeft, tabPad, tabJumpObs, tabJump01, tabJump02, tabJump03, tabFever, focusCenter);

/// Movement of the arrow on the track.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_ANIM, None, Half, Full, Action1, Action1Full, Action2, Action2Full);

/// What the camera looks at.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_CAMERA_TARGET, none, arrow, car);

/// Action that the game carries out for the player at the start or end of a step.
NAMED_ENUM(TYPE_GAME_TUTORIAL_ACTION, none, clickAction, clickFever, chargeFever, resetJump);

/// One step of a tutorial during the race.
struct GameTutorialInfo {
    TYPE_GAME_TUTORIAL_POS focusPos{}, textPos{};
    std::string message;  // text spec, see Localization2.h
    TYPE_GAME_TUTORIAL_POS pointerPos{};
    TYPE_TUTORIAL_ARROW_ANIM animName{};
    bool useArrowAnim = false, useGuideAnim = false;
    float animSpeed = 0, repeatDelay = 0;
    TYPE_TUTORIAL_ARROW_CAMERA_TARGET camTarget{};
    float waitTime = 0;  // seconds
    TYPE_GAME_TUTORIAL_ACTION startAction{}, endAction{};
};

}  // namespace pimlo
