/*
 * Holds the GLSL texts for drawing models, their depth, the sky map, the sky and the blobs on the
 * ground. The model, depth and height vertex texts share INSTANCE, so they place a corner through
 * the same InWorld(). Heights are drawn as shares of a range, blurred along a line, and turned
 * back into heights by the model's pixel text, which compares them with the pixel's own height to
 * find how open the sky is. The model and sky texts mix their colours first and take the square
 * root at the end, so new light or haze belongs before that step.
 */
#include "engine/draw/gl/Shaders.h"

namespace engine::gl {

// The order and types must match ViewBlock in Shaders.h, because the shaders find each member by
// its offset. With only mat4 and vec4, std140 adds no padding: 2 matrices of 64 bytes and 20
// vectors of 16 make 448 bytes. A member added on one side alone shifts all that follow it. The
// lamp loop in modelVertex runs up to picture.w, which must therefore not exceed the 4 entries of
// the arrays.
const std::string_view viewBlock = R"(
layout(std140) uniform View {
    mat4 intoPicture, intoSunMap;
    vec4 eye, toSun, sun, sky, bounce, skyMap, heights, air, airBelow, airMiddle, airAbove, picture, lamps[4], lampLight[4];
};
)";

// The placement of a model: given with each instance or, for many small models in one call (MOST_TOGETHER), in a uniform block.
// `invariant` promises the same depth in every program. Fading models are drawn only where a first program has left exactly their depth.
#define INSTANCE                                              \
    "invariant gl_Position;\n"                                \
    "#ifdef TOGETHER\n"                                       \
    "layout(location=4) in uint owner;\n"                     \
    "layout(std140) uniform Owners { vec4 owners[1000]; };\n" \
    "#define rowX owners[int(owner) * 5]\n"                   \
    "#define rowY owners[int(owner) * 5 + 1]\n"               \
    "#define rowZ owners[int(owner) * 5 + 2]\n"               \
    "#define tint owners[int(owner) * 5 + 3]\n"               \
    "#define world owners[int(owner) * 5 + 4].x\n"            \
    "#else\n"                                                 \
    "layout(location=4) in vec4 rowX;\n"                      \
    "layout(location=5) in vec4 rowY;\n"                      \
    "layout(location=6) in vec4 rowZ;\n"                      \
    "layout(location=7) in vec4 tint;\n"                      \
    "layout(location=8) in float world;\n"                    \
    "#endif\n"                                                \
    "vec3 InWorld(vec3 p) { vec4 q = vec4(p, 1.0); return vec3(dot(rowX, q), dot(rowY, q), dot(rowZ, q)); }\n"

// Light is computed for each corner. A pixel only looks up whether the sun and the open sky reach it.
const std::string_view modelVertex = INSTANCE R"(
layout(location=0) in vec3 corner;
layout(location=1) in vec4 normalGloss;
layout(location=2) in vec4 colourOpen;
layout(location=3) in uvec2 paintTile;
layout(std140) uniform Worlds { vec4 paints[1024]; };
uniform int look;                       // as Shader::Look
// Centroids, or samples beyond an edge would be as dark as its far side: a dotted line along every kerb.
centroid out vec4 soft, straight;       // light from all around, with alpha; light of the sun, and how much its shadow counts
centroid out vec4 inSunMap;             // with the share of air
centroid out vec4 inSkyMap;             // with its height, and whether this is ground, whose open edges are lighter

