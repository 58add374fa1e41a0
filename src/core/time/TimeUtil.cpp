/*
 * Reads the clock and turns second counts into display texts. The functions keep no state; they
 * split a count with integer division and remainders, and take unit names from the text table
 * where the format needs them.
 */
#include "core/time/TimeUtil.h"
#include <cmath>
#include <cstdlib>
#include "engine/platform/Clock.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/ui/TextTable.h"

namespace pimlo {

using engine::Format;
using engine::TextTable;

static constexpr const char *daysKey = "@UI_0002", *hoursKey = "@UI_0003", *minutesKey = "@UI_0004", *secondsKey = "@UI_0005";

std::int64_t TimeUtil::GetTimeStamp() { return engine::Clock::Utc(); }

engine::Date TimeUtil::ConvertTimeStampToDateTime(std::int64_t timestamp) { return engine::Date::FromSeconds(timestamp); }

std::string TimeUtil::GetTimeZoneOffset() {
    int offset = engine::Clock::OffsetMinutes(), minutes = std::abs(offset);
    // The sign is written separately, so the parts come from the absolute value: -210 minutes give
    // 3 and 30, thus "-03:30".
    return Format("{0}{1:00}:{2:00}", offset > 0 ? "+" : "-", minutes / 60, minutes % 60);
}

std::string TimeUtil::ConvertTime(int seconds) {
    // 3725 seconds are 1 hour and 62 % 60 = 2 minutes, with 5 seconds left: "01:02:05".
    int hours = seconds / DT_HOUR, minutes = seconds / DT_MINUTE % 60;
    return hours > 0 ? Format("{0:00}:{1:00}:{2:00}", hours, minutes, seconds % 60) : Format("{0:00}:{1:00}", minutes, seconds % 60);
}

// Rounds down, so 59.9 still shows "00:59".
std::string TimeUtil::ConvertTime(float seconds) { return ConvertTime(engine::FloorToInt(seconds)); }

std::string TimeUtil::ConvertTimeDetail(int seconds) {
    if (seconds < 0) return "00:00";
    // Exactly one day still shows as "24:00:00"; one second more switches to whole days.
    return seconds <= DT_DAY ? ConvertTime(seconds) : std::to_string(seconds / DT_DAY) + TextTable::Get(daysKey);
}

std::string TimeUtil::ConvertTimeToDay(int seconds) { return std::to_string(engine::CeilToInt(float(seconds) / 60 / 60 / 24)); }

std::string TimeUtil::ConvertTimeAgo(int seconds, bool withSuffix) {
    struct Unit {
        int length;
        const char* key;
    };
    static constexpr Unit units[] = {{DT_DAY, daysKey}, {DT_HOUR, hoursKey}, {DT_MINUTE, minutesKey}, {1, secondsKey}};

    // Widened before abs(), since the lowest int has no positive counterpart in int.
    std::int64_t length = std::abs(std::int64_t(seconds));
    // A unit is taken only when the length exceeds it: 3600 seconds show as 60 minutes, 3601 as 1
    // hour. The entry of length 1 stops the search, also for 0.
    const Unit* unit = units;
    while (unit->length > 1 && length <= unit->length) ++unit;
    const char* suffix = seconds < 0 ? "후" : "전";  // "later" and "ago"; only Korean uses a suffix
    return std::to_string(length / unit->length) + TextTable::Get(unit->key) + (withSuffix && TextTable::Language() == "ko" ? suffix : "");
}

std::string TimeUtil::ConvertTimeHM_L10N(int seconds, const std::array<std::string_view, 2>& l10n) {
    // 5400 seconds give 1 hour and 90 - 60 = 30 minutes.
    int hours = seconds / DT_HOUR, minutes = seconds / DT_MINUTE - hours * 60;
    return hours > 0 ? Format(TextTable::Get(l10n[0]), hours, minutes) : Format(TextTable::Get(l10n[1]), minutes);
}

std::string TimeUtil::ConvertLapTime(float seconds) {
    // Round before splitting: 59.999 seconds must not show as 60.
    std::int64_t hundredths = std::llround(double(seconds) * 100);
    return Format("{0:00}:{1:00}.{2:00}", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

}  // namespace pimlo
