/*
 * Defines the shared notice list, which starts out empty rather than null.
 */
#include "net/records/DNoticeList.h"

#include "core/G.h"

namespace pimlo {

std::shared_ptr<DNoticeList> G::NOTICE = std::make_shared<DNoticeList>();

}  // namespace pimlo
