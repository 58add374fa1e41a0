#pragma once
#include <memory>
#include <string>
#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

namespace engine {

/// A short text of solid letters in the world, centred above its object and readable from the side that models face. Each letter is a
/// template of its own, such as models/Letter_7.
class Text3D : public Component {
    struct Description;

public:
    void SetText(std::string text);

protected:
    void Awake() override { Build(); }

private:
    void Build();
    std::string text;
    Colour colour;
    std::unique_ptr<Material> material = Material::Standard().Copy();
};

}  // namespace engine
