#pragma once

namespace pimlo {

struct Options;

/// Goes through every screen that touch can reach, as the player who has signed in, and saves a picture of each.
class Tour {
public:
    static bool Run(const Options& options);
};

}  // namespace pimlo
