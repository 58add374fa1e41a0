#pragma once

namespace pimlo {

/// What a recorded run can hold.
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
