/*
 * Paints the picture of a camera with OpenGL, either of the world or of the user interface. For
 * the world, the sun and sky maps are filled first, because that also completes the view block;
 * then come solid models, sky and fading models. Models need a fixed order of calls:
 * DrawList::Build(), SetInstances(), then Draw(), whose runs are ranges in the instances that were
 * set last. All passes share one view buffer, so SetView() must come before the draws that read
 * it.
 */
#include "engine/draw/frame/Painter.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include "engine/draw/BlobShadow.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/frame/Lighting.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/draw/solids/Palettes.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

// Above 0.5 there are both maps, above 0.1 only the sky map. Lit() relies on the sun map never
// coming without the sky map.
static bool HasSunMap() { return RenderSettings::quality > 0.5f; }
static bool HasSkyMap() { return RenderSettings::quality > 0.1f; }

// glBindBufferBase() also binds the buffer to the general target, which is why glBufferData()
// fills this one. Null data only reserves the memory.
static unsigned MakeBlock(unsigned binding, std::size_t size, const void* data) {
    unsigned buffer;
    glGenBuffers(1, &buffer);
    glBindBufferBase(GL_UNIFORM_BUFFER, binding, buffer);
    glBufferData(GL_UNIFORM_BUFFER, GLsizeiptr(size), data, GL_DYNAMIC_DRAW);
    return buffer;
}

Painter::ModelProgram::ModelProgram(std::string_view vertex, std::string_view pixel, std::string_view defines)
    : copies(vertex, pixel, defines), together(vertex, pixel, std::string(defines) + "#define TOGETHER\n") {}

Painter::Painter()
    : plain(gl::modelVertex, gl::modelPixel),
      depth(gl::depthVertex, gl::depthPixel),
      sky(gl::screenVertex, gl::skyPixel),
      copy(gl::screenVertex, gl::copyPixel) {
    // Entries without a colour stay white. Colour k of world i is at i * paintsPerWorld + k;
    // worlds and colours beyond the limits are left out.
    std::vector<Vec4> paints(gl::paintsPerWorld * gl::mostWorlds, Vec4(1));
    for (std::size_t i = 0; i < Palettes::Worlds().size() && i < gl::mostWorlds; ++i) {
        const auto& colours = Palettes::Worlds()[i].colours;
        for (std::size_t k = 0; k < colours.size() && k < gl::paintsPerWorld; ++k) paints[i * gl::paintsPerWorld + k] = Vec4(colours[k], 1);
    }
    viewBuffer = MakeBlock(gl::viewBinding, sizeof(gl::ViewBlock), nullptr);
    worldsBuffer = MakeBlock(gl::worldsBinding, paints.size() * sizeof(Vec4), paints.data());
}

Painter::~Painter() {
    meshes.Clear();
    sunMap.Clear();
    skyMap.Clear();
    glDeleteBuffers(1, &viewBuffer);
    glDeleteBuffers(1, &worldsBuffer);
}

void Painter::WarmUp() {
    for (const Mesh* mesh : Mesh::All()) {
        if (!mesh) continue;
        // Without the sky map, the world is drawn with POOR, which makes its models coarse, so the
        // fine version is not loaded ahead.
        if (HasSkyMap()) meshes.Load(*mesh, false);
        meshes.Load(*mesh, true);
    }
}

/// Draws the picture, because glBlitFramebuffer() leaves some windows black: those that the driver smooths by itself.
void Painter::Show() {
    // `screen` is made by TargetOf(), so a camera without its own target must have been painted
    // before.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, screen->Texture());
    const GLint filter = screen->width == Screen::windowWidth ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, Screen::windowWidth, Screen::windowHeight);
    // DrawFading() leaves blending on, and blending here would mix the picture with the window's
    // old content.
    for (GLenum off : {GL_DEPTH_TEST, GL_CULL_FACE, GL_SCISSOR_TEST, GL_BLEND}) glDisable(off);
    copy.Use();
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

/// Compiles a program at its first use, since a quality that does not need it should not pay for it.
const Painter::ModelProgram& Painter::Need(std::optional<ModelProgram>& program, std::string_view vertex, std::string_view pixel,
                                           std::string_view defines) {
    if (program) return *program;
    program.emplace(vertex, pixel, defines);
    // Only a hint that the compiler's memory may be freed; a later compilation is still possible.
    glReleaseShaderCompiler();
    return *program;
}

