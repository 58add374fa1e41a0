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

/// Where assets come from: by name, or by name within a folder.
class IResourceAssetServiceImpl {
public:
    virtual ~IResourceAssetServiceImpl() = default;
    virtual engine::Asset* Load(std::string_view name, std::string_view path, const std::type_info& type) = 0;
};

/// From the game's own content.
class ResourceAssetServiceLocal : public IResourceAssetServiceImpl {
public:
    engine::Asset* Load(std::string_view name, std::string_view path, const std::type_info& type) override;
};

/// The door to all templates, pictures, fonts and sounds; `PrefabUtil` knows their names.
/// What is missing gives none, and one line in the log.
class ResourceAssetService {
public:
    static inline std::unique_ptr<IResourceAssetServiceImpl> impl = std::make_unique<ResourceAssetServiceLocal>();

    template <class T>
    static T* Load(std::string_view name, std::string_view path = "") {
        return static_cast<T*>(LoadAny(name, path, typeid(T)));
    }

    static engine::SceneObject* CreateGameObject(std::string_view name) { return CreateGameObject(nullptr, name); }
    static engine::SceneObject* CreateGameObject(engine::SceneObject* parent, std::string_view name, std::string_view path = "");
    /// Where the template stands in the world, the copy stands too, whatever its parent.
    static engine::SceneObject& Instantiate(const engine::Template& original, engine::SceneObject* parent = nullptr);

    /// Silent, with its sound loaded: ready to play.
    static engine::AudioSource* CreateAudioSource(engine::SceneObject* parent, std::string_view name, std::string_view path);
    /// Without such a picture the widget keeps the one it has.
    static void SetTexture(engine::TextureWidget& widget, std::string_view name, std::string_view path = "");

private:
    static engine::Asset* LoadAny(std::string_view name, std::string_view path, const std::type_info& type);
};

}  // namespace pimlo
