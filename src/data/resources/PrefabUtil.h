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

/// Where a character or pet model is used; each place has its own version of the model.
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

/// Paths of assets, by an id, a kind, or the name in map texts. Returns "" if there is no such asset.
class PrefabUtil {
public:
    // ---- names of pictures: the first five in "image/car" or "image/pet", the next three in "lobbykit/adventure" or "lobbykit/crazy"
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

    // ---- models by id. For characters and pets only the name; AssetBundleSettings knows the folder
    static std::string GetCarModel(int mid, TYPE_CP_MODEL kind);
    static std::string GetPetModel(int mid, TYPE_CP_MODEL kind);
    static std::string GetStartCounter(bool isStart);
    static std::string GetDoor(int type);
    static std::string GetTutorialArrow(TYPE_TUTORIAL_ARROW arrow);
    static std::string GetCarVfx(TYPE_CAR_VFX vfx);
    static std::string GetBullet(int id);
    static std::string GetMissile(int id);
    static std::string GetFieldItem(TYPE_ITEM item);  // scoreBig: one of two, at random
    static std::string GetScoreItem(int idx);
    static std::string GetItemShadow(int idx);
    static std::string GetItemShadowBig(int idx);  // the same for every idx
    static std::string GetWeatherEffect(TYPE_WEATHER weather);

    // ---- objects in map texts
    static std::string GetGameBg(const std::string& name);
    /// Path of a map object. Objects of numbered kits have only a name here; AssetBundleSettings::GetBundleName() returns their folder.
    static std::string GetStagePrefabPath(const std::string& name);
    /// Many assets exist in two versions: "_Q2_" for the lowest game quality, "_Q1_" for all others. Corrects the name accordingly.
    static std::string SetQuality(std::string name);
    static bool IsGroundPrefab(const std::string& name);  // cars can drive on it

    // ---- pooled copies, placed relative to the parent
    static AutoRecycleAfterSecond* CreateGfx(const engine::Template& original, engine::SceneObject* parent,
                                             engine::Vec3 position = engine::Vec3(0), engine::Quat rotation = engine::noRotation);
    static AutoRecycleAfterSecond* CreateGfx(const engine::Template& original, engine::Vec3 position = engine::Vec3(0),
                                             engine::Quat rotation = engine::noRotation) {
        return CreateGfx(original, nullptr, position, rotation);
    }
    /// Spawned below the sound manager. Null without a template.
    static engine::AudioSource* CreateSfx(const engine::Template* original);
};

}  // namespace pimlo
