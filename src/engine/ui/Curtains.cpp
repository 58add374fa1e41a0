#include "engine/ui/Curtains.h"
#include <algorithm>
#include <vector>
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"

namespace engine {

static std::vector<const Sprite*> large;

void Curtains::Forget(const Sprite& sprite) { std::erase(large, &sprite); }
void Curtains::Note(const Sprite& sprite) {
    Forget(sprite);
    if (sprite.IsActive() && std::min(sprite.Size().x, sprite.Size().y) >= UiRoot::HEIGHT) large.push_back(&sprite);
}

static bool IsFaded(SceneObject& owner) {
    constexpr float whole = 0.99f;  // from this opacity on, nothing visible shines through
    for (SceneObject* object = &owner; object; object = object->Parent()) {
        const auto* widget = object->Get<Widget>();
        const auto* panel = object->Get<UiPanel>();
        if ((widget && widget->Alpha() < whole) || (panel && (panel->Alpha() < whole || panel->IsClipping()))) return true;
    }
    return false;
}

static bool HidesTheWorld(const Sprite* sprite) {
    if (!sprite->LetsNothingThrough() || IsFaded(sprite->Owner())) return false;
    const Camera* camera = Camera::ForUi();
    if (!camera) return false;
    constexpr float edge = 0.0005f;  // in viewport units; less than a pixel
    const auto corners = sprite->Corners();
    const Vec3 low = camera->WorldToViewport(corners[0]), high = camera->WorldToViewport(corners[2]);
    return std::max(low.x, low.y) < edge && std::min(high.x, high.y) > 1 - edge;
}

static void LookAtAll() {
    if (std::ranges::any_of(large, HidesTheWorld)) Renderer::HideWorld();
}
/// After the layout step, so that a sprite that appears in this very picture is found, too.
static FrameStep lookStep{Phase::Draw, &LookAtAll, -1};

}  // namespace engine
