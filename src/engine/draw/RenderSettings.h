#pragma once
#include <string>
#include "engine/base/Object.h"
#include "engine/math/Colour.h"

namespace engine {

class Material;

/// Settings for the whole picture.
class RenderSettings {
public:
    /// The default light is a mid-grey ambient and a white sun. Other values darken or tint the picture.
    static inline Colour ambient{0.5f, 0.5f, 0.5f};

    /// 1 = sun shadows and 4 samples a pixel; 2/3 = one sample; 1/3 = blob shadows instead; 0 = also coarse models.
    static inline float quality = 1;
    static bool IsBest() { return quality > 0.9f; }
    static int Samples() { return IsBest() ? 4 : 1; }  // per pixel, for the screen and for pictures that have to look like it

    /// The world in content/palettes that gives models and sky their colours.
    static inline std::string world = "farm";
    static inline Ref<Material> sky;  // its colour tints the sky of the world

    /// Height of the playing field, in blocks. The sun map and the lamps are aimed at it, and haze gets thicker below it.
    static constexpr float ground = 0;

    // Only stored for code that sets or reads them; the renderer does not use them.
    static inline int targetFrameRate = 60, verticalSync = 0, antiAliasing = 0, pixelLights = 0, shadowCascades = 1;
    static inline bool fog = false, anisotropicFiltering = true;
    static inline float shadowDistance = 15;
};

}  // namespace engine
