#pragma once

namespace engine {

class Sprite;

/// Sprites as large as the screen. While one of them hides it all, the world behind is not drawn.
class Curtains {
public:
    static void Note(const Sprite& sprite);  // it has come, or has found its size
    static void Forget(const Sprite& sprite);
};

}  // namespace engine
