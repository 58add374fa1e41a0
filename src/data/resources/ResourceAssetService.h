#pragma once
#include <memory>
#include <string_view>
#include <typeinfo>
#include "engine/template/Resources.h"

namespace engine {
class AudioSource;
class SceneObject;
class Template;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// Source of assets. `path` is the folder of the asset and may be empty.
class IResourceAssetServiceImpl {
public:
    virtual ~IResourceAssetServiceImpl() = default;
    virtual engine::Asset* Load(std::string_view name, std::string_view path, const std::type_info& type) = 0;
};

/// Loads assets from the content that is shipped with the game.
class ResourceAssetServiceLocal : public IResourceAssetServiceImpl {
public:
    engine::Asset* Load(std::string_view name, std::string_view path, const std::type_info& type) override;
};

/// Loads all templates, textures, fonts and sounds; PrefabUtil knows their names.
/// Returns null for a missing asset and writes an error to the log.
class ResourceAssetService {
public:
    static inline std::unique_ptr<IResourceAssetServiceImpl> impl = std::make_unique<ResourceAssetServiceLocal>();

    template <class T>
    static T* Load(std::string_view name, std::string_view path = "") {
        return static_cast<T*>(LoadAny(name, path, typeid(T)));
    }

    static engine::SceneObject* CreateGameObject(std::string_view name) { return CreateGameObject(nullptr, name); }
    static engine::SceneObject* CreateGameObject(engine::SceneObject* parent, std::string_view name, std::string_view path = "");
    /// The copy keeps the world position of the template, whatever its parent.
    static engine::SceneObject& Instantiate(const engine::Template& original, engine::SceneObject* parent = nullptr);

    /// Creates a stopped AudioSource whose clip is loaded.
    static engine::AudioSource* CreateAudioSource(engine::SceneObject* parent, std::string_view name, std::string_view path);
    /// If the texture is missing, the widget keeps its current one.
    static void SetTexture(engine::TextureWidget& widget, std::string_view name, std::string_view path = "");

private:
    static engine::Asset* LoadAny(std::string_view name, std::string_view path, const std::type_info& type);
};

}  // namespace pimlo
