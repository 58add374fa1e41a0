#pragma once
#include <glm/ext/quaternion_common.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

/// The world is left-handed: x to the right, y up, z away from the viewer. Angles are degrees.
/// Models face and drive along -z, and a positive pitch lifts their nose.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;  // its constructor takes w first; use MakeQuat for components in the order x, y, z, w
using Mat4 = glm::mat4;

constexpr float pi = 3.14159265358979f;
constexpr float ToRadians(float degrees) { return degrees * (pi / 180); }
constexpr float ToDegrees(float radians) { return radians * (180 / pi); }

constexpr Vec3 zero3{0, 0, 0}, one3{1, 1, 1}, up3{0, 1, 0}, right3{1, 0, 0}, forward3{0, 0, 1};
constexpr Quat noRotation{1, 0, 0, 0};

inline Quat MakeQuat(float x, float y, float z, float w) { return {w, x, y, z}; }

/// Pitch (x), yaw (y) and roll (z), applied in the order z, x, y.
Quat FromEuler(Vec3 angles);
/// The same angles back, each in [0, 360).
Vec3 ToEuler(Quat rotation);

Quat AroundAxis(float angle, Vec3 axis);
/// Turns +z along `forward`; a zero direction gives no rotation.
Quat LookAlong(Vec3 forward, Vec3 up = up3);
/// The shortest turn that brings `from` to `to`.
Quat FromTo(Vec3 from, Vec3 to);
/// Fractions are clamped to 0..1; both go the shorter way.
Quat Slerp(Quat from, Quat to, float fraction);
Quat Nlerp(Quat from, Quat to, float fraction);
Quat Normalised(Quat q);  // of length zero: no rotation
bool AlmostEqual(Quat a, Quat b);
float AngleBetween(Quat a, Quat b);
float AngleBetween(Vec3 a, Vec3 b);  // 0..180

Vec3 Normalised(Vec3 v);  // of length zero: zero
Vec3 Lerp(Vec3 from, Vec3 to, float fraction);
float Lerp(float from, float to, float fraction);
float Clamp01(float value);
/// Moves towards `to`, by `step` at most.
float MoveTowards(float from, float to, float step);
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);
/// The difference of two angles on the shorter way, -180..180.
float DeltaAngle(float from, float to);

Mat4 MakeMatrix(Vec3 position, Quat rotation, Vec3 scale);
/// The same below a placement.
Mat4 MakeMatrix(const Mat4& outer, const Vec3& position, const Quat& rotation, const Vec3& scale);
/// The way back from a placement; along an axis whose scale is 0, everything comes back to 0.
Mat4 Inverse(const Mat4& placement);
inline Vec3 TransformPoint(const Mat4& m, Vec3 p) { return Vec3(m[0]) * p.x + Vec3(m[1]) * p.y + Vec3(m[2]) * p.z + Vec3(m[3]); }
inline Vec3 TransformDirection(const Mat4& m, Vec3 d) { return Vec3(m[0]) * d.x + Vec3(m[1]) * d.y + Vec3(m[2]) * d.z; }

}  // namespace engine
