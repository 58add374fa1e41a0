#pragma once

namespace engine {
class Renderer;
}

namespace engine::gl {

/// Identifies the current OpenGL context; 0 = none. Numbers are never reused, so objects can tell whether theirs still exists.
class Context {
public:
    static int Current() { return current; }

private:
    friend class engine::Renderer;
    static inline int current = 0;
};

}  // namespace engine::gl
