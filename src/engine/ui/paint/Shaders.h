/*
 * Holds the GLSL sources that draw a Quad. The vertex shader makes four corners from gl_VertexID,
 * widens blocks and rings for soft edge, lip and shadow, clamps the corners to the panel's clip
 * region and works out the position within the quad again, so that texture coordinates still fit.
 * The pixel shader turns distances into coverage and returns colours premultiplied by alpha.
 * Whoever compiles it must define PROGRAM as the number of a QuadProgram, while numbers such as
 * 4u, 5u and 8u are values of Quad::Kind, so a new order in either enum must be repeated here.
 * Panel numbers must stay below 256.
 */
#pragma once

namespace engine {

// Clipping moves the corners of a quad into the clip region; everything that depends on the position follows from that.
constexpr const char* quadVertexShader = R"(
layout(location=0) in vec4 aBox; layout(location=1) in vec4 aAxes; layout(location=2) in vec4 aForm; layout(location=3) in vec4 aSoft;
layout(location=4) in vec4 aPicture; layout(location=5) in vec4 aTop; layout(location=6) in vec4 aBottom; layout(location=7) in vec4 aLip;
layout(location=8) in vec4 aBorder; layout(location=9) in vec4 aLight; layout(location=10) in vec4 aShadow; layout(location=11) in uvec2 aKind;
struct Place { vec4 axes; vec4 clip; vec4 at; };
layout(std140) uniform Places { Place places[256]; };
uniform vec2 uHalf;                                        // half the screen in pixels
uniform sampler2D uPicture;
#define GROWTH (3072.0 / float(textureSize(uPicture, 0).y))  // the atlas may still become so much higher
out vec4 vPoint; flat out vec4 vBox, vForm, vSoft, vTop, vBottom, vLip, vBorder, vLight, vShadow; flat out int vKind;
void main() {
    Place place = places[aKind.y];
    mat2 axes = mat2(aAxes.xy, aAxes.zw), panel = mat2(place.axes.xy, place.axes.zw);
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0, p = corner * aBox.zw;
    bool shadow = aShadow.a > 0.0;
    if (aKind.x == 5u || aKind.x == 6u) p += corner * ((shadow ? aSoft.y : 0.0) + 1.0) - vec2(0.0, corner.y < 0.0 ? aForm.y + (shadow ? aSoft.x : 0.0) : 0.0);
    vec2 at = clamp(aBox.xy + axes * p, place.clip.xy, place.clip.zw);
    float turned = axes[0].x * axes[1].y - axes[1].x * axes[0].y;
    if (abs(turned) > 1e-6) p = mat2(axes[1].y, -axes[0].y, -axes[1].x, axes[0].x) * (at - aBox.xy) / turned;
    mat2 all = panel * axes;
    vPoint = vec4(p, mix(aPicture.xw, aPicture.zy, p / aBox.zw * 0.5 + 0.5));
    if (aKind.x <= 4u) vPoint.w *= GROWTH;
    if (aKind.x == 8u) {                                   // rays: the way from their middle, turned
        vec2 way = p - vec2(0.0, aForm.y), turn = vec2(cos(aForm.w), sin(aForm.w));
        vPoint.zw = vec2(way.x * turn.x - way.y * turn.y, way.x * turn.y + way.y * turn.x);
    }
    vBox = vec4(aBox.zw, 0.5 * (length(all[0]) + length(all[1])), place.at.z);       // z: pixels per unit
    // Stickers have smaller copies; letters are always read from the full size.
    float texels = (aPicture.z - aPicture.x) * 2048.0 / (2.0 * aBox.z * vBox.z), copy = aKind.x == 4u ? clamp(floor(log2(max(texels, 1.0)) + 0.4), 0.0, 2.0) : 0.0;
    vForm = aForm; vSoft = vec4(aSoft.xyz, copy); vTop = aTop; vBottom = aBottom; vLip = aLip; vBorder = aBorder; vLight = aLight; vShadow = aShadow; vKind = int(aKind.x);
    gl_Position = vec4((place.at.xy + panel * at) / uHalf, 0.0, 1.0);
})";

// Box() gives the distance to a rounded rectangle, negative inside, and Cover() turns it into
// coverage across one pixel: at 2 pixels per unit, d = -0.25 gives 0.5 + 0.5 = 1 and d = 0 gives
// 0.5. Over() expects `below` premultiplied but `c` not, and layers must be added from back to
// front. Letters pick one colour channel by their kind, so four distance fields fit in one
// texture. In Ring() a fill of 0.25 makes `end` (1, 0), so only points with positive x and y are
// shown; elsewhere d is the distance to the round caps.
constexpr const char* quadPixelShader = R"(
precision highp float;
in vec4 vPoint; flat in vec4 vBox, vForm, vSoft, vTop, vBottom, vLip, vBorder, vLight, vShadow; flat in int vKind;
uniform sampler2D uPicture;
#define GROWTH (3072.0 / float(textureSize(uPicture, 0).y))
out vec4 colour;
float Box(vec2 p, vec2 size, float r) { vec2 q = abs(p) - size + r; return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - r; }
float Cover(float d) { return clamp(0.5 - d * vBox.z, 0.0, 1.0); }
vec4 Over(vec4 below, vec4 c, float cover) { float a = c.a * cover; return vec4(c.rgb * a, a) + below * (1.0 - a); }
vec4 Gradient() { return mix(vBottom, vTop, clamp(vPoint.y / vBox.y * 0.5 + 0.5, 0.0, 1.0)); }

