/*
 * Implements rotations, directions and placement matrices on top of glm. Angles come in and go out
 * as degrees and are turned into radians only inside. Most functions normalise their input first
 * and answer a zero vector or quaternion with a neutral result, so that no division by zero
 * spreads NaN through the scene.
 */
#include "engine/math/Math.h"
#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

/// Converts to degrees in [0, 360). Rounding errors just below 0 give 0, not 360.
static float Positive(double radians) {
    double degrees = radians * (180 / 3.14159265358979323846);
    if (std::abs(degrees) < 0.00005) return 0;
    float angle = float(degrees < 0 ? degrees + 360 : degrees);
    return angle >= 360 ? 0 : angle;
}

Vec3 ToEuler(Quat q) {
    double x = q.x, y = q.y, z = q.z, w = q.w;
    double length = x * x + y * y + z * z + w * w;
    if (length == 0) return zero3;
    // Dividing by the squared length here makes the result right for quaternions of other lengths
    // as well, without a square root.
    double two = 2 / length;
    // Rounding can push the sine slightly past 1, for which asin() would return NaN.
    double sine = std::clamp(two * (w * x - y * z), -1.0, 1.0);
    // Gimbal lock: when looking straight up or down, yaw and roll turn about the same axis. All of it is returned as yaw.
    if (std::abs(sine) > 0.9999999) {
        return {Positive(std::asin(sine)), Positive(std::atan2(two * (w * y - x * z), 1 - two * (y * y + z * z))), 0};
    }
    return {Positive(std::asin(sine)), Positive(std::atan2(two * (x * z + w * y), 1 - two * (x * x + y * y))),
            Positive(std::atan2(two * (x * y + w * z), 1 - two * (x * x + z * z)))};
}

Vec3 Normalised(Vec3 v) {
    float length = glm::length(v);
    return length > 1e-12f ? v / length : zero3;
}

Quat AroundAxis(float angle, Vec3 axis) {
    // A quaternion holds the cosine and sine of half the angle: 180 degrees about up gives w = 0
    // and y = 1.
    Vec3 unit = Normalised(axis);
    if (unit == zero3) return noRotation;
    float half = ToRadians(angle) / 2;
    Vec3 v = unit * std::sin(half);
    return {std::cos(half), v.x, v.y, v.z};
}

/// The rotation with these axes, which must be unit vectors at right angles to each other.
static Quat FromAxes(Vec3 x, Vec3 y, Vec3 z) {
    // Each branch yields the quaternion times four times one of its components. The branch is
    // chosen so that this component is not near 0, where rounding errors would dominate;
    // normalising then removes the factor.
    float trace = x.x + y.y + z.z;
    if (trace > 0) return Normalised(Quat(1 + trace, y.z - z.y, z.x - x.z, x.y - y.x));
    if (x.x > y.y && x.x > z.z) return Normalised(Quat(y.z - z.y, 1 + x.x - y.y - z.z, x.y + y.x, z.x + x.z));
    if (y.y > z.z) return Normalised(Quat(z.x - x.z, x.y + y.x, 1 - x.x + y.y - z.z, y.z + z.y));
    return Normalised(Quat(x.y - y.x, z.x + x.z, y.z + z.y, 1 - x.x - y.y + z.z));
}

Quat LookAlong(Vec3 forward, Vec3 up) {
    Vec3 z = Normalised(forward);
    if (z == zero3) return noRotation;
    // The order of the factors matters in this left-handed world: up × forward gives right.
    Vec3 x = Normalised(glm::cross(up, z));
    if (x == zero3) return FromTo(forward3, z);  // straight up or down
    return FromAxes(x, glm::cross(z, x), z);
}

Quat FromTo(Vec3 from, Vec3 to) {
    Vec3 a = Normalised(from), b = Normalised(to);
    if (a == zero3 || b == zero3) return noRotation;
    float cosine = glm::dot(a, b);
    // For opposite directions the cross product and 1 + cosine both vanish, so the formula below
    // has no axis. Any axis at right angles to `a` will do; the helper vector is switched when `a`
    // is nearly vertical.
    if (cosine < -0.999999f) return AroundAxis(180, glm::cross(a, std::abs(a.y) < 0.9f ? up3 : right3));
    Vec3 axis = glm::cross(a, b);
    // This has the direction of the half-angle quaternion, without trigonometry. For a right angle
    // the cosine is 0, and normalising (1, axis) gives w = 0.7071, the cosine of 45 degrees.
    return Normalised(Quat(1 + cosine, axis.x, axis.y, axis.z));
}

static float Dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

static Quat Mix(Quat a, float partA, Quat b, float partB) {
    return Normalised(Quat(a.w * partA + b.w * partB, a.x * partA + b.x * partB, a.y * partA + b.y * partB, a.z * partA + b.z * partB));
}

