#pragma once

namespace pimlo {

/// Gives what replies tell of the player a place in G, before the login. What is there already stays, unless all begins `anew`.
void MakeLiveRecords(bool anew = false);

}  // namespace pimlo
