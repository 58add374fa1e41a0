#pragma once

namespace pimlo {

/// What belongs to a phone or to a vendor: each service gets the one that takes its place on this machine. The settings choose, and
/// variables win over them: see ServiceSettings.
struct StandIns {
    static void Open();
};

}  // namespace pimlo
