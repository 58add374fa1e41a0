#include "engine/template/Resources.h"
#include <iterator>
#include <map>
#include <typeindex>
#include <vector>
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

static constinit AssetLoaderBase* firstLoader = nullptr;

AssetLoaderBase::AssetLoaderBase(const std::type_info& type, Run run) : type(type), run(run), next(firstLoader) { firstLoader = this; }

void Asset::Use() const { usedIn = world.frame; }

/// Sort order that lets the map be searched without allocating. A null asset in the map means that it was missing when it was asked for.
struct Order {
    using is_transparent = void;
    bool operator()(const auto& a, const auto& b) const {
        if (a.first != b.first) return a.first < b.first;
        return std::string_view(a.second) < std::string_view(b.second);
    }
};
using Assets = std::map<std::pair<std::type_index, std::string>, std::unique_ptr<Asset>, Order>;

static Assets& All() {
    static Assets all;
    return all;
}

Asset* Resources::Find(std::string_view path, const std::type_info& type) {
    auto found = All().find(std::pair(std::type_index(type), path));
    return found == All().end() ? nullptr : found->second.get();
}

Asset* Resources::Load(std::string_view path, const std::type_info& type) {
    auto found = All().find(std::pair(std::type_index(type), path));
    if (found != All().end() && found->second) return found->second.get();
    std::string name(path);
    std::unique_ptr<Asset> asset;
    for (AssetLoaderBase* loader = firstLoader; loader && !asset; loader = loader->next) {
        if (loader->type == type) asset = loader->run(name);
    }
    if (!asset) asset = LoadRecord(name, type);
    if (asset) {
        asset->path = path;
    } else if (found == All().end()) {
        Log::Warn("no resource {}", path);
    }
    return (All()[{type, std::move(name)}] = std::move(asset)).get();
}

void Resources::Add(std::string path, const std::type_info& type, std::unique_ptr<Asset> asset) {
    asset->path = path;
    All()[{type, std::move(path)}] = std::move(asset);
}

/// Forgotten assets stay in memory, because others refer to them by address: meshes, for example, to the lines that describe them.
void Resources::Forget(std::string_view path) {
    static std::vector<std::unique_ptr<Asset>> forgotten;
    for (auto entry = All().begin(); entry != All().end();) {
        const auto next = std::next(entry);
        if (entry->first.second == path) forgotten.push_back(std::move(All().extract(entry).mapped()));
        entry = next;
    }
}

void Resources::ReleaseUnused() {
    for (auto& [key, asset] : All()) {
        if (asset && asset->usedIn + 1 < world.frame) asset->Unload();
    }
}

}  // namespace engine
