#pragma once
#include <memory>
#include <string>
#include <string_view>
#include "engine/base/Object.h"
#include "engine/math/Colour.h"

namespace engine {

/// How the pixels of a surface are computed. There is a fixed set of shaders, found by name.
struct Shader {
    enum Look : std::uint8_t { Lit, Grey, Flat, White };
    const char* name;
    Look look;
    bool fades;  // uses the colour's alpha: drawn after solid models, farthest first

    static const Shader* Find(std::string_view name);  // null if there is no such shader
};

/// How the surface of a model is drawn. Renderers can share a material.
class Material : public Object {
public:
    std::string name = "Toy";
    const Shader* shader = Shader::Find("Toy");  // null = nothing is drawn
    Colour colour;                               // multiplied with the model's own
    int order = 0;                               // 0 = drawn first; others follow, smallest first. In the UI, see Widget::DrawOrder()

    Material() = default;
    /// The caller owns the copy. If it is destroyed while a renderer uses it, that renderer falls back to the standard material.
    std::unique_ptr<Material> Copy() const;
    /// The material of all renderers that have not been given another one.
    static Material& Standard();
};

}  // namespace engine
