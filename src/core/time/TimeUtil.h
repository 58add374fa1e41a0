#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include "engine/text/Date.h"

namespace pimlo {

/// Timestamps as the server uses them (seconds since 1970, UTC), and texts that show times.
struct TimeUtil {
    static constexpr int DT_MINUTE = 60, DT_HOUR = 3600, DT_DAY = 86400;

    static std::int64_t GetTimeStamp();
    static engine::Date ConvertTimeStampToDateTime(std::int64_t timestamp);
    /// For example "+09:00". UTC is "-00:00", as the server expects.
    static std::string GetTimeZoneOffset();

    /// "59:59"; "01:00:00" from one hour on.
    static std::string ConvertTime(int seconds);
    static std::string ConvertTime(float seconds);
    /// The same up to one day, then whole days: "3 days".
    static std::string ConvertTimeDetail(int seconds);
    /// Number of days, rounded up: "2".
    static std::string ConvertTimeToDay(int seconds);
    /// A duration in its largest unit: "3 hours". The suffix means "ago", or "later" for negative values; only Korean has one.
    static std::string ConvertTimeAgo(int seconds, bool withSuffix);
    /// Keys of two format texts: the first for hours and minutes, the second for minutes only.
    static std::string ConvertTimeHM_L10N(int seconds, const std::array<std::string_view, 2>& l10n);
    /// "01:15.46"
    static std::string ConvertLapTime(float seconds);
};

}  // namespace pimlo
