#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "data/bundles/AssetBundle.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// A bundle that the game server offers.
struct AssetBundleInfo {
    std::string name;
    std::string url;
    int version = 0;
};

/// Counts the finished downloads of a group and reports whether all of them succeeded.
class AssetBundleMultipleDownloadHandler {
public:
    AssetBundleMultipleDownloadHandler(int total, std::function<void(int)> onProgress, std::function<void(bool)> onSuccess);
    void OnComplete(bool success);

private:
    int total, progress = 0, done = 0;
    std::function<void(int)> onProgress;
    std::function<void(bool)> onSuccess;
};

/// Downloads bundles one after another.
class AssetBundleDownloader : public engine::Component {
    struct Description;

public:
    using Callback = std::function<void(std::shared_ptr<AssetBundle>)>;  // null if the download failed

    void Download(const std::vector<AssetBundleInfo>& entries, std::function<void(int)> onProgress, std::function<void(bool)> onSuccess);
    void Download(const AssetBundleInfo& entry, Callback callback);
    /// Cancels the download without calling its callbacks. If it belongs to a group, the group's `onSuccess` is not called either.
    void CancelDownload(const std::string& name);

private:
    void Start();
    void Next();
    engine::Routine NextAfterFrame();
    void End(const std::string& name, const std::shared_ptr<AssetBundle>& bundle);

    std::vector<AssetBundleInfo> queue;
    std::map<std::string, std::vector<Callback>> handlers;
    std::map<std::string, AssetBundleRequestsImpl::Kill> requests;
    bool isRunning = false;
};

}  // namespace pimlo