Quat Nlerp(Quat from, Quat to, float fraction) {
    float f = Clamp01(fraction);
    // q and -q are the same rotation. If the dot product is negative, flipping one of them selects
    // the shorter way.
    return Mix(Normalised(from), 1 - f, Normalised(to), Dot(from, to) < 0 ? -f : f);
}

Quat Slerp(Quat from, Quat to, float fraction) {
    Quat a = Normalised(from), b = Normalised(to);
    float f = Clamp01(fraction), cosine = Dot(a, b), side = cosine < 0 ? -1.f : 1.f;
    // For nearly equal rotations the sine below approaches 0, and dividing by it would be
    // inaccurate or give NaN.
    if (std::abs(cosine) > 0.9995f) return Nlerp(a, b, f);
    float angle = std::acos(std::abs(cosine)), sine = std::sin(angle);
    return Mix(a, std::sin((1 - f) * angle) / sine, b, side * std::sin(f * angle) / sine);
}

bool AlmostEqual(Quat a, Quat b) { return std::abs(Dot(Normalised(a), Normalised(b))) > 0.999999f; }

float AngleBetween(Vec3 a, Vec3 b) {
    Vec3 u = Normalised(a), v = Normalised(b);
    // atan2() stays accurate near 0 and 180 degrees, where acos() of the dot product loses
    // precision.
    return u == zero3 || v == zero3 ? 0 : ToDegrees(std::atan2(glm::length(glm::cross(u, v)), glm::dot(u, v)));
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
    float distance = glm::distance(from, to);
    // Returning `to` itself ends the movement exactly on target and avoids dividing by a distance
    // of 0.
    return distance <= step ? to : from + (to - from) * (step / distance);
}

// From 350 to 10 the plain difference is -340; the remainder turns it into 20.
float DeltaAngle(float from, float to) { return std::remainder(to - from, 360.f); }

Mat4 MakeMatrix(Vec3 position, Quat q, Vec3 scale) { return MakeMatrix(Mat4(1), position, q, scale); }

using Four = float __attribute__((vector_size(16)));  // SIMD by hand, because the compiler does not vectorise these products by itself

static Four Load(const Vec4& column) {
    Four four;
    std::memcpy(&four, &column, sizeof four);
    return four;
}

/// Called for everything that moves, so it avoids storing the inner matrix.
Mat4 MakeMatrix(const Mat4& outer, const Vec3& position, const Quat& q, const Vec3& scale) {
    const Four x = Load(outer[0]), y = Load(outer[1]), z = Load(outer[2]);
    const float xx = q.x * q.x, yy = q.y * q.y, zz = q.z * q.z, xy = q.x * q.y, xz = q.x * q.z, yz = q.y * q.z;
    const float wx = q.w * q.x, wy = q.w * q.y, wz = q.w * q.z;
    const Four columns[] = {
        x * ((1 - 2 * (yy + zz)) * scale.x) + y * (2 * (xy + wz) * scale.x) + z * (2 * (xz - wy) * scale.x),
        x * (2 * (xy - wz) * scale.y) + y * ((1 - 2 * (xx + zz)) * scale.y) + z * (2 * (yz + wx) * scale.y),
        x * (2 * (xz + wy) * scale.z) + y * (2 * (yz - wx) * scale.z) + z * ((1 - 2 * (xx + yy)) * scale.z),
        x * position.x + y * position.y + z * position.z + Load(outer[3]),
    };
    Mat4 product;
    for (int i = 0; i < 4; ++i) std::memcpy(&product[i], &columns[i], sizeof columns[i]);
    return product;
}

Mat4 Inverse(const Mat4& m) {
    Vec3 x = m[0], y = m[1], z = m[2], at = m[3];
    // Divided by the volume, these cross products are the rows of the inverse 3x3 part.
    Vec3 yz = glm::cross(y, z), zx = glm::cross(z, x), xy = glm::cross(x, y);
    float volume = glm::dot(x, yz);
    if (volume != 0) {
        yz /= volume;
        zx /= volume;
        xy /= volume;
    } else {  // a scale of 0, as on a panel that grows from nothing
        // Dividing by the squared length undoes the scale: an axis (2, 0, 0) becomes (0.5, 0, 0).
        // This relies on the other axes being at right angles.
        auto back = [](Vec3 axis) { return axis == zero3 ? zero3 : axis / glm::dot(axis, axis); };
        yz = back(x);
        zx = back(y);
        xy = back(z);
    }
    return {Vec4(yz.x, zx.x, xy.x, 0), Vec4(yz.y, zx.y, xy.y, 0), Vec4(yz.z, zx.z, xy.z, 0),
            Vec4(-glm::dot(yz, at), -glm::dot(zx, at), -glm::dot(xy, at), 1)};
}

}  // namespace engine