void main() {
    vec3 at = InWorld(corner);
    vec3 N = normalize(vec3(dot(rowX.xyz, normalGloss.xyz), dot(rowY.xyz, normalGloss.xyz), dot(rowZ.xyz, normalGloss.xyz)));
    vec3 V = normalize(eye.xyz - at);
    vec3 A = min(2.0 * colourOpen.rgb * colourOpen.rgb * paints[int(world) * 16 + int(paintTile.x)].rgb, vec3(1.0));
    if (look == 1) A = vec3(dot(A, vec3(0.30, 0.55, 0.15)) * 0.9 + 0.03);
    float odd = mod(floor(rowX.w + 0.5) + floor(rowZ.w + 0.5), 2.0);
    A *= tint.rgb * (paintTile.y == 0u ? 1.0 : 0.96 + 0.04 * odd);
    float open = colourOpen.a, gloss = max(normalGloss.w, 0.0), glow = max(-normalGloss.w, 0.0);
    vec3 crease = open / mix(1.0 - 0.9 * min(A, vec3(1.0)), vec3(1.0), open);            // tinted by the thing itself: never grey
    float towardsSun = dot(N, toSun.xyz), rim = 1.0 - max(dot(N, V), 0.0);

    vec3 ambient = A * mix(bounce.rgb, sky.rgb, N.y * 0.5 + 0.5) * crease + sky.rgb * rim * rim * rim * (0.18 + 0.5 * gloss) * open;
    vec3 sunny = A * sun.rgb * smoothstep(-0.3, 0.85, towardsSun) * mix(1.0, open, 0.45);
    sunny += sun.rgb * pow(max(dot(N, normalize(toSun.xyz + V)), 0.0), mix(12.0, 90.0, gloss)) * gloss * 0.9;
    vec3 byLamp = mix(A, vec3(max(A.r, max(A.g, A.b))), 0.6);                              // warm light stays warm on what night has made blue
    vec3 lit = vec3(0.0);
    for (int i = 0; i < int(picture.w); i++) {
        vec3 way = lamps[i].xyz - at;
        float near = max(1.0 - length(way) * lamps[i].w, 0.0);
        lit += lampLight[i].rgb * near * near * (0.35 + 0.65 * max(dot(N, normalize(way)), 0.0));
    }
    ambient += byLamp * lit / (1.0 + 0.6 * max(lit.r, max(lit.g, lit.b))) * open;             // two lamps do not bleach a road
    if (look == 2) ambient = A * mix(0.55, 1.0, open) * (0.8 + 0.2 * N.y), sunny = vec3(0.0);
    if (look == 3) ambient = mix(ambient, vec3(1.0), tint.a), sunny *= 1.0 - tint.a;
    vec3 shine = A * 1.15 * (glow < 0.6 ? eye.w : 1.0);                                    // clouds dim by night, lamps don't
    soft = vec4(mix(ambient, shine, glow), look == 3 ? 1.0 : tint.a);
    straight = vec4(sunny * (1.0 - glow), glow > 0.0 ? 0.0 : smoothstep(0.0, 0.22, towardsSun));  // turned away: no speckles

    float haze = max((air.x - at.y) * air.y, (length(eye.xyz - at) - air.z) * air.w);
    inSunMap = vec4((intoSunMap * vec4(at + N * 0.02, 1.0)).xyz * 0.5 + 0.5, (glow > 0.0 ? 0.55 : 1.0) * clamp(haze, 0.0, 0.9));
    inSkyMap = vec4((at.xz + N.xz * 0.1 - skyMap.xy) * skyMap.z, glow > 0.0 || look > 1 ? 1e3 : at.y,
                    paintTile.y != 0u && glow == 0.0 && look < 2 ? max(N.y * 4.0 - 3.0, 0.0) : 0.0);
    gl_Position = intoPicture * vec4(at, 1.0);
}
)";

// SUN_MAP has an effect only together with SKY_MAP, as its test lies inside that block. Sunlit()
// shifts the depth by 0.0015 so that a surface does not shade itself; if its first two looks give
// 0.5 and the other two are both lit, the result is 0.25 + 0.5 = 0.75. `above` is how far the
// map's height lies over the pixel. Glowing corners and looks above 1 pass 1000 as their height,
// so `above` falls far below 0 and they stay fully open; their inSkyMap.w is 0, which also keeps
// the lightening of edges away from them.
const std::string_view modelPixel = R"(
centroid in vec4 soft, straight, inSunMap;
centroid in vec4 inSkyMap;
uniform sampler2DShadow uSunMap;
uniform sampler2D uSkyMap;
out vec4 pixel;

float Sunlit() {                                             // two looks; two more only where they disagree
    vec2 d = vec2(1.2, 0.5) * picture.z, e = vec2(-d.y, d.x);
    vec3 at = vec3(inSunMap.xy, inSunMap.z - 0.0015);
    float lit = 0.5 * (texture(uSunMap, at + vec3(d, 0.0)) + texture(uSunMap, at - vec3(d, 0.0)));
    if (lit > 0.0 && lit < 1.0) lit = 0.5 * lit + 0.25 * (texture(uSunMap, at + vec3(e, 0.0)) + texture(uSunMap, at - vec3(e, 0.0)));
    return lit;
}

void main() {
    vec3 colour = soft.rgb + straight.rgb;
#ifdef SKY_MAP
    float above = texture(uSkyMap, inSkyMap.xy).r * heights.y + heights.x - inSkyMap.z;
    float open = 1.0 - skyMap.w * clamp(above * 0.85, 0.0, 1.0) / (1.0 + 0.35 * max(above, 0.0));
#ifdef SUN_MAP
    float lit = straight.w > 0.0 ? mix(1.0, Sunlit(), straight.w) : 1.0;
#else
    float lit = 1.0;
#endif
    colour = soft.rgb * mix(vec3(0.36, 0.30, 0.40), vec3(1.0), open) + straight.rgb * lit * mix(0.55, 1.0, open);
    colour *= 1.0 + 0.4 * inSkyMap.w * clamp(-1.6 * above - 0.12, 0.0, 1.0);  // the map is blurred: near an edge it sinks
#endif
    pixel = vec4(sqrt(mix(colour, mix(airBelow.rgb, airAbove.rgb, gl_FragCoord.y / picture.y), inSunMap.w)), soft.a);
}
)";

