#pragma once
#include <set>
#include <string>
#include <string_view>

namespace pimlo {

/// Logs the damaged records of a map text, which the builders leave out. Beyond the first 20 it only logs their number.
struct MapFaults {
    static void Begin();  // before the first record of a map
    static void Tell(std::string_view record, std::string_view what);
    static void End();

    static inline int count = 0;
    static inline std::set<std::string, std::less<>> missing;  // names of missing templates; each is logged once
};

}  // namespace pimlo
