#pragma once
#include <set>
#include <string>

namespace pimlo {

struct Options;

/// Goes through every screen that can be reached by touch, and saves a picture of each.
class Tour {
public:
    struct Seen {
        std::set<std::string> screens, flaws;  // flaws: everything that Visitor::Flaws() has found
    };
    /// Saves no pictures if `folder` is empty.
    static Seen Go(const std::string& folder);
    static bool Run(const Options& options);
};

}  // namespace pimlo
