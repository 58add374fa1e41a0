#pragma once

namespace engine {
class Renderer;
}

namespace engine::gl {

/// Which context of OpenGL is in use: 0 for none, and never the same again. What was made in another one has gone with it.
class Context {
public:
    static int Current() { return current; }

private:
    friend class engine::Renderer;
    static inline int current = 0;
};

}  // namespace engine::gl
