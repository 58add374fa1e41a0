#pragma once
#include <string>

namespace pimlo {

/// Races of the automatic player, which the server uses as opponents as long as it has none of real players.
class GhostRuns {
public:
    /// Drives a race track with each habit, in slower and faster cars. For "folder/50001" it writes these runs there: "50001-0" is the
    /// fastest careful one, "50001-10" the fastest middling one, "50001-20" the fastest reckless one.
    static bool Record(const std::string& folderAndTrack);
};

}  // namespace pimlo
