/*
 * Reads and writes the vector code and turns angles or pairs of points into headings. Parsing of
 * "x,y,z" happens in the ToVector3 overload with a fallback; the other overload handles the short
 * words first, and ToQuaternion converts its angles. Text output is put together by the local
 * Join. Headings taken from a rotation start from a whole yaw in 0..359, which WholeYaw supplies.
 */
#include "core/extensions/VectorExtensions.h"
#include <algorithm>
#include <array>
#include <cmath>
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::FromEuler;
using engine::Quat;
using engine::RoundToInt;
using engine::ToEuler;
using engine::ToText;
using engine::Vec3;

namespace {

/// Parses all parts. Returns an empty list if one of them is invalid.
template <class T, class Parse>
std::vector<T> ReadAll(const std::vector<std::string_view>& parts, Parse parse) {
    std::vector<T> numbers;
    for (std::string_view part : parts) {
        std::optional<T> number = parse(part);
        // One bad part discards the numbers already read, so a caller never gets a list with a gap
        // closed up.
        if (!number) return {};
        numbers.push_back(*number);
    }
    return numbers;
}

std::string Join(const std::string& x, const std::string& y, const std::string& z) { return x + "," + y + "," + z; }

// Adding two turns first keeps the remainder from being negative for yaws down to -720: -90
// becomes 630 % 360 = 270.
int WholeYaw(float yaw) { return (RoundToInt(yaw) + 720) % 360; }
Quat Yaw(float degrees) { return FromEuler({0, degrees, 0}); }

}  // namespace

std::optional<Vec3> ToVector3(std::string_view code) {
    if (code.empty() || code == "0") return Vec3(0);
    if (code == "1" || code == "2" || code == "3") return Vec3(0, 90 * (code[0] - '0'), 0);
    // Demands two commas, so "5" and "1,2" are invalid here, although the overload with a fallback
    // would fill in their missing numbers.
    return std::ranges::count(code, ',') < 2 ? std::nullopt : ToVector3(code, Vec3(0));
}

std::optional<Quat> ToQuaternion(std::string_view code) {
    std::optional<Vec3> angles = ToVector3(code);
    return angles ? std::optional(FromEuler(*angles)) : std::nullopt;
}

std::optional<Vec3> ToVector3(std::string_view code, Vec3 fallback) {
    Vec3 v = fallback;
    for (int i = 0; i < 3; ++i) {
        std::string_view part = code.substr(0, code.find(','));
        // An empty part leaves the fallback's number in place: "1,,3" with fallback (7, 8, 9)
        // gives (1, 8, 3).
        if (!part.empty()) {
            std::optional<float> number = engine::ParseFloat(part);
            if (!number) return std::nullopt;
            v[i] = *number;
        }
        // Drops the part and its comma. The last part has no comma, and removing more than the
        // view holds is undefined, hence the min. Anything after a third comma is ignored.
        code.remove_prefix(std::min(part.size() + 1, code.size()));
    }
    return v;
}

std::vector<float> ToFloatArray(std::string_view text) { return ReadAll<float>(engine::Split(text, ","), engine::ParseFloat); }

std::vector<int> ToIntArray(std::string_view text) {
    if (text.find(',') != std::string_view::npos) return ReadAll<int>(engine::Split(text, ","), engine::ParseInt);
    std::vector<std::string_view> digits;
    // Each character is parsed separately, so "90" without a comma is 9 and 0, not ninety.
    for (std::size_t i = 0; i < text.size(); ++i) digits.push_back(text.substr(i, 1));
    return ReadAll<int>(digits, engine::ParseInt);
}

std::string ToStringCode(Vec3 v) { return Join(ToText(v.x), ToText(v.y), ToText(v.z)); }

std::string ToStringCode(Vec3 v, int decimals) {
    std::string pattern = "F" + std::to_string(decimals);
    // Rounds by way of text, with pattern "F2" for two decimals. If that text cannot be parsed,
    // the unrounded number stays.
    for (int i = 0; i < 3; ++i) v[i] = engine::ParseFloat(engine::FormatArgument(v[i]).Write(pattern)).value_or(v[i]);
    return ToStringCode(v);
}

