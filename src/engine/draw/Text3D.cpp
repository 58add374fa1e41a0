/*
 * Shows a text as a row of letter objects, made from templates as children of its own object.
 * Build runs on waking and whenever SetText brings a different text; it removes the old letters
 * before it makes the new ones.
 */
#include "engine/draw/Text3D.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace engine {

DESCRIBE(Text3D) {
    FIELDS(text, colour);
    OPERATIONS(SetText);
}

void Text3D::SetText(std::string to) {
    if (to == text) return;
    text = std::move(to);
    Build();
}

void Text3D::Build() {
    constexpr float step = 0.54f;  // distance between letters, in blocks
    material->colour = colour;
    while (SceneObject* old = Owner().ChildWithPart("Letter_")) world.DestroyNow(*old);
    // Centres the row: three letters stand at -0.54, 0 and 0.54.
    float x = -step * float(text.size() - 1) / 2;
    for (char letter : text) {
        const Template* solid = letter == ' ' ? nullptr : Resources::Load<Template>(std::string("models/Letter_") + letter);
        if (solid) {
            SceneObject& made = solid->Instantiate(&Owner());
            made.SetLocalPosition({x, 0, 0});
            made.SetLayer(Owner().Layer());
            made.Get<MeshRenderer>()->SetSharedMaterial(*material);
        }
        // Spaces and letters without a template take up room as well.
        x += step;
    }
}

}  // namespace engine
