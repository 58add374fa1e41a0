#pragma once
#include <string_view>
#include "engine/math/Math.h"

/// The texts of all shaders and the data that they read.
namespace engine::gl {

constexpr unsigned viewBinding = 1, worldsBinding = 2, ownersBinding = 3;  // of uniform blocks; 0 belongs to the UI kit
constexpr int paintsPerWorld = 16, mostWorlds = 64;

/// Data for everything that one camera draws. It is the block `View` in the shaders.
struct ViewBlock {
    Mat4 intoPicture, intoSunMap;
    Vec4 eye;  // position; w: brightness, from 0 at night to 1
    Vec4 toSun;
    Vec4 sun, sky, bounce;  // light: directly from the sun, from above, from below
    Vec4 skyMap;            // lowest x and z, 1 / size, strength of its shade
    Vec4 heights;           // of the sky map: the lowest height, and the range above it
    Vec4 air;               // haze: height below which it begins, increase per block; distance from which it begins, increase per block
    Vec4 airBelow, airMiddle, airAbove;  // colours of the sky and of haze
    Vec4 picture;                        // width, height, size of a pixel in the sun map, number of lamps
    Vec4 lamps[4];                       // position, 1 / range
    Vec4 lampLight[4];
};

extern const std::string_view viewBlock;
extern const std::string_view modelVertex, modelPixel;  // defines: SUN_MAP and SKY_MAP add the shade from these maps
extern const std::string_view depthVertex, depthPixel;
extern const std::string_view heightVertex, heightPixel;  // draw the heights for the sky map
extern const std::string_view screenVertex, skyPixel, blurPixel, copyPixel;
extern const std::string_view blobVertex, blobPixel;

}  // namespace engine::gl
