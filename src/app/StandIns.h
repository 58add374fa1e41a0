#pragma once

namespace pimlo {

/// Installs the desktop's implementations of services that otherwise a phone or a vendor provides. ServiceSettings chooses them;
/// environment variables override it.
struct StandIns {
    static void Open();
};

}  // namespace pimlo
