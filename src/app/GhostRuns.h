#pragma once
#include <string>

namespace pimlo {

/// Until people race here, the server has these to race against.
class GhostRuns {
public:
    /// Drives each race track as players of different skill do, and writes their runs into the folder: "50001-0" is the fastest.
    static bool Record(const std::string& folder);
};

}  // namespace pimlo
