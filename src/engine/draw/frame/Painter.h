#pragma once
#include <memory>
#include <optional>
#include <vector>
#include "engine/draw/Renderer.h"
#include "engine/draw/frame/DrawList.h"
#include "engine/draw/gl/Blobs.h"
#include "engine/draw/gl/Maps.h"
#include "engine/draw/gl/MeshBuffers.h"
#include "engine/draw/gl/Program.h"
#include "engine/draw/gl/Shaders.h"
#include "engine/draw/pictures/RenderTarget.h"

namespace engine {

class Camera;
struct ScreenBox;

using Items = std::vector<std::uint32_t>;  // indices in `visuals`

/// Owns everything on the graphics card and draws the pictures.
class Painter {
public:
    Painter();
    ~Painter();
    void Paint(const Camera& camera, const Items& inSight);
    void PaintUiModels(const Items& items, const Camera& camera, const ScreenBox& box, float alpha);
    void WarmUp();
    /// Copies the screen's picture to the window.
    void Show();

    std::unique_ptr<RenderTarget> screen;
    Renderer::Counts counts;

private:
    RenderTarget& TargetOf(const Camera& camera);
    void SetView(const gl::ViewBlock& view);
    void FillSunMap(const Camera& camera, const Items& inSight, gl::ViewBlock& view);
    void FillSkyMap(const Camera& camera, gl::ViewBlock& view);
    void Clear(const Camera& camera);
    void PaintWorld(const Camera& camera, const Items& inSight, RenderTarget& target);
    void PaintUi(const Camera& camera, const Items& inSight, RenderTarget& target);
    void PaintSky();
    void PaintBlobs(const Camera& camera);
    /// A shader in two versions: for copies of one mesh, and for many small models in one call.
    struct ModelProgram {
        ModelProgram(std::string_view vertex, std::string_view pixel, std::string_view defines = {});
        gl::Program copies, together;
    };
    void Draw(std::span<const DrawRun> runs, const ModelProgram& program);
    void DrawFading(std::span<const DrawRun> runs, const ModelProgram& program);
    const ModelProgram& Need(std::optional<ModelProgram>& program, std::string_view vertex, std::string_view pixel,
                             std::string_view defines = {});
    const ModelProgram& Lit();

    ModelProgram plain, depth;
    // Compiled when needed: with the sky map, with sky and sun map, and for drawing the sky map.
    std::optional<ModelProgram> open, sunlit, height;
    gl::Program sky, copy;
    gl::MeshBuffers meshes;
    gl::Blobs blobs;
    gl::SunMap sunMap;
    gl::SkyMap skyMap;
    unsigned viewBuffer = 0, worldsBuffer = 0;
    DrawList list, shading;
    Items candidates;
    std::vector<Vec4> balls;
};

}  // namespace engine
