#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Colour.h"

namespace engine {

/// Pixels in memory: red, green, blue, alpha. The first row is the lowest.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * std::size_t(height) * 4) {}

    Colour At(int x, int y) const;
    void Set(int x, int y, Colour colour);
    /// Mixed from the four pixels around it; u and v run from 0 to 1 over the picture, and beyond its edges repeat it.
    Colour Sample(float u, float v) const;
    /// Copies another picture in, with its lowest left pixel at x, y; what does not fit is cut.
    void Paste(const Picture& other, int x, int y);

    static constexpr int MOST = 4096;  // pixels that a side may have to be read
    static std::optional<Picture> Read(std::string_view pngOrJpeg);
    std::string ToPng() const;
    bool Save(const std::string& path) const;  // as PNG
};

}  // namespace engine
