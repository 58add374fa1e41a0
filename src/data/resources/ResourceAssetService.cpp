/*
 * Loads assets by name and folder through an exchangeable source and places copies of templates in
 * the scene. Every load passes LoadAny, which refuses an empty name, asks impl and logs a failure,
 * so callers only have to handle null. impl must be set before the first load.
 */
#include "data/resources/ResourceAssetService.h"
#include <fmt/format.h>
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Template.h"
#include "engine/ui/TextureWidget.h"

using engine::Log;

namespace pimlo {

// Name "A" in folder "kit/b" is loaded as "kit/b/A". With an empty path the name is used alone and
// may contain folders itself.
engine::Asset* ResourceAssetServiceLocal::Load(std::string_view name, std::string_view path, const std::type_info& type) {
    if (path.empty()) return engine::Resources::Load(name, type);
    return engine::Resources::Load(std::string(path).append("/").append(name), type);
}

static std::string Place(std::string_view name, std::string_view path) {
    return path.empty() ? fmt::format("name={}", name) : fmt::format("path={}, name={}", path, name);
}

// Load casts the result with static_cast, so impl must return an asset of the requested type or
// null.
engine::Asset* ResourceAssetService::LoadAny(std::string_view name, std::string_view path, const std::type_info& type) {
    // PrefabUtil returns "" for unknown names; they end here, before impl is asked.
    if (name.empty()) {
        Log::Error("[PIMLO::ResourceAssetService] Load:: {}", Place(name, path));
        return nullptr;
    }
    engine::Asset* const asset = impl->Load(name, path, type);
    if (!asset) Log::Error("[PIMLO::ResourceAssetService] Load:: not loaded, {}", Place(name, path));
    return asset;
}

engine::SceneObject* ResourceAssetService::CreateGameObject(engine::SceneObject* parent, std::string_view name, std::string_view path) {
    const auto* const original = Load<engine::Template>(name, path);
    return original ? &Instantiate(*original, parent) : nullptr;
}

engine::SceneObject& ResourceAssetService::Instantiate(const engine::Template& original, engine::SceneObject* parent) {
    engine::SceneObject& copy = original.Instantiate();
    if (parent) copy.SetParent(parent);
    return copy;
}

engine::AudioSource* ResourceAssetService::CreateAudioSource(engine::SceneObject* parent, std::string_view name, std::string_view path) {
    engine::SceneObject* const object = CreateGameObject(parent, name, path);
    // LoadAny has already logged the missing template.
    if (!object) return nullptr;
    auto* const source = object->Get<engine::AudioSource>();
    if (!source) {
        Log::Error("[PIMLO::ResourceAssetService] CreateAudioSource:: obj.AudioSource is null, path={}, name={}", path, name);
        return nullptr;
    }
    // A source may come without a clip. Loading it now avoids the work at the first playback, and
    // Stop ends any playback that began with the creation.
    if (source->clip) source->clip->Preload();
    source->Stop();
    return source;
}

void ResourceAssetService::SetTexture(engine::TextureWidget& widget, std::string_view name, std::string_view path) {
    widget.SetTexture(Load<engine::Texture>(name, path));
}

}  // namespace pimlo
