#pragma once
#include "data/sound/SoundRepositoryBase.h"

namespace pimlo {

/// The sounds that all cars share. Each game gets a new one, from the template "Sound/SFX/InGameSfxRepositoryBase".
class InGameSfxRepositoryBase : public SoundRepositoryBase {
    struct Description;

public:
    /// In the place of the last one; none where the template is missing.
    static InGameSfxRepositoryBase* Create();
    static inline engine::Ref<InGameSfxRepositoryBase> instance;

    /// A row of coins is a tune: note by note as long as they follow each other.
    const engine::Template* GetSoundPrefab(SoundType type) override;
    /// Climbs with the count, 1 and up, and stays at the top.
    const engine::Template* GetComboSfxPrefab(int combo) const;

protected:
    void InitAllPool() override;

private:
    struct Row;
    const engine::Template* NextNote();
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
    SoundVariants comboList;  // not variants: one for each count
    int note = 0;             // of the row of coins
    double lastNoteAt = -9;
};

}  // namespace pimlo
