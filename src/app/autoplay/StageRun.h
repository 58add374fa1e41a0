#pragma once

namespace pimlo {

struct Options;

/// Lets the automatic player play one stage, with the server as in a real game, and prints the result in one line.
class StageRun {
public:
    /// Returns false if the run did not end.
    static bool Play(const Options& options);
};

}  // namespace pimlo
