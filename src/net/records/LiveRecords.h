#pragma once

namespace pimlo {

/// Creates the records in G that server replies fill. Call before the login. Existing records are kept unless `anew` is set.
void MakeLiveRecords(bool anew = false);

}  // namespace pimlo
