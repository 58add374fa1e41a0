/*
 * Runs a frame: it brings the list of visuals up to date, lets each active camera find what it
 * sees, paints that, and at the end tells renderers whose visibility changed. Finding works
 * without an OpenGL context; painting needs the painter, which exists between Open and Close. The
 * list `found` is shared by all cameras and is filled anew for each, so it must be painted before
 * the next camera looks. UiPass::Draw goes past that search and paints the models that it is
 * given.
 */
#include "engine/draw/Renderer.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <string_view>
#include "engine/draw/Camera.h"
#include "engine/draw/frame/Painter.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/draw/gl/Context.h"
#include "engine/scene/World.h"

namespace engine {

static std::unique_ptr<Painter> painter;
static Items found;  // what the current camera sees
static int modelCount = 0;

/// The part of the screen that a model may cover.
static ScreenBox BoxOf(std::uint32_t item, const Camera& camera) {
    // The reach goes along the camera's right, so that it is seen at full length. Its length on
    // the screen is the radius in pixels, with 2 more as a margin.
    Vec3 centre = visuals.CentreOf(item), reach = camera.Owner().Right() * visuals.RadiusOf(item);
    Vec3 middle = camera.WorldToScreen(centre), side = camera.WorldToScreen(centre + reach);
    float radius = glm::length(Vec2(side - middle)) + 2;
    return {middle.x - radius, middle.y - radius, middle.x + radius, middle.y + radius};
}

void UiPass::Draw(std::span<const Model> some, const ScreenBox* clip, float alpha) {
    static Items items;
    items.clear();
    Vec2 size = camera.PictureSize();
    // The box starts inside out, so that the first model sets all four sides. If there are no
    // models, or none lies within the clip, it stays inside out or empty and nothing is painted.
    ScreenBox box{size.x, size.y, 0, 0}, edge = clip ? *clip : ScreenBox{0, 0, size.x, size.y};
    for (const Model& model : some) {
        items.push_back(Visuals::NumberOf(*model.renderer));
        ScreenBox own = BoxOf(items.back(), camera);
        box = {std::min(box.left, own.left), std::min(box.bottom, own.bottom), std::max(box.right, own.right), std::max(box.top, own.top)};
    }
    box = {std::max(box.left, edge.left), std::max(box.bottom, edge.bottom), std::min(box.right, edge.right), std::min(box.top, edge.top)};
    if (painter && box.left < box.right && box.bottom < box.top) painter->PaintUiModels(items, camera, box, alpha);
}

// Marks add up over the cameras of a frame until TellChanges uses them, so a model counts as
// visible if at least one camera saw it. It is counted in modelCount once for each camera that
// sees it.
static void Look(const Camera& camera) {
    found.clear();
    visuals.Find(Frustum(camera.Projection() * camera.View()), camera.IsForUi(), found);
    visuals.MarkSeen(found);
    modelCount += int(found.size());
}

void Renderer::DrawFrame() {
    modelCount = 0;
    if (painter) painter->counts = {};
    visuals.Update();
    bool isBehindUi = true;  // only what is drawn before the first UI camera can be covered by the UI
    for (const Camera* camera : Camera::Active()) {
        if (camera->IsForUi()) isBehindUi = false;
        // Comes before the test below, so that visibility is determined even for cameras that are
        // not painted.
        Look(*camera);
        // A hidden world skips the cameras before the first UI camera, except those with a target
        // of their own, whose picture may be shown elsewhere.
        if (!painter || !isDrawing || (isWorldHidden && isBehindUi && !camera->target)) continue;
        painter->Paint(*camera, found);
        if (camera->target) camera->target->Flatten();
    }
    if (painter && painter->screen && isDrawing) painter->screen->Flatten();
    // HideWorld holds for one frame and has to be called again for the next.
    isWorldHidden = false;
    visuals.TellChanges();
}

static FrameStep frameStep(Phase::Draw, &Renderer::DrawFrame);

bool Renderer::IsSoftware() {
    // glGetString gives null without a current context; the answer is then false.
    const auto* const name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view card = name ? name : "";
    return card.find("llvmpipe") != card.npos || card.find("softpipe") != card.npos || card.find("SwiftShader") != card.npos;
}

void Renderer::Open() {
    static int count = 0;
    // Each opening gets a number not used before in this run, and 0 stands for no context. It is
    // set before the painter is made and cleared after the painter is gone, so that both happen
    // under a valid number.
    gl::Context::current = ++count;
    painter = std::make_unique<Painter>();
}
void Renderer::Close() {
    painter.reset();
    gl::Context::current = 0;
}

void Renderer::WarmUp() {
    if (painter) painter->WarmUp();
}

Picture Renderer::ReadScreen() { return painter && painter->screen ? painter->screen->Read() : Picture(); }
void Renderer::Show() {
    if (painter && painter->screen) painter->Show();
}
Renderer::Counts Renderer::LastFrame() {
    // The models are counted by Look and not by the painter, so their number is right even when
    // nothing is painted.
    Counts counts = painter ? painter->counts : Counts();
    counts.models = modelCount;
    return counts;
}
void Renderer::Finish() { glFinish(); }

// Draws one camera outside the usual frame. What it sees stays marked until the next TellChanges,
// since no changes are told here.
void Renderer::Draw(Camera& camera) {
    if (!painter) return;
    visuals.Update();
    Look(camera);
    painter->Paint(camera, found);
    if (camera.target) camera.target->Flatten();
}

}  // namespace engine
