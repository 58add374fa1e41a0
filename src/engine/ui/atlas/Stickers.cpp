/*
 * Makes stickers for the atlas: a picture with a white edge and a soft shadow below it. Emoji
 * pixels come from the colour font and coin pixels are computed point by point, but both become an
 * Art of premultiplied paint and end in AddSticker. There the alpha is widened into the edge, the
 * edge is blurred into the shadow, and the layers are composed into atlas pixels.
 */
#include "engine/ui/atlas/Stickers.h"
#include <algorithm>
#include <cmath>
#include <vector>
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/atlas/Face.h"
#include "engine/ui/atlas/Shapes.h"

namespace engine {

namespace {

struct Paint {  // premultiplied by alpha
    float r = 0, g = 0, b = 0, a = 0;
};

/// A picture while it is being made into a sticker.
struct Art {
    int width = 0, height = 0;
    std::vector<Paint> paint;

    Paint At(int x, int y) const { return x < 0 || y < 0 || x >= width || y >= height ? Paint{} : paint[std::size_t(y) * width + x]; }
};

constexpr float GLYPH = 136;  // pixels in an em of the colour font

Paint Over(Paint top, Paint below) {
    float rest = 1 - top.a;
    return {top.r + below.r * rest, top.g + below.g * rest, top.b + below.b * rest, top.a + below.a * rest};
}

/// A single channel with the size of the finished sticker.
struct Cover {
    int width, height;
    std::vector<float> values;
    Cover(int width, int height) : width(width), height(height), values(std::size_t(width) * height) {}
    float& At(int x, int y) { return values[std::size_t(y) * width + x]; }
    float Get(int x, int y) const { return x < 0 || y < 0 || x >= width || y >= height ? 0 : values[std::size_t(y) * width + x]; }
};

/// How much a picture covers, widened by `reach` pixels in all directions.
Cover Edge(const Art& art, int pad, int reach) {
    // The padding must be at least as wide as the reach, because At() below writes without a range
    // check.
    Cover edge(art.width + 2 * pad, art.height + 2 * pad);
    for (int j = -reach; j <= reach; ++j)
        for (int i = -reach; i <= reach; ++i) {
            // Full strength inside the circle, fading over its last pixel: with a reach of 7, an
            // offset of (7, 0) gives 0.5 and (6, 5) gives nothing. With a reach of 0 only the
            // pixel itself remains, at 0.5.
            float strength = std::min(float(reach) + 0.5f - std::hypot(float(i), float(j)), 1.f);
            if (strength <= 0) continue;
            for (int y = 0; y < art.height; ++y)
                for (int x = 0; x < art.width; ++x) {
                    float& e = edge.At(x + pad + i, y + pad + j);
                    e = std::max(e, strength * art.paint[std::size_t(y) * art.width + x].a);
                }
        }
    return edge;
}

/// Blurs along one axis.
Cover Soft(const Cover& from, int stepX, int stepY) {
    Cover to(from.width, from.height);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            float sum = 0;
            for (int k = -3; k <= 3; ++k) sum += from.Get(x + k * stepX, y + k * stepY);
            to.At(x, y) = sum / 7;
        }
    return to;
}

/// Adds a picture with a white edge and a shadow to the atlas.
int AddSticker(const Art& art, int reach) {
    constexpr int PAD = 12, DROP = 5;
    constexpr Paint INK{0.23f, 0.145f, 0.325f, 1};
    Cover edge = Edge(art, PAD, reach), shadow = Soft(Soft(edge, 1, 0), 0, 1);
    int index =
        Atlas::Add(edge.width, edge.height, Stamp::STICKER, float(-edge.width) / 2 / GLYPH, float(-edge.height) / 2 / GLYPH, 1 / GLYPH);
    if (index < 0) return -1;
    for (int y = 0; y < edge.height; ++y)
        for (int x = 0; x < edge.width; ++x) {
            // The shadow is read five rows higher so that it falls five rows lower. The first rows
            // ask for negative ones, which Get() answers with 0 and At() would not check.
            float white = edge.At(x, y), dark = 0.3f * shadow.Get(x, y - DROP);
            Paint c = Over(Over(art.At(x - PAD, y - PAD), {white, white, white, white}), {INK.r * dark, INK.g * dark, INK.b * dark, dark});
            std::uint8_t* pixel = Atlas::Pixel(Atlas::Get(index), x, y);
            const float channels[] = {c.r, c.g, c.b, c.a};
            for (int i = 0; i < 4; ++i) pixel[i] = std::uint8_t(std::clamp(channels[i], 0.f, 1.f) * 255 + 0.5f);
        }
    return index;
}

/// Removes the transparent rows and columns around a picture, which would only take space.
Art Trimmed(const Art& art) {
    // The box starts inside out, so a picture with no pixel above the threshold keeps x0 >= x1 and
    // comes back with width 0. An alpha of up to 5 of 255 counts as transparent.
    int x0 = art.width, y0 = art.height, x1 = 0, y1 = 0;
    for (int y = 0; y < art.height; ++y)
        for (int x = 0; x < art.width; ++x)
            if (art.At(x, y).a > 0.02f) x0 = std::min(x0, x), y0 = std::min(y0, y), x1 = std::max(x1, x + 1), y1 = std::max(y1, y + 1);
    if (x0 >= x1) return {};
    Art out{x1 - x0, y1 - y0, {}};
    for (int y = y0; y < y1; ++y)
        for (int x = x0; x < x1; ++x) out.paint.push_back(art.At(x, y));
    return out;
}

Paint CoinAt(float x, float y, bool lying) {
    auto colour = [](int rgb) { return Paint{float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1}; };
    // `rim` is the distance to a line from the middle down to y = 0.58, so rim < 1 is the disc
    // dragged downwards: at (0, 1.3) r is 1.3 but rim is 0.72, which is the side. The tests below
    // paint from back to front.
    float r = std::hypot(x, y), rim = std::hypot(x, y > 0 ? std::max(0.f, y - 0.58f) : y);
    Paint c;
    // Adding 70 keeps the value positive; left of the middle, fmod would otherwise return negative
    // parts.
    if (lying && rim < 1) c = colour(std::fmod(x * 7 + 70, 1) < 0.25f ? 0xDB8C14 : 0xEEA51E);  // the milled side
    if (r < 1) c = colour(y < 0 ? 0xFFD646 : 0xFFC832);
    if (r < 0.78f) c = colour(lying ? 0xFFE25C : 0xFAB528);
    // y is negated because pixel rows count downwards while the shape has y up.
    if (r < 0.78f && ShapeDistance("star", x * 1.55f, -y * 1.55f) < 0) c = colour(lying ? 0xF0AC22 : 0xD68016);
    return c;
}

}  // namespace

