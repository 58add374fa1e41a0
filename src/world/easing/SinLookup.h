#pragma once

namespace pimlo {

/// Sine table in steps of 0.01 degrees, truncated to six decimals. Recorded runs and levels depend on exactly these values,
/// so std::sin is no replacement.
struct SinLookup {
    static float Sin(float degrees);
    static float Cos(float degrees);
    static float Tan(float degrees);
    static float SinWithRadian(float radians) { return Sin(radians * 57.29578f); }
    static float CosWithRadian(float radians) { return Cos(radians * 57.29578f); }
    static float TanWithRadian(float radians) { return Tan(radians * 57.29578f); }
};

}  // namespace pimlo
