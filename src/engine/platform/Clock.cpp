#include "engine/platform/Clock.h"
#include <chrono>
#include <cmath>
#include <ctime>
#include "engine/scene/World.h"

namespace engine {

namespace {

bool isScripted = false;
double scriptedUtc = 0, scriptedSince = 0;  // the time that was set, and world.realTime at that moment
int scriptedOffset = 0;

constexpr std::int64_t SECONDS_TO_1970 = 62135596800;  // from the year 1

double UtcSeconds() {
    if (isScripted) return scriptedUtc + (world.realTime - scriptedSince);  // no running sum, so that the result is always exactly the same
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

std::int64_t Clock::Utc() { return std::llrint(UtcSeconds()); }

int Clock::OffsetMinutes() {
    if (isScripted) return scriptedOffset;
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return int(std::lround(double(local.tm_gmtoff) / 60));
}

std::int64_t Clock::LocalTicks() {
    const double sinceEpoch = UtcSeconds();
    const auto whole = std::int64_t(sinceEpoch);
    const auto rest = std::int64_t((sinceEpoch - double(whole)) * 1e7);
    return (whole + SECONDS_TO_1970 + OffsetMinutes() * 60) * 10'000'000 + rest;
}

void Clock::Script(std::int64_t utc, int offsetMinutes) {
    isScripted = true;
    scriptedUtc = double(utc);
    scriptedSince = world.realTime;
    scriptedOffset = offsetMinutes;
}

}  // namespace engine
