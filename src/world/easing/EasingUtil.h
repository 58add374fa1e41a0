#pragma once
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"

namespace pimlo {

/// Curves for motions that are worked out by hand in every frame: elapsed time, begin, change and duration give the value.
/// They go on beyond both ends.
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
        Punch;  // swings around 1, whatever the begin
    // clang-format on

    static engine::Vec3 Bezier2(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, float t);
    static engine::Vec3 Bezier3(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, engine::Vec3 c2, float t);

    /// The share of the way that a spring takes in so many seconds, the same at any frame rate.
    static float SpringLerp(float strength, float deltaTime);
    static float SpringLerp(float from, float to, float strength, float deltaTime);
    static engine::Vec3 SpringLerp(engine::Vec3 from, engine::Vec3 to, float strength, float deltaTime);
    static engine::Quat SpringLerp(engine::Quat from, engine::Quat to, float strength, float deltaTime);
};

/// One value on its way, for those who keep the time themselves.
struct TweenVar {
    float startVal = 0, endVal = 0, duration = 1;
    engine::Ease easeType = engine::Ease::linear;

    float Update(float elapsed) const { return startVal + (endVal - startVal) * engine::Eased(easeType, elapsed, duration, 1, 0); }
};

/// Between the game's easing codes and the engine's kinds, which have the same numbers; any other code is linear.
struct TweenUtil {
    static int ConvertEaseType(engine::Ease ease) { return IsKnown(int(ease)) ? int(ease) : 0; }
    static engine::Ease ConvertEaseType(int code) { return engine::Ease(IsKnown(code) ? code : 0); }

private:
    static constexpr bool IsKnown(int code) { return code >= 0 && code <= int(engine::Ease::bounceInOut); }
};

}  // namespace pimlo
