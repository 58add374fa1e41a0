#pragma once
#include <map>
#include <vector>
#include "data/sound/SoundType.h"
#include "engine/scene/Component.h"
#include "engine/template/Template.h"

namespace pimlo {

/// Variants of one sound; one of them is chosen at random.
using SoundVariants = std::vector<engine::Ref<engine::Template>>;

/// Finds the template for a kind of sound. Creates the pools of all its templates in Awake(), so that none is loaded during a game.
class SoundRepositoryBase : public engine::Component {
public:
    /// Returns null if there is no such sound here, or if it is randomly left out.
    virtual const engine::Template* GetSoundPrefab(SoundType type);

protected:
    void Awake() override;
    virtual void InitAllPool() = 0;

    // Initial pool sizes of the templates.
    // clang-format off
    static constexpr int
        DEFAULT_SIZE = 2, JUMP_SIZE = 2, DOUBLE_JUMP_SIZE = 2, FEVER_START_SIZE = 2, FEVER_HIT_SIZE = 10,
        TELEPORT_SIZE = 2, OBSTACLE_HIT_SIZE = 2, BREAKABLE_HIT_SIZE = 3, STAGE_CLEAR_SIZE = 1,
        STAGE_FAIL_OIL_EMPTY_SIZE = 1, STAGE_FAIL_FALL_SIZE = 1, STAGE_FAIL_CRASH_SIZE = 2, CHECK_POINT_SIZE = 2,
        SIGN_BEST_SIZE = 10, SIGN_NORMAL_SIZE = 10, SIGN_BAD_SIZE = 3, SIGN_JUMP_SIZE = 3, GETTING_BIG_COIN_SIZE = 5,
        GETTING_COIN_SIZE = 10, GETTING_SCORE_ITEM_SIZE = 10, GETTING_BIG_SCORE_ITEM_SIZE = 5,
        GETTING_FIELD_ITEM_SIZE = 3, OUT_OF_GAS_SIZE = 2, GETTING_MISSION_ITEM_SIZE = 2, CHECK_POINT_APPER_SIZE = 2,
        SCENE_PORTAL_SIZE = 2, FOOT_STEP_SIZE = 5, FOOT_STEP_DESERT_SIZE = 5, FOOT_STEP_GRAVEL_SIZE = 5,
        FOOT_STEP_SNOW_SIZE = 5, FOOT_STEP_WATER_SIZE = 5, PAUSE_SIZE = 2, SIGN_RESULT_SIZE = 15,
        SIGN_RESULT_FANFARE_SIZE = 1;
    // clang-format on

    static void InitPool(const SoundVariants& variants, int poolSize);
    void AddSound(SoundType type, const SoundVariants& variants) { soundPrefabList[type] = &variants; }

private:
    std::map<SoundType, const SoundVariants*> soundPrefabList;
};

}  // namespace pimlo