const Painter::ModelProgram& Painter::Lit() {
    if (HasSunMap()) return Need(sunlit, gl::modelVertex, gl::modelPixel, "#define SKY_MAP\n#define SUN_MAP\n");
    return HasSkyMap() ? Need(open, gl::modelVertex, gl::modelPixel, "#define SKY_MAP\n") : plain;
}

RenderTarget& Painter::TargetOf(const Camera& camera) {
    if (camera.target) return *camera.target;
    int samples = RenderSettings::Samples();
    // A change of window size or quality replaces the target, so references to the old one must
    // not be kept from picture to picture.
    if (!screen || screen->width != Screen::width || screen->height != Screen::height || screen->samples != samples)
        screen = std::make_unique<RenderTarget>(Screen::width, Screen::height, samples);
    return *screen;
}

// Alpha has its own factors so that coverage adds up: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75,
// where GL_SRC_ALPHA would give 0.5.
static void BlendByAlpha() { glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA); }

/// Sets the OpenGL state that we need, because other code may have changed it since our last picture.
static void SetUpDrawing() {
    glEnable(GL_DEPTH_TEST);
    // DrawFading() draws the same depths twice, and the second time would fail with GL_LESS. The
    // masks and the scissor test matter for glClear() too.
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_TRUE);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world is left-handed
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    BlendByAlpha();
}

void Painter::SetView(const gl::ViewBlock& view) {
    glBindBufferBase(GL_UNIFORM_BUFFER, gl::viewBinding, viewBuffer);
    glBindBufferBase(GL_UNIFORM_BUFFER, gl::worldsBinding, worldsBuffer);
    glBindBuffer(GL_UNIFORM_BUFFER, viewBuffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof view, &view, GL_DYNAMIC_DRAW);
}

constexpr DetailLimits GOOD{0.008f, 26};  // nobody notices bevels on models of ten pixels, nor on those far up the road
// No real radius reaches 1e9 times the distance, so everything is coarse.
constexpr DetailLimits COARSE{1e9f};
// Also drops trifles: at a distance of 10 blocks, those with a radius below 0.3.
constexpr DetailLimits POOR{1e9f, 0, false, 0.03f};
constexpr DetailLimits SHADOWS{1e9f, 0, true};

// Takes turns between a stretch of small runs, drawn together, and a stretch of others with one
// call each. The order of the runs is kept, which fading models need.
void Painter::Draw(std::span<const DrawRun> runs, const ModelProgram& program) {
    const int place = program.copies.Place("look");
    while (!runs.empty()) {
        const auto large = std::ranges::find_if_not(runs, &DrawRun::IsSmall);
        // DrawTogether() has to shorten `small` by what it has drawn; otherwise this loop would
        // not end.
        for (std::span<const DrawRun> small(runs.begin(), large); !small.empty(); ++counts.draws) {
            program.together.Use();
            counts.triangles += meshes.DrawTogether(small);
        }
        runs = runs.subspan(std::size_t(large - runs.begin()));
        // glUniform1i() changes the program in use, and `place` is valid only for `copies`.
        program.copies.Use();
        for (; !runs.empty() && !runs.front().IsSmall(); runs = runs.subspan(1), ++counts.draws) {
            glUniform1i(place, runs.front().look);
            counts.triangles += meshes.Draw(runs.front());
        }
    }
}

static Vec3 TowardsParallel(const Camera& camera) { return camera.orthographic ? -camera.Owner().Forward() : zero3; }

