#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// All sound effects. Templates store their names.
// clang-format off
NAMED_ENUM(SoundType,
    None = -1,
    // in a game
    Jump, DoubleJump, NitroStart, FeverStart, FeverHit, Teleport, ObstacleHit, BreakableHit, StageClear,
    StageFailOilEmpty, StageFailFall, StageFailCrash, CheckPoint, CheckPointLeftOn, CheckPointRightOn,
    SignBest, SignBestNotFirst, SignBad, SignBadNotFirst, SignNormal, SignNormalNotFirst, SignJump, SignPause,
    GettingCoin, GettingBigCoin, GettingScoreItem, GettingHeart, GettingBigScoreItem, GettingFieldItem,
    GettingMagnet, GettingScore2X, GettingGiant, GettingShield, OutOfGas, GettingMissionItem, CheckPointApper, ScenePortal,
    FootStep, FootStep_L, FootStep_R, FootStep_L_Giant, FootStep_R_Giant, FootStep_Desert, FootStep_Gravel, FootStep_Snow,
    FootStep_Water, Pause, SignResult, SignResultFanfare, StartFlyingByObstacle, EnergyOneRemain,
    UsingShield, UsingGiant, UsingScore2x, UsingMagnet, UsingFever, IgnoreObstacle, ObstacleToItem,
    // bosses
    BossIdle = 1000, BossAttackReady, BossAttack, BossCrash, BossDead,
    // obstacles that the car presses flat
    ObstaclePress_Default = 1100, ObstaclePress_Car,
    // obstacles
    ObstacleSpikePoleMoving = 2000, ObstacleCannon, ObstaclePressS, ObstaclePressL, ObstacleSpikePollRoll, ObstacleSnowBroken,
    ObstacleGearOpen, ObstacleFireBall, ObstacleSwingS, ObstacleSwingL, ObstacleCubeMove, ObstacleWaterUp, ObstacleLighting,
    // panels and lobby
    LobbyRotation, ObjectButton, LobbyAdvStageSelection, HitSpinArrow, PopupOpen, PopupClose, GetKey, PopupDrop, PopupReward,
    CashUse, Move, GetCube, ItemInfoOpen, ItemInfoClose, AndroidBackButton, ChangeChapterFocus, TutorialClick);
// clang-format on

/// Sounds that the animation of a car triggers.
NAMED_ENUM(ANI_SOUND_TYPE, None = -1, FootStep, FootStep_L, FootStep_R);

/// Ambient sound of a stage, played together with its music.
NAMED_ENUM(AMBIENT_SOUND_TYPE, None = -1, City, Desert, Forest, Rain, River, Sea);

}  // namespace pimlo
