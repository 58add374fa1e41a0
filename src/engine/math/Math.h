#pragma once
#include <algorithm>
#include <cmath>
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
Quat FromEuler(const Vec3& angles);
/// The inverse of FromEuler(); each angle is in [0, 360).
Vec3 ToEuler(Quat rotation);

Quat AroundAxis(float angle, Vec3 axis);
/// Turns +z along `forward`; a zero direction gives no rotation.
Quat LookAlong(Vec3 forward, Vec3 up = up3);
/// The shortest turn that brings `from` to `to`.
Quat FromTo(Vec3 from, Vec3 to);
/// Both clamp `fraction` to 0..1 and rotate the shorter way.
Quat Slerp(Quat from, Quat to, float fraction);
Quat Nlerp(Quat from, Quat to, float fraction);
Quat Normalised(const Quat& q);  // no rotation if q has length zero
bool AlmostEqual(Quat a, Quat b);
float AngleBetween(Vec3 a, Vec3 b);  // 0..180

Vec3 Normalised(Vec3 v);  // zero if v has length zero
inline float Clamp01(float value) { return std::clamp(value, 0.f, 1.f); }
inline float Lerp(float from, float to, float fraction) { return from + (to - from) * Clamp01(fraction); }
inline Vec3 Lerp(const Vec3& from, const Vec3& to, float fraction) { return from + (to - from) * Clamp01(fraction); }
/// Moves towards `to`, by `step` at most.
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);
/// The difference of two angles on the shorter way, -180..180.
float DeltaAngle(float from, float to);

Mat4 MakeMatrix(Vec3 position, Quat rotation, Vec3 scale);
/// The product of `outer` and such a matrix, computed in one step.
Mat4 MakeMatrix(const Mat4& outer, const Vec3& position, const Quat& rotation, const Vec3& scale);
/// Inverse of a placement matrix. Also works for scales of 0: that axis then maps everything to 0.
Mat4 Inverse(const Mat4& placement);
inline Vec3 TransformPoint(const Mat4& m, Vec3 p) { return Vec3(m[0]) * p.x + Vec3(m[1]) * p.y + Vec3(m[2]) * p.z + Vec3(m[3]); }
inline Vec3 TransformDirection(const Mat4& m, Vec3 d) { return Vec3(m[0]) * d.x + Vec3(m[1]) * d.y + Vec3(m[2]) * d.z; }

// ---- inline, because animation calls these for hundreds of objects a frame

/// Sine and cosine of angle / 2, where `angle` is in degrees. Uses the first terms of their series around the nearest multiple of 90
/// degrees: exact if angle / 2 is such a multiple, otherwise correct to nine digits.
struct HalfAngle {
    double sine = 0, cosine = 1;
    explicit HalfAngle(float angle) {
        if (angle == 0) return;  // most rotations are about one axis only
        if (!(std::abs(angle) < 1e6f)) angle = std::remainder(angle, 720.f);
        const int quarter = int(angle * (1 / 180.f) + (angle < 0 ? -0.5f : 0.5f));
        const double x = (angle - 180.0 * quarter) * (3.14159265358979323846 / 360), xx = x * x;
        const double s = x * (1 + xx * (-1. / 6 + xx * (1. / 120 + xx * (-1. / 5040 + xx * (1. / 362880)))));
        const double c = 1 + xx * (-1. / 2 + xx * (1. / 24 + xx * (-1. / 720 + xx * (1. / 40320 - xx * (1. / 3628800)))));
        sine = quarter & 1 ? c : s, cosine = quarter & 1 ? -s : c;
        if (quarter & 2) sine = -sine, cosine = -cosine;
    }
};

/// The product y * x * z. In double precision: some code reads, changes and writes angles in every frame, which adds up errors.
inline Quat FromEuler(const Vec3& angles) {
    const HalfAngle x(angles.x), y(angles.y), z(angles.z);
    return MakeQuat(
        float(y.cosine * x.sine * z.cosine + y.sine * x.cosine * z.sine), float(y.sine * x.cosine * z.cosine - y.cosine * x.sine * z.sine),
        float(y.cosine * x.cosine * z.sine - y.sine * x.sine * z.cosine), float(y.cosine * x.cosine * z.cosine + y.sine * x.sine * z.sine));
}

/// Quaternions that already have unit length are returned as they are, which saves a slow square root.
inline Quat Normalised(const Quat& q) {
    const float squared = q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w;
    if (std::abs(squared - 1) < 5e-7f) return q;
    if (squared == 0) return noRotation;
    const float part = 1 / std::sqrt(squared);
    return {q.w * part, q.x * part, q.y * part, q.z * part};
}

}  // namespace engine
