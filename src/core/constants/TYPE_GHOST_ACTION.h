#pragma once

namespace pimlo {

/// Kinds of entries in a recorded run. The file format uses the keys in Constants::GHOST_KEY_TO_ACTION.
enum class TYPE_GHOST_ACTION {
    gameInit = 1,
    gameStart,
    gameEnd,
    actJump1,
    actJumpX,
    actJumpC,
    actJumpP,
    actTurn,
    actPause,
    actTeleport,
    actRevive,
    actAlign,
    paramSpeedEnergy,
    timeParamFever,
    timeParamGiant,
    timeParamSpeedMax,
    timeParamAcc,
    timeParamGravity,
    timeParamJump,
    hitObsDeath,
    hitObsEnvOnceEnter,
    hitObsEnvOnceExit,
    hitObsEnvStayEnter,
    hitObsEnvStayExit,
};

}  // namespace pimlo