std::string ToStringCodeRound(Vec3 v, int x, int y, int z) {
    return Join(ToText(RoundToInt(v.x) + x), ToText(RoundToInt(v.y) + y), ToText(RoundToInt(v.z) + z));
}

std::string ToStringCodeCompact(Vec3 v) {
    auto compact = [](float number) {
        float rounded = float(RoundToInt(number * 1000)) * 0.001f;  // 90 becomes 90.00001, which readers of the format expect
        // Numbers that round to zero are left empty, which the parser reads as 0: (0, 0.0004, 2)
        // becomes ",,2".
        return rounded == 0 ? std::string() : ToText(rounded);
    };
    std::string code = Join(compact(v.x), compact(v.y), compact(v.z));
    return code == ",," ? "" : code;
}

std::string ToStringCodeCompact(Quat rotation) {
    // 90 is listed in two spellings because the multiplication in compact can land just above it.
    // The words stand for pure yaws, so x and z must be empty to match.
    static constexpr std::array<std::array<const char*, 2>, 4> words{{{",90,", "1"}, {",90.00001,", "1"}, {",180,", "2"}, {",270,", "3"}}};
    // Angles are made positive first, so a yaw of -90 is compared as 270 and becomes "3".
    std::string code = ToStringCodeCompact(ToPositive(ToEuler(rotation)));
    for (auto [angles, word] : words) {
        if (code == angles) return word;
    }
    return code;
}

int ToDirIndex(Vec3 angles) { return WholeYaw(angles.y) / 90 % 4; }
// The % 4 is needed after rounding: yaw 350 gives 3.9, rounded to 4, which wraps to heading 0.
int ToDirIndex(Quat rotation) { return RoundToInt(WholeYaw(ToEuler(rotation).y) / 90.f) % 4; }

int ToDirIndex(Vec3 from, Vec3 to) {
    // Coordinates are compared exactly, so a tiny offset on the shared axis leads to -1. Two equal
    // points give 2.
    if (from.x == to.x) return from.z > to.z ? 0 : 2;
    if (from.z == to.z) return from.x > to.x ? 1 : 3;
    return -1;
}

int To90Y(Vec3 angles) { return WholeYaw(angles.y); }
int To90Y(Quat rotation) { return WholeYaw(ToEuler(rotation).y); }
Quat To90(Vec3 angles) { return Yaw(float(ToDirIndex(angles) * 90)); }
Quat To90(Quat rotation) { return Yaw(float(ToDirIndex(rotation) * 90)); }

Vec3 ToPositive(Vec3 angles) {
    // The same shift by 720 as in WholeYaw, but fractions are kept; it also holds only for angles
    // from -720 up.
    return {std::fmod(angles.x + 720, 360.f), std::fmod(angles.y + 720, 360.f), std::fmod(angles.z + 720, 360.f)};
}
Vec3 ToRound(Vec3 v) { return {RoundToInt(v.x), RoundToInt(v.y), RoundToInt(v.z)}; }
Quat ToRound(Quat rotation) { return FromEuler(ToRound(ToEuler(rotation))); }

Vec3 LookRotationY(Vec3 position, Vec3 angles, Vec3 lookPosition) {
    // Only the yaw is taken from the look rotation, so a difference in height does not tilt the
    // result.
    return {angles.x, ToEuler(engine::LookAlong(position - lookPosition)).y, angles.z};
}

Quat ToQuaternion(Vec3 angles, COORDINATE_SYSTEM type) {
    switch (type) {
        case COORDINATE_SYSTEM::toKiva7:
            // Flips the pitch and makes a half turn: (10, 30, 0) becomes (-10, 210, 0), which
            // toNormal turns back into (10, 30, 0).
            return FromEuler({-angles.x, angles.y + 180, angles.z});
        case COORDINATE_SYSTEM::toNormal:
            return FromEuler({-angles.x, angles.y - 180, angles.z});
        default:
            return FromEuler(angles);
    }
}

Quat ToQuaternion(Quat rotation, COORDINATE_SYSTEM type) {
    // Other types return the quaternion as it is, without a detour through Euler angles.
    bool isOther = type == COORDINATE_SYSTEM::toKiva7 || type == COORDINATE_SYSTEM::toNormal;
    return isOther ? ToQuaternion(ToEuler(rotation), type) : rotation;
}

}  // namespace pimlo
