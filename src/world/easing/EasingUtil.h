#pragma once
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"

namespace pimlo {

/// Easing functions for motions that are computed by hand each frame.
/// Parameters: t elapsed time, b start value, c total change, d duration. `t` is not clamped to 0..d.
struct EasingUtil {
    static constexpr float PI_HALF = 1.5707964f;

    using Curve = float(float t, float b, float c, float d);
    // clang-format off
    static Curve Linear,
        SineIn,    SineOut,    SineInOut,    SineOutIn,
        QuadIn,    QuadOut,    QuadInOut,    QuadOutIn,
        CubicIn,   CubicOut,   CubicInOut,   CubicOutIn,
        QuartIn,   QuartOut,   QuartInOut,   QuartOutIn,
        QuintIn,   QuintOut,   QuintInOut,   QuintOutIn,
        ExpoIn,    ExpoOut,    ExpoInOut,    ExpoOutIn,
        CircIn,    CircOut,    CircInOut,    CircOutIn,
        BackIn,    BackOut,    BackInOut,    BackOutIn,
        BounceIn,  BounceOut,  BounceInOut,  BounceOutIn,
        ElasticIn, ElasticOut, ElasticInOut, ElasticOutIn,
        Punch;  // decaying oscillation around 1 with amplitude c; ignores b
    // clang-format on

    static engine::Vec3 Bezier2(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, float t);
    static engine::Vec3 Bezier3(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, engine::Vec3 c2, float t);

    /// Fraction (0..1) of the remaining distance to cover within deltaTime seconds; independent of the frame rate.
    static float SpringLerp(float strength, float deltaTime);
    static float SpringLerp(float from, float to, float strength, float deltaTime);
    static engine::Vec3 SpringLerp(engine::Vec3 from, engine::Vec3 to, float strength, float deltaTime);
    static engine::Quat SpringLerp(engine::Quat from, engine::Quat to, float strength, float deltaTime);
};

/// Interpolates one value. The caller keeps the time and passes the seconds since the start to Update().
struct TweenVar {
    float startVal = 0, endVal = 0, duration = 1;
    engine::Ease easeType = engine::Ease::linear;

    float Update(float elapsed) const { return startVal + (endVal - startVal) * engine::Eased(easeType, elapsed, duration, 1, 0); }
};

/// Converts between the game's easing codes and engine::Ease, which use the same numbers. Unknown codes become linear.
struct TweenUtil {
    static int ConvertEaseType(engine::Ease ease) { return IsKnown(int(ease)) ? int(ease) : 0; }
    static engine::Ease ConvertEaseType(int code) { return engine::Ease(IsKnown(code) ? code : 0); }

private:
    static constexpr bool IsKnown(int code) { return code >= 0 && code <= int(engine::Ease::bounceInOut); }
};

}  // namespace pimlo
