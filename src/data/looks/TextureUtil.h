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
    /// Turns the whole object grey for good. Keep the returned material as long as the object. Null if it has nothing to draw.
    static std::unique_ptr<engine::Material> ChangeColorIntoGray(engine::SceneObject& target);
};

}  // namespace pimlo
