/*
 * Maps bundle names to the server's offers and to the loaded bundles, and serves assets from the
 * latter. SetBundleInfos() must come before any load, because an empty list counts as not ready.
 * Load requests answer at once where they can and pass the rest to the downloader, which stores
 * each finished bundle here through SetBundle() before it calls back.
 */
#include "data/bundles/AssetBundleManager.h"
#include <algorithm>
#include "core/G.h"
#include "data/bundles/AssetBundleSettings.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"

using engine::Log;

namespace pimlo {

DESCRIBE(AssetBundleManager) {}

// The load and cancel methods use this pointer unchecked, so it must be set before them.
void AssetBundleManager::Awake() { downloader = &Owner().Add<AssetBundleDownloader>(); }

void AssetBundleManager::SetBundleInfos(const engine::JsonValue& list) {
    // Only the offers are replaced; bundles already loaded stay available.
    infos.clear();
    for (const engine::JsonValue& item : list.Items()) {
        const std::string name = item["file"].Text();
        const int version = item["ver"].Int();
        // The name is the key, so a later item with the same name replaces the earlier one.
        infos[name] = {name, G::GetBundle(version, name), version};
    }
}

AssetBundleManager::Bundle AssetBundleManager::GetBundle(const std::string& name) const {
    const auto found = bundles.find(name);
    return found == bundles.end() ? nullptr : found->second;
}

void AssetBundleManager::LoadBundle(const std::string& name, AssetBundleDownloader::Callback callback) {
    if (infos.empty()) {
        Log::Error("[PIMLO::AssetBundleManager] LoadBundle:: not ready, ab={}", name);
        return callback(nullptr);
    }
    // Checked before the list, so a loaded bundle is still served after a new list has dropped it.
    if (const Bundle loaded = GetBundle(name)) return callback(loaded);
    const auto info = infos.find(name);
    if (info == infos.end()) {
        Log::Error("[PIMLO::AssetBundleManager] LoadBundle:: ab={}", name);
        return callback(nullptr);
    }
    downloader->Download(info->second, std::move(callback));
}

void AssetBundleManager::LoadBundles(const std::vector<std::string>& names, std::function<void(bool)> callback) {
    if (infos.empty()) {
        Log::Error("[PIMLO::AssetBundleManager] LoadBundles:: not ready, ab={}", names.size());
        return callback(false);
    }
    std::vector<AssetBundleInfo> missing;
    for (const std::string& name : names) {
        const auto info = infos.find(name);
        // An unlisted name is only logged; the result covers the bundles that are downloaded.
        if (info == infos.end())
            Log::Error("[PIMLO::AssetBundleManager] LoadBundles:: ab={}", name);
        else if (!IsLoaded(name))
            missing.push_back(info->second);
    }
    // An empty group would never call back, so this case is answered here.
    if (missing.empty()) return callback(true);
    downloader->Download(missing, nullptr, std::move(callback));
}

int AssetBundleManager::DownloadCommonBundles(std::function<void(int)> onProgress, std::function<void(bool)> onSuccess) {
    std::vector<AssetBundleInfo> missing;
    for (const auto& [name, info] : infos) {
        // Tests the device's cache for the offered version, not whether the bundle is loaded, so a
        // new version is downloaded again.
        if (AssetBundleSettings::instance().IsDownloadNeeded(name) && !AssetBundleRequests::impl->IsCached(name, info.version)) {
            missing.push_back(info);
        }
    }
    if (!missing.empty()) downloader->Download(missing, std::move(onProgress), std::move(onSuccess));
    // The downloads may still be running. The number is also the value that onProgress reaches at
    // the end.
    return int(missing.size());
}

void AssetBundleManager::UnloadBundle(const std::string& name, bool unloadAllLoadedObjects) {
    // Removed from the map first, so GetBundle() no longer finds it. Others who hold the pointer
    // keep an unloaded bundle.
    if (const auto bundle = bundles.extract(name)) bundle.mapped()->Unload(unloadAllLoadedObjects);
}

void AssetBundleManager::UnloadBundles(const std::vector<std::string>& except, bool unloadAllLoadedObjects) {
    // The predicate also unloads: each bundle that is not excepted is unloaded just before its
    // entry is erased.
    std::erase_if(bundles, [&](const auto& entry) {
        if (std::ranges::find(except, entry.first) != except.end()) return false;
        entry.second->Unload(unloadAllLoadedObjects);
        return true;
    });
}

engine::Asset* AssetBundleManager::LoadAsset(const std::string& res, const std::string& name, const std::type_info& type) const {
    // This copy of the pointer keeps the bundle alive during the load.
    const Bundle bundle = GetBundle(name);
    engine::Asset* const asset = bundle ? bundle->Load(res, type) : nullptr;
    if (!asset) Log::Error("[PIMLO::AssetBundleManager] LoadAsset:: {}, ab={}, res={}", bundle ? "not found" : "not loaded", name, res);
    return asset;
}

}  // namespace pimlo
