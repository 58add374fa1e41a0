#pragma once
#include <memory>
#include <string>
#include <string_view>
#include "engine/base/Object.h"
#include "engine/math/Colour.h"

namespace engine {

/// How the pixels of a surface come about. There is a fixed set, asked for by name.
struct Shader {
    enum Look : std::uint8_t { Lit, Grey, Flat, White };
    const char* name;
    Look look;
    bool fades;  // its colour's alpha counts: drawn after the solid things, farthest first

    static const Shader* Find(std::string_view name);  // none if there is no such shader
};

/// How a model's surface is drawn. Renderers share materials; code tells these apart by identity.
class Material : public Object {
public:
    std::string name = "Toy";
    const Shader* shader = Shader::Find("Toy");  // without one, nothing is drawn
    Colour colour;                               // multiplied with the model's own
    int order = 0;                               // what has a smaller one is drawn earlier

    Material() = default;
    /// The copy belongs to whoever asked; a renderer that still shows it when it goes falls back to the standard one.
    std::unique_ptr<Material> Copy() const;
    /// Worn by every model until it is given another one.
    static Material& Standard();
};

}  // namespace engine
