/*
 * Turns ids, enum values and map names into asset paths by formatting and table lookup. These
 * methods only build strings; whether the asset exists shows when it is loaded. Map names take a
 * longer way: GetGameBg adjusts the quality tag, GetStagePrefabPath asks its cache, and
 * FindStagePrefabPath tries the kit patterns and then the folders. CreateGfx and CreateSfx start
 * from a template instead and return a component of a copy spawned by ObjectPool.
 */
#include "data/resources/PrefabUtil.h"
#include <utility>
#include "core/constants/Constants.h"
#include "core/singletons/LRUCache.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "data/pools/ObjectPool.h"
#include "data/sound/SoundManager.h"
#include "data/storage/UserStorage.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Pattern.h"
#include "engine/text/Random.h"

using engine::Format;

namespace pimlo {

namespace {

/// Folders of map objects by the beginning of their names. The first match counts, so "P_Road_Moving_" must precede "P_Road_".
constexpr std::pair<const char*, const char*> FOLDERS[] = {
    {"PI_Coin", "GameKit/Items/"},
    {"PI_Score", "GameKit/Items/"},
    {"PI_Battery", "GameKit/Items/"},
    {"PI_Item", "GameKit/Items/"},
    {"PG_CoinSet", "GameKit/ItemsCoinSets/"},
    {"PG_ScItemSet", "GameKit/ItemsScoreSets/"},
    {"G_NpcSign", "GameKit/Gizmos/"},
    {"PO_", "GameKit/Obstacle/"},
    {"GM_", "GameKit/GimmickEffect/"},
    {"GR_", "GameKit/GimmickRoad/"},
    {"P_Sign_", "GameKit/Signs/"},
    {"PF_Shadow", "GameKit/Shadows/"},
    {"P_BlockA", "WorldKit/BlockA/"},
    {"P_BlockB", "WorldKit/BlockB/"},
    {"P_BlockC", "WorldKit/BlockC/"},
    {"P_BlockD", "WorldKit/BlockD/"},
    {"P_BlockE", "WorldKit/BlockE/"},
    {"P_BlockF", "WorldKit/BlockF/"},
    {"P_SolidA", "WorldKit/SolidA/"},
    {"P_Road_Moving_", "WorldKit/RoadMoving/"},
    {"P_Road_", "WorldKit/Road/"},
    {"P_SM_", "AreaKit/StageMapSets/"},
    {"PF_NTree", "AreaKit/Trees/"},
    {"P_a00", "AreaKit/Common/"},
};

/// The name at this index; "" if it is out of range.
template <std::size_t count>
std::string NameAt(const char* const (&names)[count], int index) {
    // With four names, index 3 gives the last one, while 4 and -1 give "".
    return index >= 0 && index < int(count) ? names[index] : "";
}

// The format takes the place as {0} and the id as {1}. Id 7 with kind actor (2) picks "GA" and
// gives "PU_GA_Car007" for a car. The order of the four places must follow TYPE_CP_MODEL, and a
// kind outside it gives "" instead of a name with a gap.
std::string GetModel(const char* format, int mid, TYPE_CP_MODEL kind) {
    const std::string place = NameAt({"UL", "UP", "GA", "GG"}, int(kind));
    return place.empty() ? "" : Format(format, place, mid);
}

// Kit names are tested first and come back unchanged, even if they also begin like an entry of
// FOLDERS. Otherwise the folder is put before the full name: "P_Sign_00_EndPoint", if no kit
// matches, becomes "GameKit/Signs/P_Sign_00_EndPoint".
std::string FindStagePrefabPath(const std::string& name) {
    for (const engine::Pattern* kit : {&Constants::REGEX_AREA_KIT, &Constants::REGEX_WORLD_KIT, &Constants::REGEX_GAME_KIT}) {
        if (kit->Matches(name)) return name;
    }
    for (const auto& [start, folder] : FOLDERS) {
        if (name.starts_with(start)) return folder + name;
    }
    return "";
}

}  // namespace

// The zeros in the format set a minimum width: id 12 gives "car0012". The world pictures further
// down use the plain number, so 3 gives "tag_chapter_3".
std::string PrefabUtil::GetCarImg(int id) { return Format("car{0:0000}", id); }
std::string PrefabUtil::GetPetImg(int id) { return Format("pet{0:0000}", id); }
std::string PrefabUtil::GetCollectionCarImg(int group) { return Format("tab_car{0:0000}", group); }
std::string PrefabUtil::GetCollectionPetImg(int group) { return Format("tab_pet{0:0000}", group); }
std::string PrefabUtil::GetCarDefaultProfileImg(int id) { return Format("prof_car{0:0000}", id); }
std::string PrefabUtil::GetAdventureWorldImg(int id) { return Format("tag_chapter_{0}", id); }
std::string PrefabUtil::GetAdventureWorldIcon(int id) { return Format("PL_Adventure_Icon_{0}", id); }
std::string PrefabUtil::GetCrazyWorldImg(int id) { return Format("tag_crazy_{0}", id); }
std::string PrefabUtil::GetCrazyWorldIcon(int id) { return Format("PL_Crazy_Icon_{0}", id); }
std::string PrefabUtil::GetScoreLevelIcon(int level) { return Format("Images/ImgFruit/Fruit_{0:000}", level); }
std::string PrefabUtil::GetMissionIcon(int icon) { return Format("Images/ImgMissionIcon/mission_{0:0000}", icon); }

std::string PrefabUtil::GetCarModel(int mid, TYPE_CP_MODEL kind) { return GetModel("PU_{0}_Car{1:000}", mid, kind); }
std::string PrefabUtil::GetPetModel(int mid, TYPE_CP_MODEL kind) { return GetModel("PU_{0}_Pet{1:000}", mid, kind); }
std::string PrefabUtil::GetStartCounter(bool isStart) { return isStart ? "Game/CounterStart" : "Game/CounterResume"; }
std::string PrefabUtil::GetDoor(int type) { return Format("GameKit/Pimlodoors/P_Pimlodoor{0:000}", type); }
std::string PrefabUtil::GetBullet(int id) { return Format("GameKit/Bullets/P_Bullet{0:00}", id); }
std::string PrefabUtil::GetMissile(int id) { return Format("GameKit/Bullets/P_Missile{0:00}", id); }
std::string PrefabUtil::GetItemShadow(int idx) { return Format("GameKit/Shadows/PF_Shadow06_50_{0}", idx); }
std::string PrefabUtil::GetItemShadowBig(int) { return "GameKit/Shadows/PF_Shadow06_80_1"; }

// The list is indexed by the enum value, so both must keep the same order. The empty first entry
// stands for none and leads to "". For example, jump2 is 4 and gives
// "GameKit/Tutorial/P_TArrow_Jump2".
std::string PrefabUtil::GetTutorialArrow(TYPE_TUTORIAL_ARROW arrow) {
    const std::string name =
        NameAt({"", "TurnCCW", "TurnCW", "Jump1", "Jump2", "Jump3", "Attack", "Teleport", "Pause", "Fever", "Crash", "Press"}, int(arrow));
    return name.empty() ? "" : "GameKit/Tutorial/P_TArrow_" + name;
}

std::string PrefabUtil::GetCarVfx(TYPE_CAR_VFX vfx) {
    // The enum starts at 1; the empty entry keeps smoke at index 1 and makes 0 an invalid value.
    const std::string name = NameAt({"", "Smoke", "MomentaryShield", "Stun"}, int(vfx));
    return name.empty() ? "" : "GameKit/Effect/P_VFX_Car_" + name;
}

std::string PrefabUtil::GetWeatherEffect(TYPE_WEATHER weather) {
    const std::string name = NameAt({"", "Night", "Sunset", "Rain", "Snow", "Sand", "Fog"}, int(weather));
    // The name is written with "_Q1_" and SetQuality changes it to "_Q2_" on the lowest quality.
    // An empty name returns before that, so no path without a weather name is built.
    return name.empty() ? "" : SetQuality("GameKit/Weather/PWS_Q1_" + name);
}

std::string PrefabUtil::GetScoreItem(int idx) {
    // Index 0 has a template of its own; index 7 gives "P_Fruit007" in the same folder.
    return idx == 0 ? "GameKit/ItemsScoreModels/PIFS_Default" : Format("GameKit/ItemsScoreModels/P_Fruit{0:000}", idx);
}

std::string PrefabUtil::GetFieldItem(TYPE_ITEM item) {
    switch (item) {
        case TYPE_ITEM::fever:
            return "GameKit/Items/PI_ItemFever";
        case TYPE_ITEM::shield:
            return "GameKit/Items/PI_ItemShield";
        case TYPE_ITEM::score2x:
            return "GameKit/Items/PI_ItemScore2X";
        case TYPE_ITEM::magnet:
            return "GameKit/Items/PI_ItemMagnet";
        case TYPE_ITEM::giant:
            return "GameKit/Items/PI_ItemGiant";
        case TYPE_ITEM::randomBooster:
            return "GameKit/Items/PI_ItemBoosterBox";
        case TYPE_ITEM::randomEnergy:
            return "GameKit/Items/PI_ItemRandomBox";
        case TYPE_ITEM::score:
            return "GameKit/Items/PI_Score";
        case TYPE_ITEM::battery:
            return "GameKit/Items/PI_Battery";
        case TYPE_ITEM::coin:
            return "GameKit/Items/PI_Coin";
        case TYPE_ITEM::scoreBig:
            // Drawn anew at each call, so two calls may return different paths. Keep the result
            // where the same one is needed again.
            return Format("GameKit/Items/PI_Score_Big{0:00}", engine::Random::Between(1, 2));
        case TYPE_ITEM::batteryBig:
            return "GameKit/Items/PI_Battery_Big";
        case TYPE_ITEM::coinBig:
            return "GameKit/Items/PI_Coin_Big";
        default:
            return "";
    }
}

// The quality is applied before the lookup, so the cache is keyed by the corrected name. After a
// change of the setting another key is used, not an outdated path.
std::string PrefabUtil::GetGameBg(const std::string& name) { return GetStagePrefabPath(SetQuality(name)); }

std::string PrefabUtil::GetStagePrefabPath(const std::string& name) {
    // Shared by all callers and kept until the program ends. The result depends on the name alone,
    // so an entry can't become outdated. Unknown names are stored too, with "", which spares
    // repeating the pattern and folder search while they stay in the cache.
    static LRUCache<std::string, std::string> prefabNameCache(150);
    if (prefabNameCache.Has(name)) return *prefabNameCache.Get(name);
    return prefabNameCache.Add(name, FindStagePrefabPath(name));
}

std::string PrefabUtil::SetQuality(std::string name) {
    const bool isLowest = UserStorage::Setting::gameQuality == UserStorage::QUALITY_VERY_LOW;
    // This is the tag that must not remain, the opposite of the wanted one.
    const char* const tag = isLowest ? "_Q1_" : "_Q2_";
    // The digit is the third character of the tag, hence at + 2. Once it is changed the tag no
    // longer matches there, so searching from the same position moves on and the loop ends. It
    // also finds tags that share an underscore: on the lowest quality "_Q1_Q1_" becomes "_Q2_Q2_".
    // A name without the tag stays as it is.
    for (auto at = name.find(tag); at != std::string::npos; at = name.find(tag, at)) name[at + 2] = isLowest ? '2' : '1';
    return name;
}

bool PrefabUtil::IsGroundPrefab(const std::string& name) { return Constants::REGEX_GROUND_PREFAB.Matches(name); }

AutoRecycleAfterSecond* PrefabUtil::CreateGfx(const engine::Template& original, engine::SceneObject* parent, engine::Vec3 position,
                                              engine::Quat rotation) {
    return ObjectPool::Spawn(original, parent, position, rotation).Get<AutoRecycleAfterSecond>();
}

engine::AudioSource* PrefabUtil::CreateSfx(const engine::Template* original) {
    // A missing template is accepted silently, so callers can pass an optional sound without
    // testing it first.
    if (!original) return nullptr;
    auto* const source = ObjectPool::Spawn(*original, &SoundManager::instance().Owner()).Get<engine::AudioSource>();
    // A template without the component is reported with its path, and the caller gets null.
    if (!source) engine::Log::Error("There is no [AudioSource] in {}", original->Path());
    return source;
}

}  // namespace pimlo
