#pragma once

namespace engine {

/// Size of the picture in pixels.
class Screen {
public:
    static int width, height;
    static float Aspect() { return float(width) / float(height); }

    /// The size of the window. If it has more pixels than the picture, the picture is stretched.
    static int windowWidth, windowHeight;
    static void SetResolution(int width, int height);
    /// To be called when the window has another size. The picture keeps its share of the window's pixels.
    static void SetWindow(int width, int height);
};

}  // namespace engine
