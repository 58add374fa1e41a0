/*
 * The curves turn elapsed time into a value between `b` and `b + c`, mostly through the share t /
 * d, so `d` must not be 0. The power curves come from three templates, and each OutIn curve is put
 * together by Halves from its Out and In curves. The sine curves and Punch read SinLookup's table,
 * while the elastic ones use std::sin. The SpringLerp overloads keep no start time: they take one
 * step from the current value and share one function for its size.
 */
#include "world/easing/EasingUtil.h"
#include <cmath>
#include "world/easing/SinLookup.h"

namespace pimlo {

using engine::Quat, engine::Vec3;

namespace {

constexpr float turn = 6.2831855f;  // full circle in radians

// Multiplies recursively down to exponent 0, which gives 1. A negative exponent would never get
// there.
float Power(float x, int exponent) { return exponent ? x * Power(x, exponent - 1) : 1; }

template <int n>
float PowerIn(float t, float b, float c, float d) {
    return b + c * Power(t / d, n);
}
// PowerIn turned around in time and value: with n = 2, half the time already covers 0.75 of the
// change.
template <int n>
float PowerOut(float t, float b, float c, float d) {
    return b + c * (1 - Power(1 - t / d, n));
}
template <int n>
float PowerInOut(float t, float b, float c, float d) {
    // Runs from 0 to 2, so that each half of the motion spans 1. Both branches give b + c / 2 at
    // 1, which keeps the curve unbroken. With n = 2, a quarter of the time covers an eighth of the
    // change.
    float v = t / (d / 2);
    return v < 1 ? b + c / 2 * Power(v, n) : b + c / 2 * (2 - Power(2 - v, n));
}
/// Applies `out` to the first half of the time and change, and `in` to the second half.
float Halves(EasingUtil::Curve& out, EasingUtil::Curve& in, float t, float b, float c, float d) {
    // Doubled time lets each curve run through its full duration in half the time. With d = 1, t =
    // 0.75 becomes 0.5 in the second curve, which starts at b + c / 2.
    return t < d / 2 ? out(2 * t, b, c / 2, d) : in(2 * t - d, b + c / 2, c / 2, d);
}

}  // namespace

float EasingUtil::Linear(float t, float b, float c, float d) { return b + c * t / d; }

float EasingUtil::QuadIn(float t, float b, float c, float d) { return PowerIn<2>(t, b, c, d); }
float EasingUtil::QuadOut(float t, float b, float c, float d) { return PowerOut<2>(t, b, c, d); }
float EasingUtil::QuadInOut(float t, float b, float c, float d) { return PowerInOut<2>(t, b, c, d); }
float EasingUtil::QuadOutIn(float t, float b, float c, float d) { return Halves(QuadOut, QuadIn, t, b, c, d); }
float EasingUtil::CubicIn(float t, float b, float c, float d) { return PowerIn<3>(t, b, c, d); }
float EasingUtil::CubicOut(float t, float b, float c, float d) { return PowerOut<3>(t, b, c, d); }
float EasingUtil::CubicInOut(float t, float b, float c, float d) { return PowerInOut<3>(t, b, c, d); }
float EasingUtil::CubicOutIn(float t, float b, float c, float d) { return Halves(CubicOut, CubicIn, t, b, c, d); }
float EasingUtil::QuartIn(float t, float b, float c, float d) { return PowerIn<4>(t, b, c, d); }
float EasingUtil::QuartOut(float t, float b, float c, float d) { return PowerOut<4>(t, b, c, d); }
float EasingUtil::QuartInOut(float t, float b, float c, float d) { return PowerInOut<4>(t, b, c, d); }
float EasingUtil::QuartOutIn(float t, float b, float c, float d) { return Halves(QuartOut, QuartIn, t, b, c, d); }
float EasingUtil::QuintIn(float t, float b, float c, float d) { return PowerIn<5>(t, b, c, d); }
float EasingUtil::QuintOut(float t, float b, float c, float d) { return PowerOut<5>(t, b, c, d); }
float EasingUtil::QuintInOut(float t, float b, float c, float d) { return PowerInOut<5>(t, b, c, d); }
float EasingUtil::QuintOutIn(float t, float b, float c, float d) { return Halves(QuintOut, QuintIn, t, b, c, d); }

// The cosine falls from 1 to 0 over a quarter circle, so the result goes from `b` to `b + c`.
float EasingUtil::SineIn(float t, float b, float c, float d) { return b + c - c * SinLookup::CosWithRadian(t / d * PI_HALF); }
float EasingUtil::SineOut(float t, float b, float c, float d) { return b + c * SinLookup::SinWithRadian(t / d * PI_HALF); }
// Half a circle takes the cosine from 1 to -1, and the bracket from 0 to -2.
float EasingUtil::SineInOut(float t, float b, float c, float d) { return b - c / 2 * (SinLookup::CosWithRadian(t * 3.1415927f / d) - 1); }
float EasingUtil::SineOutIn(float t, float b, float c, float d) { return Halves(SineOut, SineIn, t, b, c, d); }

// Starts at b + c / 1024 rather than exactly at `b`, as 2 to the power of -10 is not 0.
float EasingUtil::ExpoIn(float t, float b, float c, float d) { return b + c * std::exp2(10 * (t / d - 1)); }
// For the same reason this ends c / 1024 short of `b + c`; callers that need the exact end must
// set it themselves.
float EasingUtil::ExpoOut(float t, float b, float c, float d) { return b + c * (1 - std::exp2(-10 * t / d)); }
float EasingUtil::ExpoInOut(float t, float b, float c, float d) {
    float v = t / (d / 2);
    return b + c / 2 * (v < 1 ? std::exp2(10 * (v - 1)) : 2 - std::exp2(-10 * (v - 1)));
}
float EasingUtil::ExpoOutIn(float t, float b, float c, float d) { return Halves(ExpoOut, ExpoIn, t, b, c, d); }

// Past `d` the root's argument is negative and the result NaN, so `t` must not run over.
float EasingUtil::CircIn(float t, float b, float c, float d) { return b - c * (std::sqrt(1 - Power(t / d, 2)) - 1); }
float EasingUtil::CircOut(float t, float b, float c, float d) { return b + c * std::sqrt(1 - Power(t / d - 1, 2)); }
float EasingUtil::CircInOut(float t, float b, float c, float d) {
    float v = t / (d / 2);
    return v < 1 ? b - c / 2 * (std::sqrt(1 - v * v) - 1) : b + c / 2 * (std::sqrt(1 - Power(v - 2, 2)) + 1);
}
float EasingUtil::CircOutIn(float t, float b, float c, float d) { return Halves(CircOut, CircIn, t, b, c, d); }

float EasingUtil::BackIn(float t, float b, float c, float d) {
    float u = t / d;
    // The factors differ by 1, so the curve ends exactly at `b + c`. Before that it swings below
    // the start: at half the time it is at b - 0.088 * c.
    return b + c * u * u * (2.70158f * u - 1.70158f);
}
float EasingUtil::BackOut(float t, float b, float c, float d) {
    float w = t / d - 1;
    // The mirror image, which overshoots the end instead: half the time gives b + 1.088 * c.
    return b + c * (w * w * (2.70158f * w + 1.70158f) + 1);
}
float EasingUtil::BackInOut(float t, float b, float c, float d) {
    float v = t / (d / 2), w = v - 2;
    return v < 1 ? b + c / 2 * v * v * (3.5949094f * v - 2.5949094f) : b + c / 2 * (w * w * (3.5949094f * w + 2.5949094f) + 2);
}
float EasingUtil::BackOutIn(float t, float b, float c, float d) { return Halves(BackOut, BackIn, t, b, c, d); }

float EasingUtil::BounceOut(float t, float b, float c, float d) {
    // One parabola of the bounce: it applies to shares below `until` and has its lowest point
    // `floor` at the share `middle`.
    struct Hop {
        float until, middle, floor;
    };
    // Neighbouring hops meet at height 1. At share 2 / 2.75 the second gives 0.25 + 0.75 and the
    // third 0.0625 + 0.9375. A changed number must keep these sums.
    static constexpr Hop hops[]{{1 / 2.75f, 0, 0}, {2 / 2.75f, 1.5f / 2.75f, 0.75f}, {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}};
    const float u = t / d;
    for (const Hop& hop : hops) {
        if (u < hop.until) return b + c * (7.5625f * Power(u - hop.middle, 2) + hop.floor);
    }
    // The last hop also ends at 1, with 0.015625 + 0.984375.
    return b + c * (7.5625f * Power(u - 2.625f / 2.75f, 2) + 0.984375f);
}
float EasingUtil::BounceIn(float t, float b, float c, float d) { return b + c - BounceOut(d - t, 0, c, d); }
float EasingUtil::BounceInOut(float t, float b, float c, float d) {
    // `b` is passed as 0 and added afterwards, because halving the result would halve it too.
    return t < d / 2 ? BounceIn(2 * t, 0, c, d) / 2 + b : BounceOut(2 * t - d, 0, c, d) / 2 + c / 2 + b;
}
float EasingUtil::BounceOutIn(float t, float b, float c, float d) { return Halves(BounceOut, BounceIn, t, b, c, d); }

float EasingUtil::ElasticOut(float t, float b, float c, float d) {
    float u = t / d;
    // The sine starts at -1 and cancels `c`, so the curve begins at `b`. At the end a swing of
    // about c / 2048 would be left, hence the exact value for a share of 1.
    return u == 1 ? b + c : b + c + c * std::exp2(-10 * u) * std::sin((u - 0.075f) * turn / 0.3f);
}
float EasingUtil::ElasticIn(float t, float b, float c, float d) {
    float u = t / d, w = u - 1;
    return u == 1 ? b + c : b - c * std::exp2(10 * w) * std::sin((w - 0.075f) * turn / 0.3f);
}
float EasingUtil::ElasticInOut(float t, float b, float c, float d) {
    float v = t / (d / 2), w = v - 1;
    if (v == 2) return b + c;
    // Is -1 at the middle, where both branches below therefore give b + c / 2.
    float swing = std::sin((w - 0.1125f) * turn / 0.45f);
    return v < 1 ? b - c / 2 * std::exp2(10 * w) * swing : b + c + c / 2 * std::exp2(-10 * w) * swing;
}
float EasingUtil::ElasticOutIn(float t, float b, float c, float d) { return Halves(ElasticOut, ElasticIn, t, b, c, d); }

float EasingUtil::Punch(float t, float, float c, float d) {
    float u = t / d;
    // Both ends are exactly 1. The first peak comes at share 0.075, a quarter of a swing, with
    // about 1 + 0.59 * c.
    return u == 0 || u == 1 ? 1 : 1 + c * std::exp2(-10 * u) * SinLookup::SinWithRadian(turn * u / 0.3f);
}

// Runs from `p1` to `p2`; `c1` only pulls the curve. At t = 0.5 the weights are 1/4, 1/2 and 1/4.
Vec3 EasingUtil::Bezier2(Vec3 p1, Vec3 p2, Vec3 c1, float t) { return (1 - t) * (1 - t) * p1 + 2 * t * (1 - t) * c1 + t * t * p2; }
Vec3 EasingUtil::Bezier3(Vec3 p1, Vec3 p2, Vec3 c1, Vec3 c2, float t) {
    // The cubic curve sorted by powers of `t`: 0 leaves `p1`, and at 1 all but `p2` cancels out.
    return (((-p1 + 3.f * (c1 - c2) + p2) * t + 3.f * (p1 + c2) - 6.f * c1) * t + 3.f * (c1 - p1)) * t + p1;
}

float EasingUtil::SpringLerp(float strength, float deltaTime) {
    const float k = engine::Clamp01(strength * 0.001f);
    float share = 0;
    // Each millisecond covers the share `k` of what is left. Strength 10 gives k = 0.01, and 20 ms
    // cover 1 - 0.99^20, about 0.18. Time is rounded to whole milliseconds, so less than half of
    // one moves nothing.
    for (long left = std::lrint(deltaTime * 1000); left > 0; left--) share += (1 - share) * k;
    return share;
}
float EasingUtil::SpringLerp(float from, float to, float strength, float deltaTime) {
    return engine::Lerp(from, to, SpringLerp(strength, deltaTime));
}
Vec3 EasingUtil::SpringLerp(Vec3 from, Vec3 to, float strength, float deltaTime) {
    return engine::Lerp(from, to, SpringLerp(strength, deltaTime));
}
Quat EasingUtil::SpringLerp(Quat from, Quat to, float strength, float deltaTime) {
    return engine::Slerp(from, to, SpringLerp(strength, deltaTime));
}

}  // namespace pimlo
