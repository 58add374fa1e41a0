#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// A day and time of the calendar, in UTC unless it was made with an offset.
struct Date {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0;

    static Date FromSeconds(std::int64_t sinceEpoch);
    std::int64_t ToSeconds() const;
    /// "2024-02-29 23:59:58"
    std::string Text() const;
};

}  // namespace engine
