#include "engine/draw/Renderer.h"
#include "engine/draw/Camera.h"
#include "engine/draw/UiPass.h"
#include "engine/draw/Visuals.h"
#include "engine/scene/World.h"

namespace engine {

static std::vector<std::uint32_t> found;

static void Look(const Camera& camera) {
    found.clear();
    visuals.Find(Frustum(camera.Projection() * camera.View()), camera.layers, camera.IsForUi(), found);
    visuals.MarkSeen(found);
}

static FrameStep frameStep(Phase::Draw, [] {
    visuals.Update();
    for (const Camera* camera : Camera::Active()) Look(*camera);
    visuals.TellChanges();
});

void Renderer::Open() {}
void Renderer::Close() {}
Picture Renderer::ReadScreen() { return {}; }
Renderer::Counts Renderer::LastFrame() { return {}; }
void Renderer::Draw(Camera&) {}
void UiPass::Draw(std::span<const Model>, const ScreenBox*) {}

}  // namespace engine
