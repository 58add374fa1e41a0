#pragma once

namespace engine {

/// Size of the picture in pixels.
class Screen {
public:
    static int width, height;
    static float Aspect() { return float(width) / float(height); }

    /// The window that shows it. It may have more pixels: the picture is stretched then.
    static int windowWidth, windowHeight;
    static void SetResolution(int width, int height);
    /// The window has another size; the picture keeps its share of the pixels.
    static void SetWindow(int width, int height);
};

}  // namespace engine
