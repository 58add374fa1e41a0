/*
 * Turns texts of a reply into numbers that are checked for range, and keeps one failure for all
 * readers. The static `fault` and `depth` are shared: while `fault` is set, Read() and the Need()
 * that fills a field do nothing in any reader, so records keep their remaining fields. The
 * destructor that brings `depth` to 0 logs the fault and clears it for the next reply.
 */
#include "net/records/ReplyReader.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::JsonValue;

// Items() and Members() return references, so the empty value they fall back on must outlive the
// call.
static const JsonValue nothing;

ReplyReader::ReplyReader(const JsonValue& object) : object(object) {
    if (depth++ == 0) fault.clear();  // static functions may have failed while there was no reader
}

ReplyReader::~ReplyReader() {
    if (--depth > 0 || fault.empty()) return;
    engine::Log::Error("A reply cannot be read from \"{}\" on", fault);
    fault.clear();
}

void ReplyReader::Fail(std::string_view key) {
    if (fault.empty()) fault = key.empty() ? "?" : key;
}

/// Refuses numbers close to the limits of an int, because records add a few seconds to what they read.
static std::optional<int> ParseNumber(std::string_view text) {
    // The highest number accepted is 2147483547; 2147483600 would fit an int and is still refused.
    constexpr int most = std::numeric_limits<int>::max() - 100;
    const std::optional<int> number = engine::ParseInt(text);
    return number && *number <= most && *number >= -most ? number : std::nullopt;
}

// Returns 0 on failure, which looks like a real 0: only HasFailed() tells them apart.
int ReplyReader::Number(std::string_view text) {
    const std::optional<int> number = ParseNumber(text);
    if (!number) Fail(text);
    return number.value_or(0);
}

void ReplyReader::Take(std::string_view key, int& to) const {
    if (const std::optional<int> number = ParseNumber(object[key].Text()))
        to = *number;
    else
        Fail(key);
}

void ReplyReader::Take(std::string_view key, std::int64_t& to) const {
    constexpr std::int64_t most = 1ll << 38;  // about 8700 years
    const std::optional<std::int64_t> moment = engine::ParseLong(object[key].Text());
    if (moment && *moment <= most && *moment >= -most)
        to = *moment;
    else
        Fail(key);
}

void ReplyReader::Take(std::string_view key, float& to) const {
    if (const std::optional<float> number = engine::ParseFloat(object[key].Text()); number && std::isfinite(*number))
        to = *number;
    else
        Fail(key);
}

void ReplyReader::Take(std::string_view key, std::vector<int>& to) const {
    to.clear();
    for (const JsonValue& item : Items(key)) to.push_back(Number(item.Text()));
}

const JsonValue::List& ReplyReader::Items(std::string_view key) const {
    const JsonValue& list = Has(key) ? object[key] : nothing;
    if (!list.IsNull() && !list.IsList()) Fail(key);
    return list.Items();
}

const JsonValue::Object& ReplyReader::Members(std::string_view key) const {
    const JsonValue& members = Has(key) ? object[key] : nothing;
    if (!members.IsNull() && !members.IsObject()) Fail(key);
    return members.Members();
}

std::vector<int> ReplyReader::Numbers(const JsonValue& value, std::size_t least, std::string_view separator) {
    const std::string text = value.Text();
    std::vector<int> numbers;
    for (std::string_view part : engine::Split(text, separator)) numbers.push_back(Number(part));
    if (numbers.size() < least) Fail(text);
    // "3" with `least` 2 fails the reply and returns {3, 0}: the padding lets callers index up to
    // `least` - 1 before they check HasFailed().
    numbers.resize(std::max(least, numbers.size()));
    return numbers;
}

float ClockNow() { return float(engine::world.realTime); }

int RemainingTime(int seconds, float since) {
    // 60 seconds sent at 100 are 29.6 at 130.4, which rounds to 30; from 160 on the result stays
    // 0.
    return seconds == 0 ? 0 : engine::RoundToInt(std::max(0.f, float(seconds) - (ClockNow() - since)));
}

}  // namespace pimlo
