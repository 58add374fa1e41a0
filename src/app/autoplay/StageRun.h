#pragma once

namespace pimlo {

struct Options;

/// Plays one stage by itself, along the real road with its server, and tells in one line how it went.
class StageRun {
public:
    /// False when it came to no end.
    static bool Play(const Options& options);
};

}  // namespace pimlo
