/*
 * Gives out a character's sounds, each with its own chance of being heard. One static table ties a
 * field name and a sound type to the member that holds the data and to a pool size. The
 * description of the fields and the creation of the pools both walk this table, so they cover the
 * same sounds. InitAllPool() has to run before GetSoundPrefab() can return anything, because it
 * fills the rates that the latter looks up.
 */
#include "data/sound/PimloSfxRepository.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"

namespace pimlo {

// The data is reached through a pointer to member, so a single static table serves every instance
// of the class.
struct PimloSfxRepository::Row {
    const char* field;
    SoundType type;
    PimloSfxInfo PimloSfxRepository::*info;
    int poolSize;
};

// A new sound needs a member and a row here; with the member alone it is neither described nor
// pooled. The field name can differ from the name of the type, as in footStep_Left and FootStep_L.
const PimloSfxRepository::Row PimloSfxRepository::rows[] = {
    {"jump", SoundType::Jump, &PimloSfxRepository::jump, JUMP_SIZE},
    {"doubleJump", SoundType::DoubleJump, &PimloSfxRepository::doubleJump, DOUBLE_JUMP_SIZE},
    {"feverStart", SoundType::FeverStart, &PimloSfxRepository::feverStart, FEVER_START_SIZE},
    {"teleport", SoundType::Teleport, &PimloSfxRepository::teleport, TELEPORT_SIZE},
    {"obstacleHit", SoundType::ObstacleHit, &PimloSfxRepository::obstacleHit, OBSTACLE_HIT_SIZE},
    {"breakableHit", SoundType::BreakableHit, &PimloSfxRepository::breakableHit, BREAKABLE_HIT_SIZE},
    {"stageClear", SoundType::StageClear, &PimloSfxRepository::stageClear, STAGE_CLEAR_SIZE},
    {"stageFailOilEmpty", SoundType::StageFailOilEmpty, &PimloSfxRepository::stageFailOilEmpty, STAGE_FAIL_OIL_EMPTY_SIZE},
    {"stageFailFall", SoundType::StageFailFall, &PimloSfxRepository::stageFailFall, STAGE_FAIL_FALL_SIZE},
    {"stageFailCrash", SoundType::StageFailCrash, &PimloSfxRepository::stageFailCrash, STAGE_FAIL_CRASH_SIZE},
    {"checkPoint", SoundType::CheckPoint, &PimloSfxRepository::checkPoint, CHECK_POINT_SIZE},
    {"signBest", SoundType::SignBest, &PimloSfxRepository::signBest, SIGN_BEST_SIZE},
    {"signBad", SoundType::SignBad, &PimloSfxRepository::signBad, SIGN_BAD_SIZE},
    {"signNormal", SoundType::SignNormal, &PimloSfxRepository::signNormal, SIGN_NORMAL_SIZE},
    {"signJump", SoundType::SignJump, &PimloSfxRepository::signJump, SIGN_JUMP_SIZE},
    {"gettingCoin", SoundType::GettingCoin, &PimloSfxRepository::gettingCoin, GETTING_COIN_SIZE},
    {"gettingScoreItem", SoundType::GettingScoreItem, &PimloSfxRepository::gettingScoreItem, GETTING_SCORE_ITEM_SIZE},
    {"gettingFieldItem", SoundType::GettingFieldItem, &PimloSfxRepository::gettingFieldItem, GETTING_FIELD_ITEM_SIZE},
    {"outOfGas", SoundType::OutOfGas, &PimloSfxRepository::outOfGas, OUT_OF_GAS_SIZE},
    {"gettingMissionItem", SoundType::GettingMissionItem, &PimloSfxRepository::gettingMissionItem, GETTING_MISSION_ITEM_SIZE},
    {"checkPointApper", SoundType::CheckPointApper, &PimloSfxRepository::checkPointApper, CHECK_POINT_APPER_SIZE},
    {"scenePortal", SoundType::ScenePortal, &PimloSfxRepository::scenePortal, SCENE_PORTAL_SIZE},
    {"footStep", SoundType::FootStep, &PimloSfxRepository::footStep, FOOT_STEP_SIZE},
    {"footStep_Left", SoundType::FootStep_L, &PimloSfxRepository::footStep_Left, FOOT_STEP_SIZE},
    {"footStep_Right", SoundType::FootStep_R, &PimloSfxRepository::footStep_Right, FOOT_STEP_SIZE},
    {"footStep_Left_Giant", SoundType::FootStep_L_Giant, &PimloSfxRepository::footStep_Left_Giant, FOOT_STEP_SIZE},
    {"footStep_Right_Giant", SoundType::FootStep_R_Giant, &PimloSfxRepository::footStep_Right_Giant, FOOT_STEP_SIZE},
    {"footStep_Desert", SoundType::FootStep_Desert, &PimloSfxRepository::footStep_Desert, FOOT_STEP_DESERT_SIZE},
    {"footStep_Gravel", SoundType::FootStep_Gravel, &PimloSfxRepository::footStep_Gravel, FOOT_STEP_GRAVEL_SIZE},
    {"footStep_Snow", SoundType::FootStep_Snow, &PimloSfxRepository::footStep_Snow, FOOT_STEP_SNOW_SIZE},
    {"footStep_Water", SoundType::FootStep_Water, &PimloSfxRepository::footStep_Water, FOOT_STEP_WATER_SIZE},
    {"pause", SoundType::Pause, &PimloSfxRepository::pause, PAUSE_SIZE},
};

DESCRIBE_RECORD(PimloSfxInfo) { FIELDS(playRate, sfxList); }

DESCRIBE(PimloSfxRepository) {
    for (const Row& row : rows) Field(row.field, row.info);
}

void PimloSfxRepository::InitAllPool() {
    for (const Row& row : rows) {
        const PimloSfxInfo& info = this->*row.info;
        // The rate is copied, so a later change of playRate has no effect until this runs again.
        soundRates[row.type] = info.playRate;
        InitPool(info.sfxList, row.poolSize);
        AddSound(row.type, info.sfxList);
    }
}

// Null is a normal result: the type has no rate, or the draw exceeded it. With a playRate of 30, a
// draw of 25 passes and a draw of 45 returns null. Equality passes too, so 100 lets even the
// highest draw through.
const engine::Template* PimloSfxRepository::GetSoundPrefab(SoundType type) {
    float draw = engine::Random::Range(0.f, 100.f);
    auto rate = soundRates.find(type);
    return rate == soundRates.end() || rate->second < draw ? nullptr : SoundRepositoryBase::GetSoundPrefab(type);
}

}  // namespace pimlo
