#pragma once
#include <string>

namespace pimlo {

/// Records races of the automatic player. The local server always uses them as the runs of its simulated players.
class GhostRuns {
public:
    /// Drives a race track with each habit, in slower and faster cars. For "folder/50001" it writes these runs there: "50001-0" is the
    /// fastest careful one, "50001-10" the fastest middling one, "50001-20" the fastest reckless one.
    static bool Record(const std::string& folderAndTrack);
};

}  // namespace pimlo
