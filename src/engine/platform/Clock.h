#pragma once
#include <cstdint>

namespace engine {

/// The date and time outside the game. For seconds since the program's start, use `world.realTime`.
class Clock {
public:
    /// Seconds since 1970-01-01 in UTC, rounded to whole ones.
    static std::int64_t Utc();
    /// Local time minus UTC.
    static int OffsetMinutes();
    /// Local time in steps of 100 ns since the year 1.
    static std::int64_t LocalTicks();

    /// Sets the clock to that time and lets it follow world.realTime, so that a run can be repeated exactly.
    static void Script(std::int64_t utc, int offsetMinutes);
};

}  // namespace engine