// The position must be computed exactly as in modelVertex, intoPicture times the result of
// InWorld(). `invariant` gives equal depths only for equal expressions and inputs, so change both
// texts together.
const std::string_view depthVertex = INSTANCE R"(
layout(location=0) in vec3 corner;
void main() { gl_Position = intoPicture * vec4(InWorld(corner), 1.0); }
)";
// No output is declared, because the depth is written without the help of a pixel shader.
const std::string_view depthPixel = "void main() {}\n";

// Looks straight down: x and z span the map, and height becomes depth. With the map beginning at x
// = 0 and a size of 64, x = 16 lands at 16 / 64 * 2 - 1 = -0.5. With heights from -2 over a range
// of 10, y = 3 is stored as 0.5. Greater heights get a smaller depth, so under a less-than depth
// test the topmost surface remains. The clamp keeps what lies outside the range at its ends, where
// it would otherwise be clipped.
const std::string_view heightVertex = INSTANCE R"(
layout(location=0) in vec3 corner;
out float height;
void main() {
    vec3 at = InWorld(corner);
    height = clamp((at.y - heights.x) / heights.y, 0.0, 1.0);
    gl_Position = vec4((at.xz - skyMap.xy) * skyMap.z * 2.0 - 1.0, 1.0 - 2.0 * height, 1.0);
}
)";
// Writes the share of the range, not the height itself. blurPixel and modelPixel read it from red,
// and modelPixel undoes it with heights.y and heights.x.
const std::string_view heightPixel = R"(
in float height;
out vec4 pixel;
void main() { pixel = vec4(height); }
)";

// A triangle that covers the whole picture.
const std::string_view screenVertex = R"(
out vec2 at;
void main() {
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(at * 2.0 - 1.0, 0.9999, 1.0);
}
)";
// `at` runs from 0 to 1 over the visible part of the triangle, whose far corners lie outside the
// picture. Both gradients give airMiddle at 0.55, so there is no seam. The grain is added after
// the square root because it has to fit the steps of the stored value: it moves them by at most
// half of 1/255.
const std::string_view skyPixel = R"(
in vec2 at;
out vec4 pixel;
void main() {                                                // a grain too fine to see keeps the gradient free of bands
    vec3 c = at.y < 0.55 ? mix(airBelow.rgb, airMiddle.rgb, smoothstep(0.0, 0.55, at.y)) : mix(airMiddle.rgb, airAbove.rgb, smoothstep(0.55, 1.0, at.y));
    float grain = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
    pixel = vec4(sqrt(c) + grain / 255.0, 1.0);
}
)";
// Blurs in one direction, with `along` as the step from one sample to the next, so a blur both
// ways takes two passes. The weights are about 1, 0.80, 0.41 and 0.14 for 0 to 3 steps from the
// middle. Dividing by their sum leaves a flat area at its height.
const std::string_view blurPixel = R"(
in vec2 at;
uniform sampler2D uSkyMap;
uniform vec2 along;
out vec4 pixel;
void main() {
    float sum = 0.0, all = 0.0;
    for (int i = -3; i <= 3; i++) {
        float weight = exp(-float(i * i) / 4.5);
        sum += weight * texture(uSkyMap, at + along * float(i)).r;
        all += weight;
    }
    pixel = vec4(sum / all);
}
)";
// Stretches the whole texture over the target, alpha included. The colours pass through as stored,
// without another square root.
const std::string_view copyPixel = R"(
in vec2 at;
uniform sampler2D uPicture;
out vec4 pixel;
void main() { pixel = texture(uPicture, at); }
)";

// A disc on the ground. Each `corner` is -1 or 1 along x and z.
const std::string_view blobVertex = R"(
layout(location=0) in vec4 blob;                             // where it lies, and its radius
layout(location=1) in vec4 slope;                            // the ground's normal, and how dark it is
out vec3 disc;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec3 at = blob.xyz + vec3(corner.x, -(slope.x * corner.x + slope.z * corner.y) / slope.y, corner.y) * blob.w;
    disc = vec3(corner, slope.w);
    gl_Position = intoPicture * vec4(at, 1.0);
    gl_Position.z -= 0.0006 * gl_Position.w;
}
)";
const std::string_view blobPixel = R"(
in vec3 disc;
out vec4 pixel;
void main() { pixel = vec4(0.16, 0.10, 0.26, disc.z * (1.0 - smoothstep(0.35, 1.0, length(disc.xy)))); }
)";

}  // namespace engine::gl
