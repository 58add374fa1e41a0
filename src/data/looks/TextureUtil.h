#pragma once
#include <memory>

namespace engine {
class Material;
class SceneObject;
class Texture;
}  // namespace engine

namespace pimlo {

struct TextureUtil {
    /// Returns a scaled copy with interpolated pixels.
    static std::unique_ptr<engine::Texture> ScaleTexture(const engine::Texture& source, int targetWidth, int targetHeight);
    /// Permanently turns the whole object grey. The caller owns the new material and must keep it as long as the object. Null if the object
    /// has nothing to draw.
    static std::unique_ptr<engine::Material> ChangeColorIntoGray(engine::SceneObject& target);
};

}  // namespace pimlo
