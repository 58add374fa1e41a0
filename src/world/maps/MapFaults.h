#pragma once
#include <set>
#include <string>
#include <string_view>

namespace pimlo {

/// What is wrong with a map text, record by record, in the log. The game goes on without the record.
/// A text that is broken throughout is told in a few lines.
struct MapFaults {
    static void Begin();  // a new map
    static void Tell(std::string_view record, std::string_view what);
    static void End();

    static inline int count = 0;
    static inline std::set<std::string, std::less<>> missing;  // templates; each is told once
};

}  // namespace pimlo
