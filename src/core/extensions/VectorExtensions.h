#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"

namespace pimlo {

// The vector code: the text form of positions and rotations in map texts, recorded runs, play logs and signs.
//
//     ""  or "0"       zero, no rotation
//     "1" "2" "3"      a yaw of 90, 180, 270 degrees
//     "x,y,z"          three numbers, an empty one is 0; for a rotation: Euler angles in degrees
//
// A heading is one of the four directions of the grid: 0 = -z, 1 = -x, 2 = +z, 3 = +x. A yaw of 90 degrees is heading 1.

// ---- parsing. Returns nothing for an invalid code
std::optional<engine::Vec3> ToVector3(std::string_view code);
std::optional<engine::Quat> ToQuaternion(std::string_view code);
/// Reads the form "x,y,z" only. Missing and empty numbers are taken from the fallback.
std::optional<engine::Vec3> ToVector3(std::string_view code, engine::Vec3 fallback);

/// Reads "1,2,3". Returns an empty list if any number is invalid.
std::vector<float> ToFloatArray(std::string_view text);
/// The same for whole numbers. Without a comma every digit is an element: "12" is 1 and 2.
std::vector<int> ToIntArray(std::string_view text);

// ---- formatting
std::string ToStringCode(engine::Vec3 v);
std::string ToStringCode(engine::Vec3 v, int decimals);
/// Rounds to whole numbers and adds x, y and z to them.
std::string ToStringCodeRound(engine::Vec3 v, int x = 0, int y = 0, int z = 0);
/// The shortest code, rounded to thousandths.
std::string ToStringCodeCompact(engine::Vec3 v);
std::string ToStringCodeCompact(engine::Quat rotation);

// ---- headings. Euler angles are rounded down (yaw 135 is heading 1), quaternions to the nearest heading (yaw 135 is 2)
int ToDirIndex(engine::Vec3 angles);
int ToDirIndex(engine::Quat rotation);
/// Heading from one point to another; -1 if no single heading leads there.
int ToDirIndex(engine::Vec3 from, engine::Vec3 to);
int To90Y(engine::Vec3 angles);  // yaw in whole degrees, 0..359
int To90Y(engine::Quat rotation);
engine::Quat To90(engine::Vec3 angles);  // the yaw of the heading only
engine::Quat To90(engine::Quat rotation);

engine::Vec3 ToPositive(engine::Vec3 angles);  // each in [0, 360)
engine::Vec3 ToRound(engine::Vec3 v);
engine::Quat ToRound(engine::Quat rotation);  // to whole degrees
/// Returns `angles` with the yaw of the direction from `lookPosition` to `position`.
engine::Vec3 LookRotationY(engine::Vec3 position, engine::Vec3 angles, engine::Vec3 lookPosition);

/// toKiva7 converts a rotation that looks along +z to one for our models, which face -z; toNormal converts back.
NAMED_ENUM(COORDINATE_SYSTEM, normal = 1, toKiva7 = 11, toNormal);
engine::Quat ToQuaternion(engine::Vec3 angles, COORDINATE_SYSTEM type = COORDINATE_SYSTEM::normal);
engine::Quat ToQuaternion(engine::Quat rotation, COORDINATE_SYSTEM type);

}  // namespace pimlo
