/*
 * Reads, samples, combines and writes pictures held as RGBA bytes with the bottom row first.
 * Read() has Load() check the signature and the stated size before a decoder runs, then converts
 * the result and turns its rows over. ToPng() turns them back, and Save() writes what it returns.
 */
#include "engine/draw/pictures/Picture.h"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include "engine/files/Files.h"

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// x and y must lie inside the picture, as nothing is checked here; Sample() wraps them before it
// calls this.
Colour Picture::At(int x, int y) const {
    const std::uint8_t* p = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
    return Colour(p[0], p[1], p[2], p[3]) * (1 / 255.0f);
}

void Picture::Set(int x, int y, Colour colour) {
    std::uint8_t* p = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
    // Without the clamp, a part above 1 would wrap around to a dark value. Rounding lets a colour
    // from At() come back as the same bytes.
    for (float part : {colour.r, colour.g, colour.b, colour.a}) *p++ = std::uint8_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
}

Colour Picture::Sample(float u, float v) const {
    // Pixel centres lie at halves. In a picture 4 wide, u = 0 gives x = -0.5: an even mix of
    // column -1, which wraps to 3, and column 0.
    float x = u * float(width) - 0.5f, y = v * float(height) - 0.5f;
    float left = std::floor(x), low = std::floor(y);
    auto at = [&](int dx, int dy) {
        // % keeps the sign of a negative number, so the next line adds the size once more.
        int column = (int(left) + dx) % width, row = (int(low) + dy) % height;
        return At(column < 0 ? column + width : column, row < 0 ? row + height : row);
    };
    return Lerp(Lerp(at(0, 0), at(1, 0), x - left), Lerp(at(0, 1), at(1, 1), x - left), y - low);
}

void Picture::Paste(const Picture& other, int x, int y) {
    int first = std::max(0, -x), last = std::min(other.width, width - x);
    // A negative count would become a huge size in memcpy.
    if (first >= last) return;
    for (int row = std::max(0, -y); row < std::min(other.height, height - y); ++row) {
        const std::uint8_t* from = &other.pixels[(std::size_t(row) * std::size_t(other.width) + std::size_t(first)) * 4];
        std::uint8_t* to = &pixels[(std::size_t(y + row) * std::size_t(width) + std::size_t(x + first)) * 4];
        std::memcpy(to, from, std::size_t(last - first) * 4);
    }
}

static constexpr std::string_view PNG = "\x89PNG\r\n\x1a\n", JPEG = "\xff\xd8";

/// A big-endian number of two bytes, or 0 beyond the end.
static int NumberAt(std::string_view bytes, std::size_t at) {
    // char may be signed, so without the casts a byte such as 0xff would spoil the number.
    return at + 2 > bytes.size() ? 0 : std::uint8_t(bytes[at]) << 8 | std::uint8_t(bytes[at + 1]);
}

/// Whether a JPEG states a size that we accept. It consists of segments with a length each; the one with the size comes before all pixels.
static bool IsJpegOfOurSize(std::string_view bytes) {
    // A length counts its own two bytes but not the two of the marker: a segment at 2 with length
    // 16 is followed by one at 20.
    for (std::size_t at = JPEG.size(); at + 4 <= bytes.size(); at += 2 + std::size_t(NumberAt(bytes, at + 2))) {
        while (at + 1 < bytes.size() && std::uint8_t(bytes[at + 1]) == 0xff) ++at;  // segments may be padded
        const int part = NumberAt(bytes, at);
        if (part < 0xffc0 || (part >= 0xffd0 && part <= 0xffda)) return false;  // these have no length, or pixels follow
        // These segments are skipped because they do not state the picture's size, though three of
        // them lie among the numbers of those that do.
        if (part > 0xffcf || part == 0xffc4 || part == 0xffc8 || part == 0xffcc) continue;
        // Marker, length and one byte of precision come first, then height and width.
        return std::max(NumberAt(bytes, at + 5), NumberAt(bytes, at + 7)) <= Picture::MOST;
    }
    return false;
}

// Width and height have four bytes each. Their upper halves must be 0, or 65552 would pass as 16.
// The caller has made sure of more than 24 bytes.
static bool IsPngOfOurSize(std::string_view bytes) {
    return bytes.substr(12, 4) == "IHDR" && !NumberAt(bytes, 16) && !NumberAt(bytes, 20) &&
           std::max(NumberAt(bytes, 18), NumberAt(bytes, 22)) <= Picture::MOST;
}

/// Accepts only PNG and JPEG of a limited size, because pictures can come from other players: some of the library's readers for other
/// formats can be crashed, and a small file can claim to hold gigabytes of pixels.
static Surface Load(std::string_view bytes) {
    const auto read = [&](SDL_Surface* (*kind)(SDL_RWops*)) {
        SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
        Surface surface(kind(file), SDL_FreeSurface);
        // The decoded surface has its own pixels, so the reader can be closed before it is
        // returned.
        SDL_RWclose(file);
        return surface;
    };
    if (bytes.size() > 24 && bytes.starts_with(PNG) && IsPngOfOurSize(bytes)) return read(IMG_LoadPNG_RW);
    if (bytes.starts_with(JPEG) && IsJpegOfOurSize(bytes)) return read(IMG_LoadJPG_RW);
    return {nullptr, SDL_FreeSurface};
}

std::optional<Picture> Picture::Read(std::string_view bytes) {
    const Surface loaded = Load(bytes);
    if (!loaded) return {};
    // RGBA32 means this order of bytes on every platform, which is the order in `pixels`.
    Surface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!surface) return {};
    Picture picture(surface->w, surface->h);
    std::size_t row = std::size_t(surface->w) * 4;
    // Rows are copied singly because they change their order and because a surface's pitch may
    // exceed width * 4.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&picture.pixels[std::size_t(surface->h - 1 - y) * row], static_cast<char*>(surface->pixels) + y * surface->pitch, row);
    return picture;
}

std::string Picture::ToPng() const {
    Picture turned(width, height);  // files begin with the top row
    std::size_t row = std::size_t(width) * 4;
    for (std::size_t y = 0; y < std::size_t(height); ++y)
        std::memcpy(&turned.pixels[y * row], &pixels[(std::size_t(height) - 1 - y) * row], row);
    // The surface borrows the pixels of `turned`, which must outlive it.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(turned.pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    // The memory stream cannot grow, so the buffer gets the raw size and some room for headers.
    std::string bytes(turned.pixels.size() + 4096, '\0');
    SDL_RWops* out = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    bool written = surface && IMG_SavePNG_RW(surface.get(), out, 0) == 0;
    // The position tells how much was written and must be read before closing. Failure leaves an
    // empty string.
    bytes.resize(written ? std::size_t(SDL_RWtell(out)) : 0);
    SDL_RWclose(out);
    return bytes;
}

bool Picture::Save(const std::string& path) const {
    std::string bytes = ToPng();
    // An empty result is not written, so a file already at this path stays as it was.
    return !bytes.empty() && WriteFile(path, bytes);
}

}  // namespace engine
