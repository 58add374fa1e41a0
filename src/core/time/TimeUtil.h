#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include "engine/text/Date.h"

namespace pimlo {

/// The time as the server counts it, in seconds since 1970 in UTC, and the texts that show times.
struct TimeUtil {
    static constexpr int DT_MINUTE = 60, DT_HOUR = 3600, DT_DAY = 86400;

    static std::int64_t GetTimeStamp();
    static engine::Date ConvertTimeStampToDateTime(std::int64_t timestamp);
    /// "+09:00"; UTC itself is "-00:00", and the server knows it so.
    static std::string GetTimeZoneOffset();

    /// "59:59", from an hour on "01:00:00".
    static std::string ConvertTime(int seconds);
    static std::string ConvertTime(float seconds);
    /// The same up to a day, then whole days: "3 days".
    static std::string ConvertTimeDetail(int seconds);
    /// Days that have begun: "2".
    static std::string ConvertTimeToDay(int seconds);
    /// How long ago something was, in its largest unit; less than 0: how long until it will be.
    static std::string ConvertTimeAgo(int seconds, bool withSuffix);
    /// The keys' texts are formats: the first for hours and minutes, the second for minutes alone.
    static std::string ConvertTimeHM_L10N(int seconds, const std::array<std::string_view, 2>& l10n);
    /// "01:15.46"
    static std::string ConvertLapTime(float seconds);
};

}  // namespace pimlo