// Changes `view` as well, so the caller must pass it to SetView() afterwards. The map is aimed at
// the models in sight, but filled with those that the sun's frustum finds, since a model outside
// the picture can cast a shadow into it.
void Painter::FillSunMap(const Camera& camera, const Items& inSight, gl::ViewBlock& view) {
    balls.clear();
    for (std::uint32_t item : inSight) balls.emplace_back(visuals.CentreOf(item), visuals.RadiusOf(item));
    sunMap.Aim(camera.View(), camera.Projection(), Vec3(view.toSun), RenderSettings::ground, balls);
    candidates.clear();
    visuals.Find(Frustum(sunMap.intoMap), false, candidates);
    std::erase_if(candidates, [](std::uint32_t i) { return !visuals.At(i).renderer->castsShadow; });
    // Shadows are cast by the faces that look away from the sun.
    shading.Build(candidates, Vec3(view.eye), Vec3(0, 0, 1), SHADOWS, -Vec3(view.toSun));
    gl::ViewBlock fromSun{};
    fromSun.intoPicture = view.intoSunMap = sunMap.intoMap;
    int size = RenderSettings::IsBest() ? 2048 : 1024;
    // The size of one texel as a share of the map, such as 1/1024.
    view.picture.z = 1.0f / float(size);
    SetView(fromSun);
    sunMap.Begin(size);
    glCullFace(GL_FRONT);  // draws only faces that look away from the sun: lit faces then get no speckles from inexact depths
    meshes.SetInstances(shading.instances);
    // Only solid runs are drawn, so fading models cast no shadow here.
    Draw(shading.solid, depth);
    // SetUpDrawing() does not set the culled side, so without this line later passes would draw
    // the wrong faces.
    glCullFace(GL_BACK);
    sunMap.End();
}

void Painter::FillSkyMap(const Camera& camera, gl::ViewBlock& view) {
    constexpr float across = gl::SkyMap::across;
    bool isOld = skyMap.Needs(FocusOf(camera), visuals.StillChanges(), world.realTime, bool(camera.target));
    // Set even if the map is still good, because the view block is new for each picture. 1 /
    // `across` turns blocks from the map's corner into a share of its width.
    view.skyMap = {skyMap.low.x, skyMap.low.z, 1 / across, 0.85f};
    view.heights = {skyMap.low.y, gl::SkyMap::heights, 0, 0};
    if (!isOld) return;
    candidates.clear();
    for (std::uint32_t i = 0; i < visuals.Count(); ++i) {
        Vec3 off = visuals.CentreOf(i) - skyMap.low;
        const Visuals::Item& item = visuals.At(i);
        // Only centres are compared, so a margin of 2 blocks keeps models that reach in from
        // outside: an offset of -1.5 is kept, -2.5 is not.
        if (item.isStill && !item.isUi && item.renderer->shadesGround && item.renderer->GetMesh() && std::min(off.x, off.z) > -2 &&
            std::max(off.x, off.z) < across + 2)
            candidates.push_back(i);
    }
    shading.Build(candidates, Vec3(view.eye), Vec3(0, 0, 1), COARSE, up3);
    SetView(view);
    skyMap.Begin();
    meshes.SetInstances(shading.instances);
    Draw(shading.solid, Need(height, gl::heightVertex, gl::heightPixel));
    skyMap.End();
}

void Painter::Clear(const Camera& camera) {
    // Keeps the depths too, so that this picture is still hidden by what was drawn before. With a
    // sky, only depth is cleared.
    if (camera.clear == Camera::Clear::Nothing) return;
    Colour c = camera.background;
    glClearColor(c.r, c.g, c.b, c.a);
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clear == Camera::Clear::Plain ? GL_COLOR_BUFFER_BIT : 0));
}

void Painter::PaintSky() {
    sky.Use();
    // With culling off, the winding of the strip does not matter.
    glDisable(GL_CULL_FACE);
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glEnable(GL_CULL_FACE);
    ++counts.draws;
}

void Painter::PaintBlobs(const Camera& camera) {
    static std::vector<gl::Blobs::Disc> discs;
    discs.clear();
    Frustum sight(camera.Projection() * camera.View());
    for (const BlobShadow* shadow : BlobShadow::Active()) {
        auto disc = shadow->Fall();
        if (disc && sight.Sees(disc->at, disc->radius)) discs.push_back(*disc);
    }
    if (discs.empty()) return;
    blobs.Draw(discs);
    ++counts.draws;
}

