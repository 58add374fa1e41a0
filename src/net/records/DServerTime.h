#pragma once
#include <cstdint>

namespace pimlo {

struct DServerTime {
    void SetTime(std::int64_t unixSeconds);
    std::int64_t Now() const;
    /// What to count from: a device's clock may be wrong by days. It serves until the server has told its own.
    static std::int64_t Today();

    std::int64_t time = 0;  // Unix seconds; 0 until the server has told it
    float updated = 0;      // real-time clock, seconds
};

}  // namespace pimlo
