#pragma once
#include <set>
#include <string>

namespace pimlo {

struct Options;

/// Goes through every screen that touch can reach, as the player who has signed in, and saves a picture of each.
class Tour {
public:
    struct Seen {
        std::set<std::string> screens, flaws;  // what Visitor::Flaws tells of any of them, whatever has been pressed there
    };
    /// Without a folder there are no pictures.
    static Seen Go(const std::string& folder);
    static bool Run(const Options& options);
};

}  // namespace pimlo
