#pragma once

namespace pimlo {

/// Sines in steps of a hundredth of a degree, cut to six places: recorded runs and levels were made with these values.
/// For angles from -1440 degrees up.
struct SinLookup {
    static float Sin(float degrees);
    static float Cos(float degrees);
    static float Tan(float degrees);
    static float SinWithRadian(float radians) { return Sin(radians * 57.29578f); }
    static float CosWithRadian(float radians) { return Cos(radians * 57.29578f); }
    static float TanWithRadian(float radians) { return Tan(radians * 57.29578f); }
};

}  // namespace pimlo
