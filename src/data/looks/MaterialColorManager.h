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

/// Gives objects another look for a while: grey when locked, white when hit, see-through for ghosts. An object wears one look at a
/// time and keeps its own material in mind until `RevertMaterial`. Parts named "shadowDummy" stay as they are.
class MaterialColorManager : public SingletonMB<MaterialColorManager> {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    ~MaterialColorManager() override;

    static void Init() { instance(); }
    void ChangeIntoGrey(SceneObject& target);
    void SetBrightness(SceneObject& target, float rate);
    void SetWhite(SceneObject& target, float alpha);
    /// 1 shows its own material again, but keeps the look for the next fade.
    void SetAlpha(SceneObject& target, float alpha);
    void RevertMaterial(SceneObject& target);

private:
    struct Look {
        engine::Ref<engine::Material> origin;
        std::unique_ptr<engine::Material> copy;
        std::vector<engine::Ref<engine::MeshRenderer>> renderers;

        void Show(engine::Material& material) const;
    };

    /// The object's look with that shader; none if nothing of it can be seen.
    Look* RegisterMaterial(SceneObject& target, const char* shaderName);

    std::map<engine::Id, Look> looks;
};

}  // namespace pimlo
