#pragma once
#include "data/sound/SoundRepositoryBase.h"

namespace pimlo {

/// One of a character's own sounds, with the chance that it plays.
struct PimloSfxInfo {
    struct Description;
    float playRate = 100;  // percent
    SoundVariants sfxList;
};

/// The voice and footsteps of a character. Component on the root of its car. They play in addition to the sounds that all cars share.
class PimloSfxRepository : public SoundRepositoryBase {
    struct Description;

public:
    const engine::Template* GetSoundPrefab(SoundType type) override;

protected:
    void InitAllPool() override;

private:
    struct Row;
    static const Row rows[];

    // clang-format off
    PimloSfxInfo
        jump, doubleJump, feverStart, teleport, obstacleHit, breakableHit, stageClear, stageFailOilEmpty,
        stageFailFall, stageFailCrash, checkPoint, signBest, signBad, signNormal, signJump, gettingCoin,
        gettingScoreItem, gettingFieldItem, outOfGas, gettingMissionItem, checkPointApper, scenePortal, footStep,
        footStep_Left, footStep_Right, footStep_Left_Giant, footStep_Right_Giant, footStep_Desert, footStep_Gravel,
        footStep_Snow, footStep_Water, pause;
    // clang-format on
    std::map<SoundType, float> soundRates;
};

}  // namespace pimlo
