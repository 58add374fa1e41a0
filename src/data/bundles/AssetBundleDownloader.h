#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "data/bundles/AssetBundle.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct AssetBundleInfo {
    std::string name;
    std::string url;
    int version = 0;
};

/// Counts a group of downloads down, and tells whether all of them came.
class AssetBundleMultipleDownloadHandler {
public:
    AssetBundleMultipleDownloadHandler(std::vector<std::string> names, std::function<void(int)> onProgress,
                                       std::function<void(bool)> onSuccess);
    void OnComplete(const std::string& name, bool success);

private:
    std::vector<std::string> bundles;  // still to come
    std::function<void(int)> onProgress;
    std::function<void(bool)> onSuccess;
    int total, progress = 0, error = 0, done = 0;
};

/// Fetches bundles, one after another.
class AssetBundleDownloader : public engine::Component {
    struct Description;

public:
    using Callback = std::function<void(std::shared_ptr<AssetBundle>)>;  // none: it did not come

    void Download(const std::vector<AssetBundleInfo>& entries, std::function<void(int)> onProgress, std::function<void(bool)> onSuccess);
    void Download(const AssetBundleInfo& entry, Callback callback);
    /// Its callbacks are not called.
    void CancelDownload(const std::string& name);

private:
    void Start();
    void Next();
    engine::Routine NextAfterFrame();
    void End(const std::string& name, const std::shared_ptr<AssetBundle>& bundle);

    std::vector<AssetBundleInfo> queue;
    std::shared_ptr<AssetBundleMultipleDownloadHandler> multiHandler;
    std::map<std::string, std::vector<Callback>> handlers;
    std::map<std::string, AssetBundleRequestsImpl::Kill> requests;
    bool isRunning = false;
};

}  // namespace pimlo
