/*
 * Ties each shared sound to its field, its SoundType and its pool size in one table. The class
 * description reads the table to declare the fields, and InitAllPool reads it again to set up the
 * pools and register the sounds, so one row serves both. Combo sounds stay outside the table,
 * because they are chosen by a count and not by a SoundType. Create puts a fresh copy of the
 * template in place of the previous instance.
 */
#include "data/sound/InGameSfxRepositoryBase.h"
#include <algorithm>
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

// One sound of the table. The pointer to member names a field without needing an object, so the
// table can be static; InitAllPool applies it to the current object with this->*row.variants. The
// string is the name under which the same field is declared in the description.
struct InGameSfxRepositoryBase::Row {
    const char* field;
    SoundType type;
    SoundVariants InGameSfxRepositoryBase::*variants;
    int poolSize;
};

// A new sound needs a SoundVariants member and a row here. Without the row the member is not
// declared in the description, gets no pool and is not registered under a type. The row "jump",
// for example, declares the field "jump", calls InitPool with jump and JUMP_SIZE, and adds jump as
// SoundType::Jump. Rows may share a size constant, as signBest and signBestNotFirst do, but
// InitPool is still called for each list separately. String, type and member must agree in each
// row, as the compiler can't notice two exchanged members: they all have the same type.
const InGameSfxRepositoryBase::Row InGameSfxRepositoryBase::rows[] = {
    {"jump", SoundType::Jump, &InGameSfxRepositoryBase::jump, JUMP_SIZE},
    {"doubleJump", SoundType::DoubleJump, &InGameSfxRepositoryBase::doubleJump, DOUBLE_JUMP_SIZE},
    {"feverStart", SoundType::FeverStart, &InGameSfxRepositoryBase::feverStart, FEVER_START_SIZE},
    {"feverHit", SoundType::FeverHit, &InGameSfxRepositoryBase::feverHit, FEVER_HIT_SIZE},
    {"teleport", SoundType::Teleport, &InGameSfxRepositoryBase::teleport, TELEPORT_SIZE},
    {"obstacleHit", SoundType::ObstacleHit, &InGameSfxRepositoryBase::obstacleHit, OBSTACLE_HIT_SIZE},
    {"breakableHit", SoundType::BreakableHit, &InGameSfxRepositoryBase::breakableHit, BREAKABLE_HIT_SIZE},
    {"stageClear", SoundType::StageClear, &InGameSfxRepositoryBase::stageClear, STAGE_CLEAR_SIZE},
    {"stageFailOilEmpty", SoundType::StageFailOilEmpty, &InGameSfxRepositoryBase::stageFailOilEmpty, STAGE_FAIL_OIL_EMPTY_SIZE},
    {"stageFailFall", SoundType::StageFailFall, &InGameSfxRepositoryBase::stageFailFall, STAGE_FAIL_FALL_SIZE},
    {"stageFailCrash", SoundType::StageFailCrash, &InGameSfxRepositoryBase::stageFailCrash, STAGE_FAIL_CRASH_SIZE},
    {"checkPoint", SoundType::CheckPoint, &InGameSfxRepositoryBase::checkPoint, CHECK_POINT_SIZE},
    {"checkPointLeftOn", SoundType::CheckPointLeftOn, &InGameSfxRepositoryBase::checkPointLeftOn, DEFAULT_SIZE},
    {"checkPointRightOn", SoundType::CheckPointRightOn, &InGameSfxRepositoryBase::checkPointRightOn, DEFAULT_SIZE},
    {"signBest", SoundType::SignBest, &InGameSfxRepositoryBase::signBest, SIGN_BEST_SIZE},
    {"signBestNotFirst", SoundType::SignBestNotFirst, &InGameSfxRepositoryBase::signBestNotFirst, SIGN_BEST_SIZE},
    {"signBad", SoundType::SignBad, &InGameSfxRepositoryBase::signBad, SIGN_BAD_SIZE},
    {"signBadNotFirst", SoundType::SignBadNotFirst, &InGameSfxRepositoryBase::signBadNotFirst, SIGN_BAD_SIZE},
    {"signNormal", SoundType::SignNormal, &InGameSfxRepositoryBase::signNormal, SIGN_NORMAL_SIZE},
    {"signNormalNotFirst", SoundType::SignNormalNotFirst, &InGameSfxRepositoryBase::signNormalNotFirst, SIGN_NORMAL_SIZE},
    {"signJump", SoundType::SignJump, &InGameSfxRepositoryBase::signJump, SIGN_JUMP_SIZE},
    {"signPause", SoundType::SignPause, &InGameSfxRepositoryBase::signPause, DEFAULT_SIZE},
    {"gettingCoin", SoundType::GettingCoin, &InGameSfxRepositoryBase::gettingCoin, GETTING_COIN_SIZE},
    {"gettingBigCoin", SoundType::GettingBigCoin, &InGameSfxRepositoryBase::gettingBigCoin, GETTING_BIG_COIN_SIZE},
    {"gettingScoreItem", SoundType::GettingScoreItem, &InGameSfxRepositoryBase::gettingScoreItem, GETTING_SCORE_ITEM_SIZE},
    {"gettingHeart", SoundType::GettingHeart, &InGameSfxRepositoryBase::gettingHeart, DEFAULT_SIZE},
    {"gettingBigScoreItem", SoundType::GettingBigScoreItem, &InGameSfxRepositoryBase::gettingBigScoreItem, GETTING_BIG_SCORE_ITEM_SIZE},
    {"gettingFieldItem", SoundType::GettingFieldItem, &InGameSfxRepositoryBase::gettingFieldItem, GETTING_FIELD_ITEM_SIZE},
    {"gettingMagnet", SoundType::GettingMagnet, &InGameSfxRepositoryBase::gettingMagnet, DEFAULT_SIZE},
    {"gettingScore2X", SoundType::GettingScore2X, &InGameSfxRepositoryBase::gettingScore2X, DEFAULT_SIZE},
    {"gettingGiant", SoundType::GettingGiant, &InGameSfxRepositoryBase::gettingGiant, DEFAULT_SIZE},
    {"gettingShield", SoundType::GettingShield, &InGameSfxRepositoryBase::gettingShield, DEFAULT_SIZE},
    {"outOfGas", SoundType::OutOfGas, &InGameSfxRepositoryBase::outOfGas, OUT_OF_GAS_SIZE},
    {"gettingMissionItem", SoundType::GettingMissionItem, &InGameSfxRepositoryBase::gettingMissionItem, GETTING_MISSION_ITEM_SIZE},
    {"checkPointApper", SoundType::CheckPointApper, &InGameSfxRepositoryBase::checkPointApper, CHECK_POINT_APPER_SIZE},
    {"scenePortal", SoundType::ScenePortal, &InGameSfxRepositoryBase::scenePortal, SCENE_PORTAL_SIZE},
    {"signResult", SoundType::SignResult, &InGameSfxRepositoryBase::signResult, SIGN_RESULT_SIZE},
    {"signResultFanfare", SoundType::SignResultFanfare, &InGameSfxRepositoryBase::signResultFanfare, SIGN_RESULT_FANFARE_SIZE},
    {"startFlyingByObstacle", SoundType::StartFlyingByObstacle, &InGameSfxRepositoryBase::startFlyingByObstacle, DEFAULT_SIZE},
    {"energyOneRemain", SoundType::EnergyOneRemain, &InGameSfxRepositoryBase::energyOneRemain, DEFAULT_SIZE},
    {"usingShield", SoundType::UsingShield, &InGameSfxRepositoryBase::usingShield, DEFAULT_SIZE},
    {"usingGiant", SoundType::UsingGiant, &InGameSfxRepositoryBase::usingGiant, DEFAULT_SIZE},
    {"usingScore2x", SoundType::UsingScore2x, &InGameSfxRepositoryBase::usingScore2x, DEFAULT_SIZE},
    {"usingMagnet", SoundType::UsingMagnet, &InGameSfxRepositoryBase::usingMagnet, DEFAULT_SIZE},
    {"usingFever", SoundType::UsingFever, &InGameSfxRepositoryBase::usingFever, DEFAULT_SIZE},
    {"ignoreObstacle", SoundType::IgnoreObstacle, &InGameSfxRepositoryBase::ignoreObstacle, DEFAULT_SIZE},
    {"obstacleToItem", SoundType::ObstacleToItem, &InGameSfxRepositoryBase::obstacleToItem, 1},
};

