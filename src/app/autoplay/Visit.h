#pragma once

namespace pimlo {

struct Options;

/// Plays by touch what the command line says, and tells which screen each step has led to.
class Visit {
public:
    static bool Run(const Options& options);
};

}  // namespace pimlo
