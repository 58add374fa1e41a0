#pragma once
#include "data/sound/SoundRepositoryBase.h"

namespace pimlo {

/// The sounds that all cars share. Created for each game from the template "Sound/SFX/InGameSfxRepositoryBase".
class InGameSfxRepositoryBase : public SoundRepositoryBase {
    struct Description;

public:
    /// Replaces the instance of the last game. Returns null if the template is missing.
    static InGameSfxRepositoryBase* Create();
    static inline engine::Ref<InGameSfxRepositoryBase> instance;

    /// Sound for a combo count, which starts at 1. Counts beyond the list use the last sound.
    const engine::Template* GetComboSfxPrefab(int combo) const;

protected:
    void InitAllPool() override;

private:
    struct Row;
    static const Row rows[];

    // clang-format off
    SoundVariants
        jump, doubleJump, feverStart, feverHit, teleport, obstacleHit, breakableHit, stageClear, stageFailOilEmpty,
        stageFailFall, stageFailCrash, checkPoint, checkPointLeftOn, checkPointRightOn, signBest, signBestNotFirst,
        signBad, signBadNotFirst, signNormal, signNormalNotFirst, signJump, signPause, gettingCoin, gettingBigCoin,
        gettingScoreItem, gettingHeart, gettingBigScoreItem, gettingFieldItem, gettingMagnet, gettingScore2X,
        gettingGiant, gettingShield, outOfGas, gettingMissionItem, checkPointApper, scenePortal, signResult,
        signResultFanfare, startFlyingByObstacle, energyOneRemain, usingShield, usingGiant, usingScore2x, usingMagnet,
        usingFever, ignoreObstacle, obstacleToItem;
    // clang-format on
    SoundVariants comboList;  // one sound for each combo count, not random variants
};

}  // namespace pimlo
