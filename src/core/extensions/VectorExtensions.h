#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"

namespace pimlo {

// The vector code: how map texts, recorded runs, play logs and signs write positions and rotations.
//
//     ""  or "0"       zero, no rotation
//     "1" "2" "3"      a yaw of 90, 180, 270
//     "x,y,z"          three numbers, an empty one is 0; as a rotation: its Euler angles
//
// Headings count the four directions of the grid: 0 towards -z, 1 towards -x, 2 towards +z, 3 towards +x; a yaw of 90 is 1.

// ---- readers: none for a faulty code
std::optional<engine::Vec3> ToVector3(std::string_view code);
std::optional<engine::Quat> ToQuaternion(std::string_view code);
/// Knows no "1" for a yaw: what is missing or empty comes from the fallback.
std::optional<engine::Vec3> ToVector3(std::string_view code, engine::Vec3 fallback);

/// "1,2,3". A list with a faulty number reads as empty.
std::vector<float> ToFloatArray(std::string_view text);
/// Without a comma every digit is an element: "12" is 1 and 2.
std::vector<int> ToIntArray(std::string_view text);

// ---- writers
std::string ToStringCode(engine::Vec3 v);
std::string ToStringCode(engine::Vec3 v, int decimals);
/// In whole numbers, with something added to them.
std::string ToStringCodeRound(engine::Vec3 v, int x = 0, int y = 0, int z = 0);
/// As short as it gets, to a thousandth.
std::string ToStringCodeCompact(engine::Vec3 v);
std::string ToStringCodeCompact(engine::Quat rotation);

// ---- headings. Angles are cut down to one (yaw 135 is 1), rotations go to the nearest (yaw 135 is 2)
int ToDirIndex(engine::Vec3 angles);
int ToDirIndex(engine::Quat rotation);
/// The heading that leads from one point to another; -1 if it takes two.
int ToDirIndex(engine::Vec3 from, engine::Vec3 to);
int To90Y(engine::Vec3 angles);  // whole degrees of yaw
int To90Y(engine::Quat rotation);
engine::Quat To90(engine::Vec3 angles);  // of its heading
engine::Quat To90(engine::Quat rotation);

engine::Vec3 ToPositive(engine::Vec3 angles);  // each in [0, 360)
engine::Vec3 ToRound(engine::Vec3 v);
engine::Quat ToRound(engine::Quat rotation);  // its angles
/// The angles with the yaw that looks from the point to the position.
engine::Vec3 LookRotationY(engine::Vec3 position, engine::Vec3 angles, engine::Vec3 lookPosition);

/// Rotations come from, or go to, tools that count yaw from the other side.
NAMED_ENUM(COORDINATE_SYSTEM, normal = 1, toKiva7 = 11, toNormal);
engine::Quat ToQuaternion(engine::Vec3 angles, COORDINATE_SYSTEM type = COORDINATE_SYSTEM::normal);
engine::Quat ToQuaternion(engine::Quat rotation, COORDINATE_SYSTEM type);

}  // namespace pimlo
