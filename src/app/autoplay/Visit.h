#pragma once

namespace pimlo {

struct Options;

/// Does the steps of --visit by touch, and prints the screen that each one has led to.
class Visit {
public:
    static bool Run(const Options& options);
};

}  // namespace pimlo
