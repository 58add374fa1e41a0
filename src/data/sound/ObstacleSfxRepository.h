#pragma once
#include <map>
#include <string>
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "data/sound/SoundType.h"

namespace engine {
class Template;
}

namespace pimlo {

/// The sounds of the obstacles on a track. Obstacles register their sounds when they are created; Init() then creates the pools.
class ObstacleSfxRepository : public SingletonMB2<ObstacleSfxRepository> {
    struct Description;

public:
    void AddSfx(const std::vector<SoundType>& types);
    /// Call once per game, when the track is complete. Sounds that are registered later do not play.
    void Init();
    const engine::Template* GetSoundPrefab(SoundType type) const;

    /// Template path of a sound. Empty for kinds without a fixed template, such as the sounds of bosses.
    static std::string FindPrefabPath(SoundType type);

private:
    static constexpr int EXTRA = 3;  // additional copies in each pool, beyond one per obstacle

    const engine::Template* CreatePrefab(SoundType type, int size);
    const engine::Template* LoadBossPrefab(const char* word);

    std::map<SoundType, const engine::Template*> sfxPrefabs;
    std::map<SoundType, int> sfxPrefabCounts;
    std::vector<SoundType> sfxTypes;  // in the order of their registration
    int chapterId = -1;
    int chapterBundleId = -1;  // number of the kit of chapterId
};

/// The sounds of the gimmicks on a track, from the same templates. Gimmicks register them, but nothing plays them yet.
class GimmickSfxRepository : public SingletonMB2<GimmickSfxRepository> {
    struct Description;

public:
    void AddSfx(const std::vector<SoundType>& types);
    const engine::Template* GetSoundPrefab(SoundType type) const;

private:
    std::map<SoundType, const engine::Template*> sfxPrefabs;
};

}  // namespace pimlo
