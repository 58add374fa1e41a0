#include "engine/template/Resources.h"
#include <map>
#include <typeindex>
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

static constinit AssetLoaderBase* firstLoader = nullptr;

AssetLoaderBase::AssetLoaderBase(const std::type_info& type, Run run) : type(type), run(run), next(firstLoader) { firstLoader = this; }

void Asset::Use() const { usedIn = world.frame; }

using Key = std::pair<std::type_index, std::string>;
static std::map<Key, std::unique_ptr<Asset>>& All() {
    static std::map<Key, std::unique_ptr<Asset>> all;
    return all;
}

Asset* Resources::Load(std::string_view path, const std::type_info& type) {
    Key key{type, std::string(path)};
    if (auto found = All().find(key); found != All().end()) return found->second.get();
    std::unique_ptr<Asset> asset;
    for (AssetLoaderBase* loader = firstLoader; loader && !asset; loader = loader->next) {
        if (loader->type == type) asset = loader->run(key.second);
    }
    if (!asset) asset = LoadRecord(key.second, type);
    if (!asset) {
        Log::Warn("no resource {}", path);
        return nullptr;
    }
    asset->path = path;
    return (All()[key] = std::move(asset)).get();
}

void Resources::Add(std::string path, const std::type_info& type, std::unique_ptr<Asset> asset) {
    asset->path = path;
    All()[{type, std::move(path)}] = std::move(asset);
}

void Resources::Forget(std::string_view path) {
    std::erase_if(All(), [&](const auto& entry) { return entry.first.second == path; });
}

void Resources::ReleaseUnused() {
    for (auto& [key, asset] : All()) {
        if (asset->usedIn + 1 < world.frame) asset->Unload();
    }
}

}  // namespace engine
