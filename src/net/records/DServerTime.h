#pragma once
#include <cstdint>

namespace pimlo {

/// The clock of the game server.
struct DServerTime {
    void SetTime(std::int64_t unixSeconds);
    std::int64_t Now() const;

    std::int64_t time = 0;  // Unix seconds at `updated`; 0 until the server has sent it
    float updated = 0;      // real time in seconds
};

}  // namespace pimlo
