/*
 * Reads the first-visit flag and the day; a missing key keeps its field.
 */
#include "net/records/people/DVisit.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

void DVisit::UpdateByJson(const engine::JsonValue& visit) {
    ReplyReader in(visit);
    in.Read("first", isFirstAccessDaily);
    in.Read("today", today);
}

}  // namespace pimlo
