#pragma once
#include <string>

namespace pimlo {

/// Until people race here, the server has these to race against.
class GhostRuns {
public:
    /// Drives each race track as people of different habits do, in slower and faster cars, and writes their runs into the folder:
    /// "50001-0" is the fastest of the careful ones, "50001-10" of the middling, "50001-20" of the reckless.
    static bool Record(const std::string& folder);
};

}  // namespace pimlo
