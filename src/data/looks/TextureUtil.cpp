/*
 * Makes altered copies of textures and materials; the caller owns each result.
 */
#include "data/looks/TextureUtil.h"
#include "core/constants/Constants.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

std::unique_ptr<engine::Texture> TextureUtil::ScaleTexture(const engine::Texture& source, int targetWidth, int targetHeight) {
    engine::Picture scaled(targetWidth, targetHeight);
    for (int y = 0; y < targetHeight; y++) {
        for (int x = 0; x < targetWidth; x++) {
            // Dividing by the full width keeps u below 1: for a width of 4 the columns sample at
            // 0, 0.25, 0.5 and 0.75.
            const float u = float(x) / float(targetWidth);
            const float v = float(y) / float(targetHeight);
            scaled.Set(x, y, source.Pixels().Sample(u, v));
        }
    }
    return std::make_unique<engine::Texture>(std::move(scaled));
}

std::unique_ptr<engine::Material> TextureUtil::ChangeColorIntoGray(engine::SceneObject& target) {
    const auto renderers = target.GetAllBelow<engine::MeshRenderer>(true);
    if (renderers.empty()) return nullptr;
    // The first renderer's material is the model for all parts, which then share one grey copy.
    const engine::Material& origin = renderers.front()->SharedMaterial();
    // The shader is changed on a copy, so other objects with the same shared material keep their
    // look.
    std::unique_ptr<engine::Material> grey = origin.Copy();
    grey->name = origin.name + "_Clone";
    grey->shader = engine::Shader::Find(Constants::SHADER_GRAY_SCALE_VERT);
    for (engine::MeshRenderer* renderer : renderers) renderer->SetSharedMaterial(*grey);
    return grey;
}

}  // namespace pimlo
