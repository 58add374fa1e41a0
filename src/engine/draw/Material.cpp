/*
 * Looks shaders up in a constant table, whose entries materials point to without owning them, and
 * copies materials.
 */
#include "engine/draw/Material.h"
#include <algorithm>
#include <iterator>

namespace engine {

static const Shader shaders[] = {
    {"Toy", Shader::Lit, false},
    {"Toy Alpha", Shader::Lit, true},
    {"KIVA7/MobileGrayAlpha", Shader::Lit, true},
    {"KIVA7/MobileGrayscaleVert", Shader::Grey, false},
    {"KIVA7/MobileWhite", Shader::White, false},
    {"KIVA7/Unlit Alpha", Shader::Flat, true},
};

const Shader* Shader::Find(std::string_view name) {
    auto found = std::find_if(std::begin(shaders), std::end(shaders), [&](const Shader& s) { return name == s.name; });
    return found == std::end(shaders) ? nullptr : found;
}

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>();
    // Copied field by field: a field added to Material must be added here too, or copies will have
    // its default.
    copy->name = name, copy->shader = shader, copy->colour = colour, copy->order = order;
    return copy;
}

Material& Material::Standard() {
    // One object for the whole program, so a change to it shows on all renderers without a
    // material of their own.
    static Material standard;
    return standard;
}

}  // namespace engine
