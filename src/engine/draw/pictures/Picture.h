#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Colour.h"

namespace engine {

/// Pixels in memory: red, green, blue, alpha. The first row is the bottom one.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * std::size_t(height) * 4) {}

    Colour At(int x, int y) const;
    void Set(int x, int y, Colour colour);
    /// Interpolates between the four nearest pixels. u and v run from 0 to 1 over the picture, which repeats beyond its edges.
    Colour Sample(float u, float v) const;
    /// Copies another picture into this one, with its bottom left pixel at x, y. What does not fit is cut off.
    void Paste(const Picture& other, int x, int y);

    static constexpr int MOST = 4096;  // pixels: the largest width and height that Read() accepts
    static std::optional<Picture> Read(std::string_view pngOrJpeg);
    std::string ToPng() const;
    bool Save(const std::string& path) const;  // as PNG
};

}  // namespace engine
