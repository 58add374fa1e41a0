#pragma once
#include "core/singletons/SingletonMB.h"
#include "data/bundles/AssetBundleDownloader.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The bundles that the game server offers and those that are loaded. The game also runs without any.
class AssetBundleManager : public SingletonMB<AssetBundleManager> {
    struct Description;

public:
    using Bundle = std::shared_ptr<AssetBundle>;

    /// Replaces the list of available bundles.
    void SetBundleInfos(const engine::JsonValue& list);

    bool IsListed(const std::string& name) const { return infos.contains(name); }
    bool IsLoaded(const std::string& name) const { return bundles.contains(name); }
    Bundle GetBundle(const std::string& name) const;
    void SetBundle(const std::string& name, Bundle bundle) { bundles[name] = std::move(bundle); }

    /// Calls back immediately if the bundle is loaded, else after its download. The bundle is null if the download failed.
    void LoadBundle(const std::string& name, AssetBundleDownloader::Callback callback);
    void LoadBundles(const std::vector<std::string>& names, std::function<void(bool)> callback);
    /// Downloads the common bundles that are not on the device yet and returns their number. If it is 0, no callback is called.
    int DownloadCommonBundles(std::function<void(int)> onProgress, std::function<void(bool)> onSuccess);
    void CancelDownload(const std::string& name) { downloader->CancelDownload(name); }

    void UnloadBundle(const std::string& name, bool unloadAllLoadedObjects);
    void UnloadBundles(bool unloadAllLoadedObjects) { UnloadBundles({}, unloadAllLoadedObjects); }
    void UnloadBundles(const std::vector<std::string>& except, bool unloadAllLoadedObjects);

    template <class T>
    T* LoadAsset(const std::string& res, const std::string& name) const {
        return static_cast<T*>(LoadAsset(res, name, typeid(T)));
    }

protected:
    void Awake() override;

private:
    engine::Asset* LoadAsset(const std::string& res, const std::string& name, const std::type_info& type) const;

    std::map<std::string, AssetBundleInfo> infos;
    std::map<std::string, Bundle> bundles;
    engine::Ref<AssetBundleDownloader> downloader;
};

}  // namespace pimlo
