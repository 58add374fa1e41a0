#pragma once

namespace engine {

/// Size of the picture in pixels.
class Screen {
public:
    static int width, height;
    static float Aspect() { return static_cast<float>(width) / static_cast<float>(height); }
};

}  // namespace engine
