#pragma once
#include <string_view>
#include "engine/math/Math.h"

/// What runs on the graphics card.
namespace engine::gl {

constexpr unsigned viewBinding = 1, worldsBinding = 2, ownersBinding = 3;  // 0 is the UI kit's
constexpr int paintsPerWorld = 16, mostWorlds = 64;

/// What holds for everything that one camera draws; `View` in the shaders.
struct ViewBlock {
    Mat4 intoPicture, intoSunMap;
    Vec4 eye;  // and how much light there is, 0 by night to 1
    Vec4 toSun;
    Vec4 sun, sky, bounce;               // light: straight, from above, from below
    Vec4 skyMap;                         // its lowest x and z, 1 / its size, how dark it gets
    Vec4 heights;                        // of the sky map: what black means, what white adds
    Vec4 air;                            // starts at this height, per block below; starts at this distance, per block beyond
    Vec4 airBelow, airMiddle, airAbove;  // the sky, and the colour of what is far away
    Vec4 picture;                        // width, height, a step in the sun map, how many lamps there are
    Vec4 lamps[4];                       // where they stand, and 1 / their range
    Vec4 lampLight[4];
};

extern const std::string_view viewBlock;
extern const std::string_view modelVertex, modelPixel;  // SUN_MAP, SKY_MAP: asks them for shade
extern const std::string_view depthVertex, depthPixel;
extern const std::string_view heightVertex, heightPixel;  // the world seen from above
extern const std::string_view screenVertex, skyPixel, blurPixel;
extern const std::string_view blobVertex, blobPixel;

}  // namespace engine::gl
