/*
 * Copies the badge counts for gifts, races and quests from a reply; the two collection counts are
 * not touched.
 */
#include "net/records/news/DBadge.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

void DBadge::UpdateByJson(const engine::JsonValue& badge) {
    ReplyReader in(badge);
    in.Read("gift", gift);
    in.Read("vs", vs);
    in.Read("quest", quest);
}

}  // namespace pimlo
