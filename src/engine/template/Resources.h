#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include "engine/base/Object.h"

namespace engine {

/// Base of everything that is loaded by path and shared. Assets stay until the program ends, so there is no reference count. Large data,
/// such as the samples of sounds, can be unloaded and comes back at the next use.
class Asset : public Object {
public:
    const std::string& Path() const { return path; }

    /// To be called in every frame in which an asset that overrides Unload() is in use. See Resources::ReleaseUnused().
    void Use() const;
    /// Frees the data that the asset loads again by itself at the next use.
    virtual void Unload() {}

private:
    friend class Resources;
    std::string path;
    mutable std::uint32_t usedIn = 0;  // frame
};

/// Loads and owns all assets. They are found by class and by path below the content folder, without extension.
class Resources {
public:
    /// The first call loads the asset and blocks; later ones return the same one. If it is missing: null, and one warning in the log.
    template <class T>
    static T* Load(std::string_view path) {
        return static_cast<T*>(Load(path, typeid(T)));
    }
    static Asset* Load(std::string_view path, const std::type_info& type);
    /// Returns the asset only if it is loaded already.
    template <class T>
    static T* Find(std::string_view path) {
        return static_cast<T*>(Find(path, typeid(T)));
    }
    static Asset* Find(std::string_view path, const std::type_info& type);
    /// Registers an asset that was made by code. Replaces an older one with the same path.
    template <class T>
    static T& Add(std::string path, std::unique_ptr<T> asset) {
        T& added = *asset;
        Add(std::move(path), typeid(T), std::move(asset));
        return added;
    }

    /// Unloads the data of all assets that were not used since the last frame.
    static void ReleaseUnused();
    /// Makes the next Load() of this path read the assets again. For tools and tests.
    static void Forget(std::string_view path);

private:
    /// Loads a record from a template file: "Car = CarSetting speed=5".
    static std::unique_ptr<Asset> LoadRecord(const std::string& path, const std::type_info& type);
    static void Add(std::string path, const std::type_info& type, std::unique_ptr<Asset> asset);
};

/// Registers a loader for a class of assets, which returns null if there is no such asset. Define it as a static next to the class:
/// `static AssetLoader<Texture> loader{[](const std::string& path) ...};`
class AssetLoaderBase {
public:
    using Run = std::unique_ptr<Asset> (*)(const std::string& path);

protected:
    AssetLoaderBase(const std::type_info& type, Run run);

private:
    friend class Resources;
    const std::type_info& type;
    Run run;
    AssetLoaderBase* next;
};
template <class T>
class AssetLoader : AssetLoaderBase {
public:
    AssetLoader(Run run) : AssetLoaderBase(typeid(T), run) {}
};

}  // namespace engine
