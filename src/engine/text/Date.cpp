/*
 * Converts between seconds since 1970 and calendar fields, and writes the fields as text with
 * fixed widths.
 */
#include "engine/text/Date.h"
#include <chrono>
#include "engine/text/Format.h"

namespace engine {

Date Date::FromSeconds(std::int64_t sinceEpoch) {
    const std::chrono::sys_seconds moment{std::chrono::seconds(sinceEpoch)};
    // Rounds down, also before 1970, so the time of day is never negative: -1 becomes 1969-12-31
    // 23:59:59.
    const auto midnight = std::chrono::floor<std::chrono::days>(moment);
    const std::chrono::year_month_day day(midnight);
    const std::chrono::hh_mm_ss time(moment - midnight);
    return {.year = int(day.year()),
            .month = int(unsigned(day.month())),
            .day = int(unsigned(day.day())),
            .hour = int(time.hours().count()),
            .minute = int(time.minutes().count()),
            .second = int(time.seconds().count())};
}

std::int64_t Date::ToSeconds() const {
    // Starts from the first of the month and adds the days as a number, so January 32 counts as
    // February 1.
    const std::chrono::sys_days midnight = std::chrono::year(year) / std::chrono::month(unsigned(month)) / 1;
    return ((midnight.time_since_epoch().count() + day - 1) * 24LL + hour) * 3600 + minute * 60 + second;
}

std::string Date::Text() const { return Format("{0:0000}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}", year, month, day, hour, minute, second); }

}  // namespace engine
