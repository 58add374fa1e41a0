#pragma once
#include "core/singletons/SingletonMB.h"
#include "data/bundles/AssetBundleDownloader.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The bundles that the game server offers, and those that are loaded. The game runs without any.
class AssetBundleManager : public SingletonMB<AssetBundleManager> {
    struct Description;

public:
    using Bundle = std::shared_ptr<AssetBundle>;

    /// The server's list, in place of the old one.
    void SetBundleInfos(const engine::JsonValue& list);

    bool IsListed(const std::string& name) const { return infos.contains(name); }
    bool IsLoaded(const std::string& name) const { return bundles.contains(name); }
    Bundle GetBundle(const std::string& name) const;
    void SetBundle(const std::string& name, Bundle bundle) { bundles[name] = std::move(bundle); }

    /// At once if it is loaded, else when it has come; none if it does not.
    void LoadBundle(const std::string& name, AssetBundleDownloader::Callback callback);
    void LoadBundles(const std::vector<std::string>& names, std::function<void(bool)> callback);
    /// Those of the common download that are not on the device yet; tells how many. With none, nobody is called.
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
