/*
 * Loads the sounds that obstacles and gimmicks ask for by SoundType and requests a pool for them.
 * ObstacleSfxRepository works in two steps: AddSfx counts the requests, and Init then loads each
 * type once with a pool that fits the count, so Init belongs after the last AddSfx.
 * GimmickSfxRepository loads at once in AddSfx. Both use the same path table, while boss sounds
 * get their names from bossWords and the current chapter.
 */
#include "data/sound/ObstacleSfxRepository.h"
#include "core/G.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/ResourceAssetService.h"
#include "data/tables/TableStage.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ObstacleSfxRepository) {}
DESCRIBE(GimmickSfxRepository) {}

static const std::map<SoundType, const char*> paths = {
    {SoundType::ObstacleSpikePoleMoving, "Obstacle/SFX_ObstacleSpikePoleMoving"},
    {SoundType::ObstacleCannon, "Obstacle/SFX_ObstacleCannon"},
    {SoundType::ObstaclePressS, "Obstacle/SFX_ObstaclePressS"},
    {SoundType::ObstaclePressL, "Obstacle/SFX_ObstaclePressL"},
    {SoundType::ObstacleSpikePollRoll, "Obstacle/SFX_ObstacleSpikePollRoll"},
    {SoundType::ObstacleSnowBroken, "Obstacle/SFX_ObstacleSnowBroken"},
    {SoundType::ObstacleGearOpen, "Obstacle/SFX_ObstacleGearOpen"},
    {SoundType::ObstacleFireBall, "Obstacle/SFX_ObstacleFireBall"},
    {SoundType::ObstacleSwingS, "Obstacle/SFX_ObstacleSwingS"},
    {SoundType::ObstacleSwingL, "Obstacle/SFX_ObstacleSwingL"},
    {SoundType::ObstacleCubeMove, "Obstacle/SFX_ObstacleCubeMove"},
    {SoundType::ObstacleWaterUp, "Obstacle/SFX_ObstacleWaterUp"},
    {SoundType::ObstacleLighting, "Obstacle/SFX_ObstacleLightning"},  // the enumerator is misspelled, the template is not
    {SoundType::ObstaclePress_Default, "Base/SFX_NpcFollow_Default"},
    {SoundType::ObstaclePress_Car, "Base/SFX_NpcPressCar_Default"},
};

static const std::map<SoundType, const char*> bossWords = {
    {SoundType::BossAttack, "Action"},
    {SoundType::BossAttackReady, "Ready"},
    {SoundType::BossIdle, "Idle"},
};

// Returns T(), which is null for the pointers stored here, if the type is missing. Unlike
// operator[] it adds no entry, so it also works on constant maps.
template <class T>
static T Find(const std::map<SoundType, T>& in, SoundType type) {
    auto found = in.find(type);
    return found == in.end() ? T() : found->second;
}

std::string ObstacleSfxRepository::FindPrefabPath(SoundType type) {
    const char* path = Find(paths, type);
    return path ? std::string("Sound/SFX/") + path : "";
}

void ObstacleSfxRepository::AddSfx(const std::vector<SoundType>& types) {
    for (SoundType type : types) {
        if (type == SoundType::None) continue;
        // The count is compared before it is raised, so a type enters sfxTypes only at its first
        // request. ObstacleCannon requested twice is listed once with count 2, and Init asks for a
        // pool of 2 + EXTRA.
        if (sfxPrefabCounts[type]++ == 0) sfxTypes.push_back(type);
    }
}

void ObstacleSfxRepository::Init() {
    for (SoundType type : sfxTypes) sfxPrefabs[type] = CreatePrefab(type, sfxPrefabCounts[type] + EXTRA);
}

const engine::Template* ObstacleSfxRepository::CreatePrefab(SoundType type, int size) {
    const char* bossWord = Find(bossWords, type);
    std::string path = FindPrefabPath(type);
    // A type in neither table gets no pool. Init stores null for it, which GetSoundPrefab returns
    // just as for an unknown type.
    if (!bossWord && path.empty()) return nullptr;
    const auto* made = bossWord ? LoadBossPrefab(bossWord) : ResourceAssetService::Load<engine::Template>(path);
    ObjectPool::CreatePool_Sound(made, size);
    return made;
}

/// The sounds of a boss come from the kit of its chapter.
const engine::Template* ObstacleSfxRepository::LoadBossPrefab(const char* word) {
    // The bundle is looked up again only when the chapter has changed.
    if (chapterId != G::chapterId) {
        chapterId = G::chapterId;
        chapterBundleId = TableStage::instance().GetChapterInfo(chapterId).bundle;
    }
    // The word "Ready" with bundle 3 gives "PO_Audio_SFX_Boss_Ready_C03".
    std::string name = fmt::format("PO_Audio_SFX_Boss_{}_C{:02}", word, chapterBundleId);
    return ResourceAssetService::Load<engine::Template>(name, AssetBundleSettings::GetBundleName(name));
}

const engine::Template* ObstacleSfxRepository::GetSoundPrefab(SoundType type) const { return Find(sfxPrefabs, type); }

void GimmickSfxRepository::AddSfx(const std::vector<SoundType>& types) {
    for (SoundType type : types) {
        std::string path = ObstacleSfxRepository::FindPrefabPath(type);
        // Boss sounds have no path in the table and are skipped here. A type that is already
        // present is not loaded again, so its pool stays at 1 however often it is requested.
        if (path.empty() || sfxPrefabs.count(type)) continue;
        const engine::Template* made = ResourceAssetService::Load<engine::Template>(path);
        ObjectPool::CreatePool_Sound(made, 1);
        sfxPrefabs[type] = made;
    }
}

const engine::Template* GimmickSfxRepository::GetSoundPrefab(SoundType type) const { return Find(sfxPrefabs, type); }

}  // namespace pimlo
