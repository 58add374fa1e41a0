/*
 * Builds a new DMap from a reply object; the result is never null, and missing values stay empty.
 */
#include "net/records/runs/DMap.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

std::shared_ptr<DMap> DMap::Read(const engine::JsonValue& json) {
    auto map = std::make_shared<DMap>();
    ReplyReader in(json);
    in.Read("id", map->id);
    in.Read("file", map->file);
    in.Read("hash", map->hash);
    return map;
}

}  // namespace pimlo