void Painter::PaintWorld(const Camera& camera, const Items& inSight, RenderTarget& target) {
    gl::ViewBlock view = Lighting(camera);
    if (HasSunMap()) FillSunMap(camera, inSight, view);
    if (HasSkyMap()) FillSkyMap(camera, view);
    // Must follow both maps: they add their matrix and place to `view`, and leave other content in
    // the shared buffer.
    SetView(view);
    target.Bind();
    Clear(camera);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, skyMap.Texture());
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, sunMap.Texture());
    const ModelProgram& lit = Lit();
    const DetailLimits fineness = camera.isForPortraits ? DetailLimits{} : HasSkyMap() ? GOOD : POOR;
    list.Build(inSight, Vec3(view.eye), camera.Owner().Forward(), fineness, TowardsParallel(camera));
    meshes.SetInstances(list.instances);
    Draw(list.solid, lit);
    // The discs stand in for the shadows of the sun map.
    if (!HasSunMap()) PaintBlobs(camera);
    // Fading models blend with what is already there, so the sky has to come before them.
    if (camera.clear == Camera::Clear::Sky) PaintSky();
    if (!list.fading.empty()) DrawFading(list.fading, lit);
}

/// Draws only their depth first, so that they do not show their own inside.
void Painter::DrawFading(std::span<const DrawRun> runs, const ModelProgram& program) {
    // The first pass leaves the nearest depth in each pixel, and GL_LEQUAL then lets only that
    // surface through. This also hides fading models behind other fading ones. Blending stays on
    // afterwards.
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    Draw(runs, depth);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glEnable(GL_BLEND);
    Draw(runs, program);
}

void Painter::PaintUi(const Camera& camera, const Items& inSight, RenderTarget& target) {
    static std::vector<UiPass::Model> models;
    models.clear();
    Vec3 eye = camera.Owner().Position(), along = camera.Owner().Forward();
    // Distance is measured along the view: a centre 3 ahead and 4 aside counts as 3, not 5.
    for (std::uint32_t item : inSight) models.push_back({visuals.At(item).renderer, glm::dot(visuals.CentreOf(item) - eye, along)});
    target.Bind();
    Clear(camera);
    UiPass pass{camera, models};
    if (UiPainter* kit = UiPainter::InUse()) {
        // The kit gets the whole pass and decides itself when to draw the models.
        kit->Paint(pass);
    } else {
        pass.Draw(models);
    }
}

void Painter::PaintUiModels(const Items& items, const Camera& camera, const ScreenBox& box, float alpha) {
    SetUpDrawing();
    gl::ViewBlock view = Lighting(camera);
    SetView(view);
    glEnable(GL_SCISSOR_TEST);
    // Edges are rounded before subtracting, so that boxes with a common edge neither overlap nor
    // leave a gap: 10.6 to 20.4 becomes 10 to 20.
    glScissor(int(box.left), int(box.bottom), int(box.right) - int(box.left), int(box.top) - int(box.bottom));
    // The scissor test limits this to the box. Models in it are then not hidden by anything
    // painted earlier.
    glClear(GL_DEPTH_BUFFER_BIT);
    list.Build(items, Vec3(view.eye), camera.Owner().Forward(), {}, TowardsParallel(camera));
    // Relies on fading instances being at the end of the list. Only their alpha is scaled; solid
    // ones fade by the blend constant below.
    const std::size_t firstFading = list.fading.empty() ? list.instances.size() : list.fading.front().first;
    for (std::size_t i = firstFading; i < list.instances.size(); ++i) list.instances[i].colour.a *= alpha;
    meshes.SetInstances(list.instances);
    if (alpha < 1) {
        glBlendColor(0, 0, 0, alpha);
        glBlendFunc(GL_CONSTANT_ALPHA, GL_ONE_MINUS_CONSTANT_ALPHA);
        DrawFading(list.solid, plain);
        // The fading models come next and already contain `alpha` in their colours, so the
        // constant must not apply to them.
        BlendByAlpha();
    } else {
        Draw(list.solid, plain);
    }
    glEnable(GL_BLEND);
    Draw(list.fading, plain);
    glDisable(GL_SCISSOR_TEST);
}

void Painter::Paint(const Camera& camera, const Items& inSight) {
    // Has to come before the targets are cleared, because masks and scissor test left by other
    // code would restrict that.
    SetUpDrawing();
    RenderTarget& target = TargetOf(camera);
    if (camera.IsForUi()) {
        PaintUi(camera, inSight, target);
    } else {
        PaintWorld(camera, inSight, target);
    }
}

}  // namespace engine
