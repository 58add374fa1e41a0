#pragma once
#include <optional>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "hazards/moving/MovingBlockParam.h"

namespace pimlo {

class RecordReader;

// One struct for each kind of record in a map text. Decode() returns nothing for a damaged record and logs the reason.
// The string views point into the record, which has to outlive the object.

/// Fields that all records have in common.
struct MapObj {
    MapObj() = default;
    explicit MapObj(RecordReader& in);
    static std::optional<MapObj> Decode(std::string_view record);

    std::string_view uid, parentUid;  // parentUid is empty if it has no parent
    std::string_view name;            // of the template
    engine::Vec3 pos{0}, rot{0};      // blocks; Euler angles in degrees
};
// These have no fields of their own.
using MapObjBlockSlope = MapObj;
using MapObjBlockMoving = MapObj;
using MapObjDeco = MapObj;
using MapObjItemCoin = MapObj;
using MapObjItemScore = MapObj;
using MapObjItemBattery = MapObj;
using MapObjShadow = MapObj;
using MapObjGimmick = MapObj;

struct MapObjBlockGround : MapObj {
    explicit MapObjBlockGround(RecordReader& in);
    static std::optional<MapObjBlockGround> Decode(std::string_view record);

    bool useCollider = false;
    std::string_view faces;  // five digits, "1" = shown: front, right, back, left, top
};

struct MapObjBlockRoad : MapObj {
    explicit MapObjBlockRoad(RecordReader& in);
    static std::optional<MapObjBlockRoad> Decode(std::string_view record);

    bool useCollider = false;
    std::string_view faces;  // as in MapObjBlockGround; empty = all
};

/// Records whose last field is a comma-separated list. Its meaning depends on the kind of record, or on the tag in its first element.
struct MapObjWithInfo : MapObj {
    explicit MapObjWithInfo(RecordReader& in);
    static std::optional<MapObjWithInfo> Decode(std::string_view record);

    std::vector<std::string_view> info;
};
using MapObjObstacleBoss = MapObjWithInfo;
using MapObjBlockSignNpc = MapObjWithInfo;
using MapObjBlockSignActor = MapObjWithInfo;
using MapObjLobbyLocation = MapObjWithInfo;

struct MapObjObstacle : MapObj {
    explicit MapObjObstacle(RecordReader& in);
    static std::optional<MapObjObstacle> Decode(std::string_view record);

    std::vector<std::string_view> wpParam;  // movement parameters, read in BuilderObjects.cpp; empty = the template's own
    std::vector<engine::Vec3> wpPoints;
};

struct MapObjCollider : MapObj {
    explicit MapObjCollider(RecordReader& in);
    static std::optional<MapObjCollider> Decode(std::string_view record);

    engine::Vec3 center{0}, size{0};
};

struct MapObjItemAction : MapObj {
    explicit MapObjItemAction(RecordReader& in);
    static std::optional<MapObjItemAction> Decode(std::string_view record);

    std::string_view info;  // content of a random box; may be empty
};

/// Invisible parent of blocks that move together along a route.
struct MapObjBlockMovingHolder : MapObj {
    MapObjBlockMovingHolder(RecordReader& in, bool isGame);
    /// `isGame` is false in the lobby, where holders stand still and their movement is not read.
    static std::optional<MapObjBlockMovingHolder> Decode(std::string_view record, bool isGame);

    bool isPlatform = false, yoyoInverse = false, playOnce = false;
    std::vector<MovingBlockParam> routes;
};

struct MapObjLobbyContainer : MapObj {
    explicit MapObjLobbyContainer(RecordReader& in);
    static std::optional<MapObjLobbyContainer> Decode(std::string_view record);
};

}  // namespace pimlo
