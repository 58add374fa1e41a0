#pragma once
#include <string>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace engine {
class AudioSource;
class SceneObject;
class Template;
}  // namespace engine

namespace pimlo {

class AutoRecycleAfterSecond;

/// Where a model is shown.
enum class TYPE_CP_MODEL { lobby = 0, panel = 1, actor = 2, ghost = 3 };

enum class TYPE_TUTORIAL_ARROW {
    none = 0,
    turnCCW = 1,
    turnCW = 2,
    jump1 = 3,
    jump2 = 4,
    jump3 = 5,
    attack = 6,
    teleport = 7,
    pause = 8,
    fever = 9,
    crash = 10,
    press = 11,
};

enum class TYPE_CAR_VFX { smoke = 1, momentaryShield = 2, stun = 3 };

/// Where things lie in the content, by what the game knows of them: an id, a kind, or the name that map texts use.
/// What has no place gives "".
class PrefabUtil {
public:
    // ---- pictures; the first five lie in "image/car" and "image/pet", the next three in "lobbykit/adventure" and "lobbykit/crazy"
    static std::string GetCarImg(int id);
    static std::string GetPetImg(int id);
    static std::string GetCollectionCarImg(int group);
    static std::string GetCollectionPetImg(int group);
    static std::string GetCarDefaultProfileImg(int id);
    static std::string GetAdventureWorldImg(int id);
    static std::string GetAdventureWorldIcon(int id);
    static std::string GetCrazyWorldImg(int id);
    static std::string GetCrazyWorldIcon(int id);  // a sprite
    static std::string GetScoreLevelIcon(int level);
    static std::string GetMissionIcon(int icon);

    // ---- models by id; those of characters and pets lie in the folders that `AssetBundleSettings` knows
    static std::string GetCarModel(int mid, TYPE_CP_MODEL kind);
    static std::string GetPetModel(int mid, TYPE_CP_MODEL kind);
    static std::string GetStartCounter(bool isStart);
    static std::string GetDoor(int type);
    static std::string GetTutorialArrow(TYPE_TUTORIAL_ARROW arrow);
    static std::string GetCarVfx(TYPE_CAR_VFX vfx);
    static std::string GetBullet(int id);
    static std::string GetMissile(int id);
    static std::string GetFieldItem(TYPE_ITEM item);  // one of two big score items, by chance
    static std::string GetScoreItem(int idx);
    static std::string GetItemShadow(int idx);
    static std::string GetItemShadowBig(int idx);  // there is one for all
    static std::string GetWeatherEffect(TYPE_WEATHER weather);

    // ---- things that maps name
    static std::string GetGameBg(const std::string& name);
    /// The path of a map's object. Those of numbered kits lie in the folder that `AssetBundleSettings::GetBundleName` gives.
    static std::string GetStagePrefabPath(const std::string& name);
    /// Many things come twice: "_Q1_" for every quality but the lowest, "_Q2_" for that one.
    static std::string SetQuality(std::string name);
    static bool IsGroundPrefab(const std::string& name);

    // ---- copies from pools, placed relative to the parent
    static AutoRecycleAfterSecond* CreateGfx(const engine::Template& original, engine::SceneObject* parent,
                                             engine::Vec3 position = engine::Vec3(0), engine::Quat rotation = engine::noRotation);
    static AutoRecycleAfterSecond* CreateGfx(const engine::Template& original, engine::Vec3 position = engine::Vec3(0),
                                             engine::Quat rotation = engine::noRotation) {
        return CreateGfx(original, nullptr, position, rotation);
    }
    /// Below the sound manager.
    static engine::AudioSource* CreateSfx(const engine::Template* original);
};

}  // namespace pimlo
