/*
 * Keeps the server's clock running between replies by adding the real seconds that have passed
 * since it last sent its time.
 */
#include "net/records/DServerTime.h"
#include "core/G.h"
#include "engine/text/Numbers.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

std::shared_ptr<DServerTime> G::SERVER_TIME = std::make_shared<DServerTime>();

void DServerTime::SetTime(std::int64_t unixSeconds) {
    time = unixSeconds;
    updated = ClockNow();
}

std::int64_t DServerTime::Now() const { return time == 0 ? 0 : time + engine::RoundToInt(ClockNow() - updated); }

}  // namespace pimlo
