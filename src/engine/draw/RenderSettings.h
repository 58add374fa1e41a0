#pragma once
#include <string>
#include "engine/base/Object.h"
#include "engine/math/Colour.h"

namespace engine {

class Material;

/// What holds for the whole picture.
class RenderSettings {
public:
    /// The default light is a mid-grey ambient and a white sun; everything else darkens or tints the picture.
    static inline Colour ambient{0.5f, 0.5f, 0.5f};

    /// 1: sun shadows, 4 samples a pixel. Two thirds: one sample. One third: blob shadows. 0: also coarse models.
    static inline float quality = 1;
    static bool IsBest() { return quality > 0.9f; }
    static int Samples() { return IsBest() ? 4 : 1; }  // a pixel of the screen, and of what is to look like it

    /// Whose colours the models wear and the sky has: a world of content/palettes.
    static inline std::string world = "farm";
    static inline Ref<Material> sky;  // its colour tints the world's own sky

    /// What is looked at lies about this high, a few blocks up or down: the sun map and the lamps are for there, and air thickens below it.
    static constexpr float ground = 0;

    // Taken and kept for those who ask; our own look does not hang on them.
    static inline int targetFrameRate = 60, verticalSync = 0, antiAliasing = 0, pixelLights = 0, shadowCascades = 1;
    static inline bool fog = false, anisotropicFiltering = true;
    static inline float shadowDistance = 15;
};

}  // namespace engine
