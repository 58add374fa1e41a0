#include "net/records/DServerTime.h"

#include "core/G.h"

namespace pimlo {

std::shared_ptr<DServerTime> G::SERVER_TIME = std::make_shared<DServerTime>();

}  // namespace pimlo