DESCRIBE(InGameSfxRepositoryBase) {
    // The names come from the table at run time, so Field is called directly for each row. FIELDS
    // is left for comboList, which has no row.
    for (const Row& row : rows) Field(row.field, row.variants);
    FIELDS(comboList);
}

InGameSfxRepositoryBase* InGameSfxRepositoryBase::Create() {
    // The old object goes before the new one is made, so the instance of the last game is given up
    // even if the template can't be loaded.
    if (instance) engine::world.Destroy(instance->Owner());
    engine::SceneObject* made = ResourceAssetService::CreateGameObject("Sound/SFX/InGameSfxRepositoryBase");
    // The instance becomes null if the template is missing or has no such component. It is
    // assigned in both cases, so it can't keep pointing to the destroyed object.
    instance = made ? made->Get<InGameSfxRepositoryBase>() : nullptr;
    return instance.Get();
}

// Handles every row alike: the list gets its pool, then it is registered under its type. Both
// steps use the member of this object, so the lists must have been filled from the template
// before.
void InGameSfxRepositoryBase::InitAllPool() {
    for (const Row& row : rows) {
        InitPool(this->*row.variants, row.poolSize);
        AddSound(row.type, this->*row.variants);
    }
    // Combo sounds get pools of size 1 but no AddSound, since GetComboSfxPrefab reads the list
    // directly.
    InitPool(comboList, 1);
}

const engine::Template* InGameSfxRepositoryBase::GetComboSfxPrefab(int combo) const {
    // This test must come first: std::clamp is undefined if the upper limit, here 0, is below the
    // lower limit 1.
    if (comboList.empty()) return nullptr;
    // The count is limited to the list and then made an index by subtracting 1. With five sounds,
    // 0 and 1 give index 0, 3 gives index 2, and 9 gives index 4. The comparison is unsigned, so a
    // negative count turns into a huge number and gives the last sound too.
    return comboList[std::clamp<std::size_t>(combo, 1, comboList.size()) - 1].Get();
}

}  // namespace pimlo
