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

/// The sounds of a track's obstacles. While they are created, each tells what it may play; `Init` then makes the pools.
class ObstacleSfxRepository : public SingletonMB2<ObstacleSfxRepository> {
    struct Description;

public:
    void AddSfx(const std::vector<SoundType>& types);
    /// Once a game. What is told later has no sound.
    void Init();
    const engine::Template* GetSoundPrefab(SoundType type) const;

    /// Empty for kinds without a template of their own.
    static std::string FindPrefabPath(SoundType type);

private:
    static constexpr int EXTRA = 3;  // copies more than there are obstacles

    const engine::Template* CreatePrefab(SoundType type, int size);
    const engine::Template* LoadBossPrefab(const char* word);

    std::map<SoundType, const engine::Template*> sfxPrefabs;
    std::map<SoundType, int> sfxPrefabCounts;
    std::vector<SoundType> sfxTypes;  // in the order in which they were first told
    int chapterId = -1;
    int chapterBundleId = -1;  // of that chapter
};

/// The sounds of a track's gimmicks, by the same templates. Nothing in the game plays one yet.
class GimmickSfxRepository : public SingletonMB2<GimmickSfxRepository> {
    struct Description;

public:
    void AddSfx(const std::vector<SoundType>& types);
    const engine::Template* GetSoundPrefab(SoundType type) const;

private:
    std::map<SoundType, const engine::Template*> sfxPrefabs;
};

}  // namespace pimlo
