#pragma once

namespace pimlo {

struct Options;

/// Lets the automatic player play a stage or a race, with the server as in a real game, and prints the result in one line.
class StageRun {
public:
    /// Returns false if the server has refused the run, or if it did not end.
    static bool Play(const Options& options);
};

}  // namespace pimlo
