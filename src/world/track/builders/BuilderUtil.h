#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>
#include "core/constants/Constants.h"
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class GameModeBase;
class ItemBase;
class NpcSignBase;
class SignRoadPathTrigger;
class UidMap;
struct MapObj;

/// Parses map texts and builds the objects of their records below the track's root. The format is described in content/levels/README.md.
class BuilderUtil {
    using SceneObject = engine::SceneObject;
    using Text = std::string_view;

public:
    // ---- the text: records, then "#" and the road path
    static std::vector<std::string> ParseMapData(Text map);
    static std::string GetRoadPath(Text map);
    static Text DecodePrefabName(Text name);  // expands a short key; other names are returned as they are
    static Text DecodePrefabNameFromData(Text record);

    /// Returns the asset bundles that contain the templates of a map, each once.
    static std::vector<std::string> GetMapBundles(const std::vector<std::string>& records);

    // ---- kinds of records, by their first letter
    static bool Is(char kind, Text record) { return record.starts_with(kind); }
    static bool IsMapLoc(Text record) { return Is(Constants::STAGE_OBJ::MAP_LOC, record); }
    static bool IsContainer(Text record) { return Is(Constants::STAGE_OBJ::CONTAINER, record); }
    static bool IsMap(Text record) { return Is(Constants::STAGE_OBJ::MAP, record); }
    static bool IsRoad(Text record) { return Is(Constants::STAGE_OBJ::ROAD, record); }
    static bool IsSlope(Text record) { return Is(Constants::STAGE_OBJ::SLOPE, record); }
    static bool IsMoving(Text record) { return Is(Constants::STAGE_OBJ::MOVING, record); }
    static bool IsDeco(Text record) { return Is(Constants::STAGE_OBJ::DECO, record); }
    static bool IsCoin(Text record) { return Is(Constants::STAGE_OBJ::COIN, record); }
    static bool IsScore(Text record) { return Is(Constants::STAGE_OBJ::SCORE, record); }
    static bool IsBattery(Text record) { return Is(Constants::STAGE_OBJ::BATTERY, record); }
    static bool IsBoss(Text record) { return Is(Constants::STAGE_OBJ::BOSS, record); }
    static bool IsObstacle(Text record) { return Is(Constants::STAGE_OBJ::OBSTACLE, record); }
    static bool IsNpcSign(Text record) { return Is(Constants::STAGE_OBJ::OBSTACLE_SIGN, record); }
    static bool IsSign(Text record) { return Is(Constants::STAGE_OBJ::SIGN, record); }
    static bool IsShadow(Text record) { return Is(Constants::STAGE_OBJ::DYNAMIC_SHADOW, record); }
    static bool IsCollider(Text record) { return Is(Constants::STAGE_OBJ::COLLIDER, record); }
    static bool IsFieldItem(Text record) { return Is(Constants::STAGE_OBJ::FIELD_ITEM, record); }
    static bool IsGimmick(Text record) { return Is(Constants::STAGE_OBJ::GIMMICK, record); }
    static bool IsMovingHolder(Text record) { return Is(Constants::STAGE_OBJ::MOVING_HOLDER, record); }

    // ---- sorting records into the passes of the build
    static void SplitShadowData(const std::vector<std::string>& records, std::vector<Text>& others, std::vector<Text>& shadows);
    static void SplitDataBetweenNoMovingAndMoving(const std::vector<Text>& records, const UidMap& uids, std::vector<Text>& still,
                                                  std::vector<Text>& moving);
    static bool IsOnMovingHolder(Text record, const UidMap& uids);

    // ---- objects. Without a uid map, new objects are not registered and parents are ignored
    static SceneObject& GetBaseTransform(Text name);  // finds or creates it
    static SceneObject& GetBaseTransform(Text name, SceneObject& parent);
    static void RenameTransform(Text name, Text to);
    /// Creates a copy of the template `res`. Returns null if it is missing.
    static SceneObject* CreateBlock(Text name, SceneObject& base, const std::string& res, engine::Vec3 pos, engine::Vec3 rot);
    static SceneObject& CreateBlock(Text name, SceneObject& base, engine::Vec3 pos, engine::Vec3 rot);
    static SceneObject* SetBlockFaceActive(SceneObject& block, Text face, bool enabled);

    static SceneObject& CreateTrack(Text record);  // root of the track, from the header record
    static SceneObject* CreateBg(Text record, SceneObject& track);
    static void CreateMovingHolder(Text record, SceneObject& track, UidMap* uids, bool isGame);
    static void CreateRoad(Text record, SceneObject& track, UidMap* uids);
    static void CreateSlope(Text record, SceneObject& track, UidMap* uids);
    static void CreateMap(Text record, SceneObject& track, UidMap* uids);
    static void CreateMoving(Text record, SceneObject& track, UidMap* uids);
    static SceneObject* CreateDeco(Text record, SceneObject& track, UidMap* uids);
    static void CreateContainer(Text record, SceneObject& track, UidMap* uids);  // group with a position of its own
    static void CreateMapLoc(Text record, SceneObject& track, UidMap* uids);
    static ItemBase* CreateCoin(Text record, SceneObject& track, UidMap* uids);
    static ItemBase* CreateScore(Text record, SceneObject& track, UidMap* uids);
    static ItemBase* CreateBattery(Text record, SceneObject& track, UidMap* uids);
    static ItemBase* CreateFieldItem(Text record, SceneObject& track, UidMap* uids);
    static void CreateGimmick(Text record, SceneObject& track, UidMap* uids);
    static void CreateObstacle(Text record, SceneObject& track, UidMap* uids);
    static void CreateBoss(Text record, SceneObject& track, UidMap* uids);
    static void CreateShadow(Text record, SceneObject& track, UidMap* uids);
    static void CreateCollider(Text record, SceneObject& track);

    // Signs that refer to other objects are delayed until those exist. CreateSign() returns false for them.
    static bool IsDelayedNpcSign(Text record);
    static NpcSignBase* CreateNpcSign(Text record, SceneObject& track, UidMap* uids);
    static void CreateDelayedNpcSign(Text record, SceneObject& track, UidMap* uids);
    static bool CreateSign(Text record, SceneObject& track, UidMap* uids);
    static void CreateDelayedSign(Text record, SceneObject& track, UidMap* uids);

    /// Creates the triggers along the road path, which measure the progress of cars.
    static std::vector<SignRoadPathTrigger*> CreateRoadPath(Text roadPath, SceneObject& track, GameModeBase* game);

private:
    using Configure = std::function<void(SceneObject&)>;
    static SceneObject* Place(Text record, const MapObj& object, Text group, SceneObject& track, UidMap* uids,
                              const Configure& configure = nullptr);
    static std::vector<engine::Ref<SceneObject>> FindAll(Text record, const std::vector<Text>& list, std::size_t first, const UidMap* uids);
    static ItemBase* PlaceItem(Text record, SceneObject& track, UidMap* uids);
};

}  // namespace pimlo
