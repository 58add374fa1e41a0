/*
 * Gives an object another look by drawing its parts with one altered copy of its material. The
 * public methods get the object's entry from RegisterMaterial(), adjust the copy and let Show()
 * hand it to the renderers. Entries stay in `looks` under the object's id until RevertMaterial()
 * removes them, so the repeated calls of a fade work on the same copy.
 */
#include "data/looks/MaterialColorManager.h"
#include "core/constants/Constants.h"
#include "core/extensions/ColorUtil.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Describe.h"

using engine::Material;
using engine::MeshRenderer;

namespace pimlo {

DESCRIBE(MaterialColorManager) {}

MaterialColorManager::~MaterialColorManager() = default;

void MaterialColorManager::Look::Show(Material& material) const {
    // Show() sets the renderers together, so the first one stands for all. Repeated calls during a
    // fade end here.
    if (renderers.front() && &renderers.front()->SharedMaterial() == &material) return;
    for (const auto& renderer : renderers) {
        if (renderer) renderer->SetSharedMaterial(material);
    }
}

MaterialColorManager::Look* MaterialColorManager::RegisterMaterial(SceneObject& target, const char* shaderName) {
    if (const auto known = looks.find(target.id); known != looks.end()) {
        if (known->second.copy->shader == engine::Shader::Find(shaderName)) return &known->second;
        // Without this, the material read below would be the old copy, which is destroyed when its
        // entry is replaced, and not the original.
        RevertMaterial(target);
    }
    std::vector<engine::Ref<MeshRenderer>> renderers;
    for (MeshRenderer* renderer : target.GetAllBelow<MeshRenderer>(true)) {
        if (renderer->Owner().name != "shadowDummy") renderers.push_back(renderer);
    }
    if (renderers.empty()) return nullptr;

    Material& origin = renderers.front()->SharedMaterial();
    std::unique_ptr<Material> copy = origin.Copy();
    copy->name = origin.name + "_Clone";
    copy->shader = engine::Shader::Find(shaderName);
    return &(looks[target.id] = {&origin, std::move(copy), std::move(renderers)});
}

void MaterialColorManager::ChangeIntoGrey(SceneObject& target) {
    if (Look* const look = RegisterMaterial(target, Constants::SHADER_GRAY_SCALE_VERT)) look->Show(*look->copy);
}

void MaterialColorManager::SetBrightness(SceneObject& target, float rate) {
    Look* const look = RegisterMaterial(target, Constants::SHADER_UNLIT_ALPHA);
    if (!look) return;
    // The prefix is needed because the member function of the same name hides the free one.
    pimlo::SetBrightness(*look->copy, rate);
    look->Show(*look->copy);
}

void MaterialColorManager::SetWhite(SceneObject& target, float alpha) {
    Look* const look = RegisterMaterial(target, Constants::SHADER_WHITE);
    if (!look) return;
    pimlo::SetAlpha(*look->copy, alpha);
    look->Show(*look->copy);
}

void MaterialColorManager::SetAlpha(SceneObject& target, float alpha) {
    const auto known = looks.find(target.id);
    // An existing replacement keeps its shader: after SetWhite() the fade goes on with
    // SHADER_WHITE.
    Look* const look = known != looks.end() ? &known->second : RegisterMaterial(target, Constants::SHADER_GRAY_ALPHA);
    if (!look) return;
    if (alpha >= 1 && look->origin) return look->Show(*look->origin);
    pimlo::SetAlpha(*look->copy, alpha);
    look->Show(*look->copy);
}

void MaterialColorManager::RevertMaterial(SceneObject& target) {
    const auto known = looks.find(target.id);
    if (known == looks.end()) return;
    // The renderers let go of the copy first, since erasing the entry destroys it.
    if (known->second.origin) known->second.Show(*known->second.origin);
    looks.erase(known);
}

}  // namespace pimlo
