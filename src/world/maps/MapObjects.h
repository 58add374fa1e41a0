#pragma once
#include <optional>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "hazards/moving/MovingBlockParam.h"

namespace pimlo {

class RecordReader;

// One class for each kind of record in a map text. `Decode` gives none for a damaged record, and the log says why.
// Texts point into the record.

struct MapObj {
    MapObj() = default;
    explicit MapObj(RecordReader& in);
    static std::optional<MapObj> Decode(std::string_view record);

    std::string_view uid, parentUid;  // without a parent: empty
    std::string_view name;            // of the template
    engine::Vec3 pos{0}, rot{0};      // blocks; Euler angles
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
    std::string_view faces;  // "1" or "0" for F, R, B, L and T
};

struct MapObjBlockRoad : MapObj {
    explicit MapObjBlockRoad(RecordReader& in);
    static std::optional<MapObjBlockRoad> Decode(std::string_view record);

    bool useCollider = false;
    std::string_view faces;  // empty: it keeps all
};

/// Those whose last field is a list: its first element, or the builder, knows what the others mean.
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

    std::vector<std::string_view> wpParam;  // how it moves, if the map says so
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

    std::string_view info;  // what a random box holds; may be empty
};

struct MapObjBlockMovingHolder : MapObj {
    MapObjBlockMovingHolder(RecordReader& in, bool isGame);
    /// In the lobby it stands still.
    static std::optional<MapObjBlockMovingHolder> Decode(std::string_view record, bool isGame);

    bool isPlatform = false, yoyoInverse = false, playOnce = false;
    std::vector<MovingBlockParam> routes;
};

struct MapObjLobbyContainer : MapObj {
    explicit MapObjLobbyContainer(RecordReader& in);
    static std::optional<MapObjLobbyContainer> Decode(std::string_view record);
};

}  // namespace pimlo
