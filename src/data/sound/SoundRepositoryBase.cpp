/*
 * Chooses a random template for a kind of sound; on Awake it seeds the generator and lets the
 * derived class create its pools.
 */
#include "data/sound/SoundRepositoryBase.h"
#include "data/pools/ObjectPool.h"
#include "engine/platform/Clock.h"
#include "engine/text/Random.h"

namespace pimlo {

// A null entry among the variants leaves the sound out at times.
static const engine::Template* Pick(const SoundVariants& variants) {
    return variants.empty() ? nullptr : variants[engine::Random::Range(0, int(variants.size()))].Get();
}

void SoundRepositoryBase::Awake() {
    engine::Random::Seed(std::uint32_t(engine::Clock::LocalTicks()));  // other random numbers in every game
    InitAllPool();
}

const engine::Template* SoundRepositoryBase::GetSoundPrefab(SoundType type) {
    auto found = soundPrefabList.find(type);
    return found == soundPrefabList.end() ? nullptr : Pick(*found->second);
}

void SoundRepositoryBase::InitPool(const SoundVariants& variants, int poolSize) {
    // The size counts per variant: three variants with size 2 get three pools of 2.
    for (const auto& variant : variants) ObjectPool::CreatePool_Sound(variant.Get(), poolSize);
}

}  // namespace pimlo
