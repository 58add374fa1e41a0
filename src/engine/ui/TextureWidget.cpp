/*
 * Paints a texture over the whole area of the widget, scaled evenly, with whatever sticks out cut
 * off equally at both ends.
 */
#include "engine/ui/TextureWidget.h"
#include <algorithm>
#include "engine/draw/pictures/Texture.h"
#include "engine/template/Describe.h"
#include "engine/ui/paint/Brush.h"

namespace engine {

DESCRIBE(TextureWidget) { FIELDS(texture, radius); }

void TextureWidget::SetTexture(Texture* to) {
    if (!to || texture == to) return;
    texture = to;
    LookChanged();
}

void TextureWidget::Clear() {
    texture = nullptr;
    LookChanged();
}

void TextureWidget::Paint(Brush& brush) {
    if (!texture) return;
    Quad& quad = brush.Add(Quad::Photo, {0, 0}, Size() * 0.5f);
    quad.radius = std::min({radius, quad.half.x, quad.half.y});
    const Vec2 room = Size() / Vec2(texture->Width(), texture->Height());
    // For a widget of 100 × 100 and a texture of 200 × 100, `room` is (0.5, 1) and `cut` (0.25,
    // 0): a quarter is lost at the left and at the right.
    const Vec2 cut = (1.f - room / std::max({room.x, room.y, 1e-6f})) * 0.5f;
    quad.picture = {cut.x, 1 - cut.y, 1 - cut.x, cut.y};  // pictures begin with their bottom row
    quad.top = brush.Pack(GetColour());
}

}  // namespace engine
