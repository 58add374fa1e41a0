#pragma once
#include <cstdint>

namespace pimlo::server {

/// Days and weeks in UTC, the same for all players. A week of the league begins on Monday.
constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour, week = 7 * day;

inline int DayOf(std::int64_t time) { return int(time / day); }
inline int WeekOf(std::int64_t time) { return int((time + 3 * day) / week); }  // 1970 began on a Thursday
inline std::int64_t StartOfWeek(int number) { return number * week - 3 * day; }

}  // namespace pimlo::server
