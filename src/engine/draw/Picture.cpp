/*
 * Keeps a picture as four bytes a pixel, red first and alpha last, with the bottom row at the
 * start of the buffer. Read and ToPng turn the rows round, because image files and SDL surfaces
 * begin at the top; Save writes what ToPng returns. At and Set index the buffer without checking
 * their coordinates, while Sample wraps them round the edges and Paste clips to both pictures.
 */
#include "engine/draw/Picture.h"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include "engine/files/Files.h"

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Colour Picture::At(int x, int y) const {
    const std::uint8_t* p = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
    return Colour(p[0], p[1], p[2], p[3]) * (1 / 255.0f);
}

void Picture::Set(int x, int y, Colour colour) {
    std::uint8_t* p = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
    // Clamped first, since a value outside 0 to 1 would not fit a byte, then rounded to the
    // nearest: 0.5 becomes 127.5 and so 128, and 1.2 becomes 255.
    for (float part : {colour.r, colour.g, colour.b, colour.a}) *p++ = std::uint8_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
}

Colour Picture::Sample(float u, float v) const {
    // Colours sit at pixel centres, hence the half pixel. In a picture 4 wide, u = 0.125 is
    // exactly column 0, and u = 0 lies halfway between columns -1 and 0.
    float x = u * float(width) - 0.5f, y = v * float(height) - 0.5f;
    float left = std::floor(x), low = std::floor(y);
    auto at = [&](int dx, int dy) {
        // The remainder of a negative number is negative in C++, so column -1 stays -1 here and
        // becomes width - 1 below.
        int column = (int(left) + dx) % width, row = (int(low) + dy) % height;
        return At(column < 0 ? column + width : column, row < 0 ? row + height : row);
    };
    return Lerp(Lerp(at(0, 0), at(1, 0), x - left), Lerp(at(0, 1), at(1, 1), x - left), y - low);
}

void Picture::Paste(const Picture& other, int x, int y) {
    // The columns of the other picture that land in this one: 5 columns pasted at x = -2 leave
    // columns 2 to 4. Returning when none are left keeps the unsigned size in memcpy from
    // wrapping.
    int first = std::max(0, -x), last = std::min(other.width, width - x);
    if (first >= last) return;
    for (int row = std::max(0, -y); row < std::min(other.height, height - y); ++row) {
        const std::uint8_t* from = &other.pixels[(std::size_t(row) * std::size_t(other.width) + std::size_t(first)) * 4];
        std::uint8_t* to = &pixels[(std::size_t(y + row) * std::size_t(width) + std::size_t(x + first)) * 4];
        std::memcpy(to, from, std::size_t(last - first) * 4);
    }
}

std::optional<Picture> Picture::Read(std::string_view bytes) {
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1), SDL_FreeSurface);
    if (!loaded) return {};
    Surface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!surface) return {};
    Picture picture(surface->w, surface->h);
    std::size_t row = std::size_t(surface->w) * 4;
    // Row by row, because SDL may pad its rows: pitch can be larger than the bytes of the pixels.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&picture.pixels[std::size_t(surface->h - 1 - y) * row], static_cast<char*>(surface->pixels) + y * surface->pitch, row);
    return picture;
}

std::string Picture::ToPng() const {
    Picture turned(width, height);  // files begin at the top
    std::size_t row = std::size_t(width) * 4;
    for (std::size_t y = 0; y < std::size_t(height); ++y)
        std::memcpy(&turned.pixels[y * row], &pixels[(std::size_t(height) - 1 - y) * row], row);
    // The surface borrows the pixels of `turned`, which must therefore outlive it.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(turned.pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    std::string bytes(turned.pixels.size() + 4096, '\0');
    SDL_RWops* out = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    // The 0 leaves the stream open, so that its position still tells how many bytes were written.
    // A failed save ends as an empty string.
    bool written = surface && IMG_SavePNG_RW(surface.get(), out, 0) == 0;
    bytes.resize(written ? std::size_t(SDL_RWtell(out)) : 0);
    SDL_RWclose(out);
    return bytes;
}

bool Picture::Save(const std::string& path) const {
    std::string bytes = ToPng();
    return !bytes.empty() && WriteFile(path, bytes);
}

}  // namespace engine
