#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include "engine/base/Object.h"

namespace engine {

/// Something that is loaded by path and shared by all who use it. It stays for the whole run, so that nobody counts who
/// holds it; what is large (pixels, samples) may go and come back.
class Asset : public Object {
public:
    const std::string& Path() const { return path; }

    /// Whoever shows or plays it says so, every time.
    void Use() const;
    /// Gives back what it can load again by itself at the next use.
    virtual void Unload() {}

private:
    friend class Resources;
    std::string path;
    mutable std::uint32_t usedIn = 0;  // frame
};

/// All assets, by path below the content folder, without extension, and by class.
class Resources {
public:
    /// Blocks the first time; then gives the same asset. A missing one is none, and one line in the log.
    template <class T>
    static T* Load(std::string_view path) {
        return static_cast<T*>(Load(path, typeid(T)));
    }
    static Asset* Load(std::string_view path, const std::type_info& type);
    /// Only if it is there already.
    template <class T>
    static T* Find(std::string_view path) {
        return static_cast<T*>(Find(path, typeid(T)));
    }
    static Asset* Find(std::string_view path, const std::type_info& type);
    /// Takes in an asset that was made by code, in the place of an older one.
    template <class T>
    static T& Add(std::string path, std::unique_ptr<T> asset) {
        T& added = *asset;
        Add(std::move(path), typeid(T), std::move(asset));
        return added;
    }

    /// Unloads what nobody has used since the last frame.
    static void ReleaseUnused();
    /// Ends the assets of a path: the next one who asks loads them anew. For tools and tests.
    static void Forget(std::string_view path);

private:
    /// A record that a template file holds: "Car = CarSetting speed=5".
    static std::unique_ptr<Asset> LoadRecord(const std::string& path, const std::type_info& type);
    static void Add(std::string path, const std::type_info& type, std::unique_ptr<Asset> asset);
};

/// Teaches Resources a class; a static one beside the class: `static AssetLoader<Texture> loader{[](const std::string& path) ...};`
/// It gives none where there is no such thing.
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
