#pragma once
#include <cstdint>

namespace engine {

/// The clocks outside the game: never scaled, running on in the background.
/// A scripted run drives them by its own step, so that it repeats to the last bit.
class Clock {
public:
    /// Seconds since the program's start.
    static double RealTime();
    /// Seconds since 1970-01-01 in UTC, rounded to whole ones.
    static std::int64_t Utc();
    /// Local time minus UTC.
    static int OffsetMinutes();
    /// Local time in steps of 100 ns since the year 1.
    static std::int64_t LocalTicks();

    /// From now on the clocks stand, and move only when told.
    static void Script(std::int64_t utc, int offsetMinutes);
    static void Advance(double seconds);
};

}  // namespace engine