vec4 Letter() {
    vec4 t = textureLod(uPicture, vPoint.zw, vSoft.w);
    if (vKind == 4) {                                      // a sticker; radius: how far it has become a silhouette
        vec3 tint = mix(t.rgb * vTop.rgb, vTop.rgb * t.a, vForm.x);
        return vec4(tint, t.a) * vTop.a;
    }
    float s = vKind == 0 ? t.r : vKind == 1 ? t.g : vKind == 2 ? t.b : t.a;
    float d = (0.5 - s) * vForm.x - vForm.z;
    vec4 c = Gradient();
#if PROGRAM == 1
    {                                                      // a puffy thing: light where its edge looks up, shade where it looks down
        vec2 up = vec2(0.0, -0.0013 * GROWTH); vec4 above = textureLod(uPicture, vPoint.zw + up, 0.0), below = textureLod(uPicture, vPoint.zw - up, 0.0);
        vec4 rise = below - above; float slope = (vKind == 0 ? rise.r : vKind == 1 ? rise.g : vKind == 2 ? rise.b : rise.a) * vForm.w * (1.0 - smoothstep(0.62, 0.95, s));
        c.rgb = slope > 0.0 ? mix(c.rgb, vLight.rgb, min(slope * vLight.a, 1.0)) : mix(c.rgb, vLip.rgb, min(-slope * vLip.a, 1.0));
    }
#endif
    float a = c.a * clamp(0.5 - d * vBox.z / (1.0 + vSoft.y * vBox.z), 0.0, 1.0);
    return vec4(c.rgb * a, a);
}

vec4 Ring() {                                              // radius is its width; filled clockwise from the top
    vec2 p = vPoint.xy; float r = vForm.x, middle = vBox.x - r * 0.5, a = vSoft.z * 6.2831853; vec2 end = vec2(sin(a), cos(a));
    float d = abs(length(p) - middle) - r * 0.5, side = p.x, turn = p.y * end.x - p.x * end.y;   // right of the start, before the end
    bool shown = vSoft.z < 0.5 ? side > 0.0 && turn > 0.0 : side > 0.0 || turn > 0.0;
    if (!shown && vSoft.z < 1.0) d = min(length(p - vec2(0.0, middle)), length(p - end * middle)) - r * 0.5;
    return Over(vec4(0.0), vTop, vSoft.z > 0.0 ? Cover(d) : 0.0);
}

vec4 Block() {                                             // beside the face the lip keeps a pixel inside: else it shines through the soft edge
    vec2 p = vPoint.xy, size = vBox.xy, low = vec2(0.0, vForm.y * 0.5);
    float r = vForm.x, d = Box(p, size, r), inner = Cover(d + vForm.z);
    float dLip = Box(p + low, size + low, r) + clamp((p.y + size.y - r * 0.5) / 8.0, 0.0, 1.0) / vBox.z;
    float dShadow = Box(p + low + vec2(0.0, vSoft.x), size + low, r + vSoft.y * 0.5);
    float dLight = Box(p + vec2(0.0, vForm.w), size - vForm.z, max(r - vForm.z, 0.0));
    float s = clamp(0.5 - dShadow / (2.0 * vSoft.y + 0.001), 0.0, 1.0);
    vec4 c = Over(vec4(0.0), vShadow, s * s * (3.0 - 2.0 * s));
    c = Over(c, vLip, Cover(dLip));
    c = Over(c, vBorder, Cover(d));
    c = Over(c, Gradient(), inner);
    return Over(c, vLight, inner * (1.0 - Cover(dLight)));
}

// A sunburst without angles: the twelfth power of a direction turns twelve times as fast. The rays start at height `lip`,
// fade towards the edge over `blur`, and are turned by `light`.
vec4 Rays() {
    float far = max(length(vPoint.zw), 0.01); vec2 z = vPoint.zw / far;
    vec2 z2 = vec2(z.x * z.x - z.y * z.y, 2.0 * z.x * z.y), z3 = vec2(z2.x * z.x - z2.y * z.y, z2.x * z.y + z2.y * z.x);
    vec2 z6 = vec2(z3.x * z3.x - z3.y * z3.y, 2.0 * z3.x * z3.y); float wave = 2.0 * z6.x * z6.y;
    float ray = clamp(0.5 + wave * far * vBox.z / 12.0, 0.0, 1.0) * clamp(1.0 - far / vSoft.y, 0.0, 1.0);
    return Over(vec4(0.0), mix(Gradient(), vec4(vLight.rgb, 1.0), ray * vLight.a), Cover(Box(vPoint.xy, vBox.xy, vForm.x)));
}

vec4 Photo() {
    vec4 t = texture(uPicture, vPoint.zw); float d = Box(vPoint.xy, vBox.xy, vForm.x);
    return Over(Over(vec4(0.0), vBorder, Cover(d)), vec4(t.rgb * vTop.rgb, t.a * vTop.a), Cover(d + vForm.z));
}

void main() {
#if PROGRAM <= 1
    colour = Letter();
#elif PROGRAM == 2
    colour = Block();
#elif PROGRAM == 3
    colour = Ring();
#elif PROGRAM == 4
    colour = Gradient(); colour.rgb *= colour.a;
#elif PROGRAM == 5
    colour = Rays();
#else
    colour = Photo();
#endif
    colour *= vBox.w;
})";

}  // namespace engine
