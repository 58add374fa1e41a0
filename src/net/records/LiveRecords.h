#pragma once

namespace pimlo {

/// Creates the records in G that server replies fill. Call before the login. Existing records are kept unless `anew` is set.
void MakeLiveRecords(bool anew = false);

/// Drops the rewards and plans that the last player has left in G for the next lobby scene. Call when another player signs in.
void ForgetLastPlayer();

}  // namespace pimlo
