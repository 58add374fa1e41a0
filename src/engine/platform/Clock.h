#pragma once
#include <cstdint>

namespace engine {

/// The date and time outside the game. Seconds since the program's start are `world.realTime`.
class Clock {
public:
    /// Seconds since 1970-01-01 in UTC, rounded to whole ones.
    static std::int64_t Utc();
    /// Local time minus UTC.
    static int OffsetMinutes();
    /// Local time in steps of 100 ns since the year 1.
    static std::int64_t LocalTicks();

    /// From now on the clock starts there and goes with the world's real time: a run repeats to the last bit.
    static void Script(std::int64_t utc, int offsetMinutes);
};

}  // namespace engine
