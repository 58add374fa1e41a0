#pragma once
#include <string>

namespace pimlo {

/// Until people race here, the server has these to race against.
class GhostRuns {
public:
    /// Drives a race track as people of different habits do, in slower and faster cars. For "folder/50001" it writes their runs there:
    /// "50001-0" is the fastest of the careful ones, "50001-10" of the middling, "50001-20" of the reckless.
    static bool Record(const std::string& folderAndTrack);
};

}  // namespace pimlo
