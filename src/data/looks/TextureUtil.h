#pragma once
#include <memory>

namespace engine {
class Material;
class SceneObject;
class Texture;
}  // namespace engine

namespace pimlo {

struct TextureUtil {
    /// The same picture in another size, smoothly.
    static std::unique_ptr<engine::Texture> ScaleTexture(const engine::Texture& source, int targetWidth, int targetHeight);
    /// All that can be seen of the object turns grey, for good. The material belongs to the asker; none if there is nothing to see.
    static std::unique_ptr<engine::Material> ChangeColorIntoGray(engine::SceneObject& target);
};

}  // namespace pimlo
