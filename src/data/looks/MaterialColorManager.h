#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "core/singletons/SingletonMB.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace pimlo {

/// Temporarily replaces the material of objects: grey when locked, white when hit, transparent for ghosts. An object has one replacement at
/// a time; RevertMaterial() restores the original. Parts named "shadowDummy" are not changed.
class MaterialColorManager : public SingletonMB<MaterialColorManager> {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    ~MaterialColorManager() override;

    static void Init() { instance(); }
    void ChangeIntoGrey(SceneObject& target);
    void SetBrightness(SceneObject& target, float rate);
    void SetWhite(SceneObject& target, float alpha);
    /// With alpha 1 the object shows its original material again, but the replacement is kept for the next fade.
    void SetAlpha(SceneObject& target, float alpha);
    void RevertMaterial(SceneObject& target);

private:
    /// The replacement material of one object.
    struct Look {
        engine::Ref<engine::Material> origin;
        std::unique_ptr<engine::Material> copy;
        std::vector<engine::Ref<engine::MeshRenderer>> renderers;

        void Show(engine::Material& material) const;
    };

    /// Returns the replacement with this shader and creates it if necessary. Null if the object has nothing to draw.
    Look* RegisterMaterial(SceneObject& target, const char* shaderName);

    std::map<engine::Id, Look> looks;
};

}  // namespace pimlo
