#include "net/records/ReplyReader.h"
#include <algorithm>
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

ReplyReader::ReplyReader(const engine::JsonValue& object) : object(object) { depth++; }

ReplyReader::~ReplyReader() {
    if (--depth > 0 || fault.empty()) return;
    engine::Log::Error("A reply cannot be read from \"{}\" on", fault);
    fault.clear();
}

void ReplyReader::Fail(std::string_view key) {
    if (fault.empty()) fault = key.empty() ? "?" : key;
}

int ReplyReader::Number(std::string_view text) {
    std::optional<int> number = engine::ParseInt(text);
    if (!number) Fail(text);
    return number.value_or(0);
}

void ReplyReader::Read(std::string_view key, int& to) const {
    if (!Has(key)) return;
    if (std::optional<int> number = engine::ParseInt(object[key].Text()))
        to = *number;
    else
        Fail(key);
}

void ReplyReader::Read(std::string_view key, float& to) const {
    if (!Has(key)) return;
    if (std::optional<float> number = engine::ParseFloat(object[key].Text()))
        to = *number;
    else
        Fail(key);
}

void ReplyReader::Read(std::string_view key, bool& to) const {
    if (Has(key)) to = object[key].Text() == "1";
}

void ReplyReader::Read(std::string_view key, std::string& to) const {
    if (Has(key)) to = object[key].Text();
}

void ReplyReader::Read(std::string_view key, std::vector<int>& to) const {
    if (!Has(key)) return;
    to.clear();
    for (const engine::JsonValue& item : object[key].Items()) to.push_back(Number(item.Text()));
}

std::vector<int> ReplyReader::Numbers(const engine::JsonValue& value, std::size_t least, std::string_view separator) {
    const std::string text = value.Text();
    std::vector<int> numbers;
    for (std::string_view part : engine::Split(text, separator)) numbers.push_back(Number(part));
    if (numbers.size() < least) Fail(text);
    numbers.resize(std::max(least, numbers.size()));
    return numbers;
}

float ClockNow() { return float(engine::world.realTime); }

int RemainingTime(int seconds, float since) {
    return seconds == 0 ? 0 : engine::RoundToInt(std::max(0.f, float(seconds) - (ClockNow() - since)));
}

}  // namespace pimlo
