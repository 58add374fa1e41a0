/*
 * Splits a record at '|' and converts its fields on request. Access by field number goes through
 * Text(), which reports a missing field, and the conversions report unreadable text in the same
 * way, through Fail(). Since the caller gets a default in both cases, it can read the whole record
 * and check Fault() once at the end.
 */
#include "world/maps/RecordReader.h"
#include <fmt/format.h>
#include <cmath>
#include "core/constants/Constants.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/base/NamedEnum.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

// The member fields is declared before head and therefore filled first, as head splits its first
// element. In "a:7:3|..." the uid is 7 and the parent 3.
RecordReader::RecordReader(std::string_view record) : fields(engine::Split(record, "|")), head(engine::Split(fields[0], ":")) {}

void RecordReader::Fail(std::string what) {
    // A later fault may just follow from the first, as when Angles() tries to convert the empty
    // text of a missing field.
    if (fault.empty()) fault = std::move(what);
}

std::string_view RecordReader::Text(std::size_t field) {
    if (field < fields.size()) return fields[field];
    Fail(fmt::format("field {} is missing", field));
    return "";
}

std::string_view RecordReader::Name(std::size_t field) { return BuilderUtil::DecodePrefabName(Text(field)); }

engine::Vec3 RecordReader::Position(std::size_t field) {
    constexpr float edge = 100000;  // blocks; farther out, float positions are too coarse
    engine::Vec3 position = Angles(field);
    if (std::abs(position.x) <= edge && std::abs(position.y) <= edge && std::abs(position.z) <= edge) return position;
    Fail(fmt::format("'{}' lies outside the world", Text(field)));
    return engine::Vec3(0);
}

engine::Vec3 RecordReader::Angles(std::size_t field) {
    std::optional<engine::Vec3> vector = ToVector3(Text(field));
    // One sum tests all three components, because an infinity or NaN in one of them makes the sum
    // infinite or NaN too.
    if (vector && std::isfinite(vector->x + vector->y + vector->z)) return *vector;
    Fail(fmt::format("field {}: '{}' is no vector", field, Text(field)));
    return engine::Vec3(0);
}

std::vector<std::string_view> RecordReader::List(std::size_t field) { return engine::Split(Text(field), ","); }

int RecordReader::Int(std::string_view text) {
    std::optional<int> number = engine::ParseInt(text);
    if (!number) Fail(fmt::format("'{}' is no number", text));
    return number.value_or(0);
}

float RecordReader::Float(std::string_view text) {
    std::optional<float> number = engine::ParseFloat(text);
    if (number && std::isfinite(*number)) return *number;
    Fail(fmt::format("'{}' is no number", text));
    return 0;
}

int RecordReader::MemberOf(std::string_view names, std::string_view text) {
    const std::optional<int> member = engine::EnumValue(names, text);
    // Names are tried first. Other text has to be a number, or Int() records the fault and returns
    // 0.
    return member ? *member : Int(text);
}

std::string_view RecordReader::Faces(std::size_t field) {
    auto found = Constants::BLOCK_KEY_TO_FACE.find(Text(field));
    if (found != Constants::BLOCK_KEY_TO_FACE.end()) return found->second;
    Fail(fmt::format("field {}: '{}' names no faces", field, Text(field)));
    return "11111";
}

}  // namespace pimlo
