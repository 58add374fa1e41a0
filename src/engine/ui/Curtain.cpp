/*
 * Hides the world while an opaque widget covers the whole view. Enabled curtains register in a
 * list, and a step in the draw phase asks each of them until one is down.
 */
#include "engine/ui/Curtain.h"
#include <algorithm>
#include <vector>
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/Widget.h"

namespace engine {

DESCRIBE(Curtain) {}

static std::vector<const Curtain*> hanging;

void Curtain::OnEnable() { hanging.push_back(this); }
void Curtain::OnDisable() { std::erase(hanging, this); }

static void LookAtAll() {
    if (std::ranges::any_of(hanging, &Curtain::IsDown)) Renderer::HideWorld();
}
/// After the layout: one that comes into this very picture counts, too.
static FrameStep lookStep{Phase::Draw, &LookAtAll, -1};

bool Curtain::IsDown() const {
    constexpr float whole = 0.998f;  // less than a shade is missing
    // A single translucent widget or panel among the ancestors is enough to let the world show
    // through.
    for (SceneObject* object = &Owner(); object; object = object->Parent()) {
        const auto* widget = object->Get<Widget>();
        const auto* panel = object->Get<UiPanel>();
        if ((widget && widget->Alpha() < whole) || (panel && panel->Alpha() < whole)) return false;
    }
    const Camera* camera = Camera::ForUi(Owner().Layer());
    if (!camera) return false;
    constexpr float edge = 0.0005f;  // less than a pixel
    const auto corners = Owner().Get<Widget>()->Corners();
    const Vec3 low = camera->WorldToViewport(corners[0]), high = camera->WorldToViewport(corners[2]);
    // In viewport coordinates the view runs from 0 to 1. A lower corner at x = 0.01 leaves a strip
    // open, so the curtain does not count; corners beyond the view do.
    return std::max(low.x, low.y) < edge && std::min(high.x, high.y) > 1 - edge;
}

}  // namespace engine
