#pragma once

namespace engine {

class Sprite;

/// Keeps track of sprites that are as large as the screen. While one of them hides all of it, the world behind is not drawn.
class Curtains {
public:
    static void Note(const Sprite& sprite);  // when it appears or its size changes
    static void Forget(const Sprite& sprite);
};

}  // namespace engine
