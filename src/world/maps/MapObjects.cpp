/*
 * Decodes map records into structs. Decode() passes the record to Read(), where a RecordReader
 * splits it and the constructor picks its fields by position. A bad field does not abort
 * construction: the reader supplies a default and remembers the first fault, and Read() then
 * discards the finished object and logs the reason.
 */
#include "world/maps/MapObjects.h"
#include <fmt/format.h>
#include "world/maps/MapFaults.h"
#include "world/maps/RecordReader.h"

namespace pimlo {

template <class T, class... More>
static std::optional<T> Read(std::string_view record, More... more) {
    RecordReader in(record);
    T object(in, more...);
    if (in.Fault().empty()) return object;
    MapFaults::Tell(record, in.Fault());
    return {};
}

MapObj::MapObj(RecordReader& in) : uid(in.Uid()), parentUid(in.ParentUid()), name(in.Name(1)), pos(in.Position(2)), rot(in.Angles(3)) {}

MapObjBlockGround::MapObjBlockGround(RecordReader& in) : MapObj(in), useCollider(in.Flag(in.Text(4))), faces(in.Faces(5)) {}

// Field 5 may be empty, which skips the lookup in Faces(), but it has to exist: if it is missing,
// Text() records a fault and the record is dropped.
MapObjBlockRoad::MapObjBlockRoad(RecordReader& in) : MapObj(in), useCollider(in.Flag(in.Text(4))) {
    if (!in.Text(5).empty()) faces = in.Faces(5);
}

MapObjWithInfo::MapObjWithInfo(RecordReader& in) : MapObj(in), info(in.List(4)) {}

// With 7 fields, the parameters are in field 4 and two points in fields 5 and 6.
MapObjObstacle::MapObjObstacle(RecordReader& in) : MapObj(in) {
    if (in.Count() > 4) wpParam = in.List(4);
    for (std::size_t field = 5; field < in.Count(); field++) wpPoints.push_back(in.Position(field));
}

MapObjCollider::MapObjCollider(RecordReader& in) : MapObj(in), center(in.Position(4)), size(in.Position(5)) {}

MapObjItemAction::MapObjItemAction(RecordReader& in) : MapObj(in) {
    if (in.Count() > 4) info = in.Text(4);
}

// Field 5 holds the number of steps, which start at field 6: a count of 2 reads fields 6 and 7.
// The loop also ends at the first fault, so a count that is too large stops at the first missing
// field.
static std::vector<MovingBlockParam> ReadRoutes(RecordReader& in) {
    std::vector<MovingBlockParam> routes;
    const int count = in.IntAt(5);
    for (int i = 0; i < count && in.Fault().empty(); i++) {
        std::optional<MovingBlockParam> step = MovingBlockParam::Decode(in.Text(std::size_t(6 + i)));
        if (!step) in.Fail(fmt::format("step {} of its route cannot be read", i + 1));
        routes.push_back(step.value_or(MovingBlockParam()));
    }
    return routes;
}

MapObjBlockMovingHolder::MapObjBlockMovingHolder(RecordReader& in, bool isGame) : MapObj(in) {
    if (!isGame) return;
    std::vector<std::string_view> flags = in.List(4);
    if (flags.size() < 3) in.Fail("it needs three flags");
    // Pads a short list with empty views, which read as false, so that the indices below stay in
    // range.
    flags.resize(3);
    isPlatform = in.Flag(flags[0]), yoyoInverse = in.Flag(flags[1]), playOnce = in.Flag(flags[2]);
    routes = ReadRoutes(in);
}

// This record has no template name, so it starts from the default MapObj and finds position and
// angles one field earlier.
MapObjLobbyContainer::MapObjLobbyContainer(RecordReader& in) {
    uid = in.Uid(), parentUid = in.ParentUid();
    pos = in.Position(1), rot = in.Angles(2);
}

std::optional<MapObj> MapObj::Decode(std::string_view record) { return Read<MapObj>(record); }
std::optional<MapObjBlockGround> MapObjBlockGround::Decode(std::string_view record) { return Read<MapObjBlockGround>(record); }
std::optional<MapObjBlockRoad> MapObjBlockRoad::Decode(std::string_view record) { return Read<MapObjBlockRoad>(record); }
std::optional<MapObjWithInfo> MapObjWithInfo::Decode(std::string_view record) { return Read<MapObjWithInfo>(record); }
std::optional<MapObjObstacle> MapObjObstacle::Decode(std::string_view record) { return Read<MapObjObstacle>(record); }
std::optional<MapObjCollider> MapObjCollider::Decode(std::string_view record) { return Read<MapObjCollider>(record); }
std::optional<MapObjItemAction> MapObjItemAction::Decode(std::string_view record) { return Read<MapObjItemAction>(record); }
std::optional<MapObjLobbyContainer> MapObjLobbyContainer::Decode(std::string_view record) { return Read<MapObjLobbyContainer>(record); }
std::optional<MapObjBlockMovingHolder> MapObjBlockMovingHolder::Decode(std::string_view record, bool isGame) {
    return Read<MapObjBlockMovingHolder>(record, isGame);
}

}  // namespace pimlo