int DrawCoin(bool lying) {
    Art art{136, lying ? 100 : 136, {}};
    float middle = lying ? 38 : 68, flat = lying ? 36 : 64;
    for (int y = 0; y < art.height; ++y)
        for (int x = 0; x < art.width; ++x) {
            Paint sum;
            for (int s = 0; s < 9; ++s) {  // nine samples per pixel
                Paint c =
                    CoinAt((float(x) + (float(s % 3) + 0.5f) / 3 - 68) / 64, (float(y) + (float(s / 3) + 0.5f) / 3 - middle) / flat, lying);
                sum.r += c.r / 9, sum.g += c.g / 9, sum.b += c.b / 9, sum.a += c.a / 9;
            }
            art.paint.push_back(sum);
        }
    return AddSticker(art, lying ? 0 : 7);  // no white edge between the coins of a heap
}

int DrawEmojiGlyph(unsigned glyph) {
    Face& emoji = Face::Emoji();
    Art art;
    if (!emoji.DrawColours(glyph, [&](int width, int height, const std::uint8_t* bgra, int pitch) {
            art = {width, height, {}};
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x) {
                    // Four bytes per pixel in the order blue, green, red, alpha. The colours are
                    // not multiplied by alpha here, so they have to arrive premultiplied.
                    const std::uint8_t* p = bgra + y * pitch + x * 4;
                    art.paint.push_back({float(p[2]) / 255, float(p[1]) / 255, float(p[0]) / 255, float(p[3]) / 255});
                }
        }))
        return -1;
    art = Trimmed(art);
    return art.width ? AddSticker(art, 7) : -1;
}

int DrawEmoji(std::string_view text) {
    ShapedRun run;
    Face::Emoji().Shape(text, run);
    // Only the first glyph of the shaped text is used.
    return run.letters.empty() ? -1 : Face::Emoji().Letter(run.letters[0].glyph);
}

}  // namespace engine
