#include "data/bundles/AssetBundleDownloader.h"
#include <algorithm>
#include "data/bundles/AssetBundleManager.h"
#include "engine/template/Describe.h"

using engine::FrameEnd;

namespace pimlo {

DESCRIBE(AssetBundleDownloader) {}

AssetBundleMultipleDownloadHandler::AssetBundleMultipleDownloadHandler(std::vector<std::string> names, std::function<void(int)> onProgress,
                                                                       std::function<void(bool)> onSuccess)
    : bundles(std::move(names)), onProgress(std::move(onProgress)), onSuccess(std::move(onSuccess)), total(int(bundles.size())) {}

void AssetBundleMultipleDownloadHandler::OnComplete(const std::string& name, bool success) {
    if (const auto pending = std::ranges::find(bundles, name); pending != bundles.end()) {
        bundles.erase(pending);
        progress++;
        (success ? done : error)++;
        if (onProgress) onProgress(progress);
    }
    if (bundles.empty() && onSuccess) onSuccess(done == total);
}

void AssetBundleDownloader::Download(const std::vector<AssetBundleInfo>& entries, std::function<void(int)> onProgress,
                                     std::function<void(bool)> onSuccess) {
    std::vector<std::string> names;
    for (const AssetBundleInfo& entry : entries) {
        queue.push_back(entry);
        names.push_back(entry.name);
    }
    multiHandler = std::make_shared<AssetBundleMultipleDownloadHandler>(std::move(names), std::move(onProgress), std::move(onSuccess));
    Start();
}

void AssetBundleDownloader::Download(const AssetBundleInfo& entry, Callback callback) {
    handlers[entry.name].push_back(std::move(callback));
    if (std::ranges::find(queue, entry.name, &AssetBundleInfo::name) == queue.end()) queue.push_back(entry);
    Start();
}

void AssetBundleDownloader::CancelDownload(const std::string& name) {
    std::erase_if(queue, [&](const AssetBundleInfo& entry) { return entry.name == name; });
    if (const auto request = requests.extract(name)) {
        request.mapped()();
        StartFreeRoutine(NextAfterFrame());
    }
}

void AssetBundleDownloader::Start() {
    if (!isRunning) Next();
}

void AssetBundleDownloader::Next() {
    isRunning = !queue.empty();
    if (!isRunning) {
        multiHandler.reset();
        handlers.clear();
        return;
    }
    const AssetBundleInfo entry = queue.front();
    queue.erase(queue.begin());
    if (const auto loaded = AssetBundleManager::instance().GetBundle(entry.name)) return End(entry.name, loaded);

    requests[entry.name] = [] {};  // Start() may call back before it returns; that removes this entry
    auto kill = AssetBundleRequests::impl->Start(entry.url, entry.version, [this, name = entry.name](std::shared_ptr<AssetBundle> bundle) {
        requests.erase(name);
        if (bundle) AssetBundleManager::instance().SetBundle(bundle->Name(), bundle);
        End(name, bundle);
    });
    if (const auto running = requests.find(entry.name); running != requests.end()) running->second = std::move(kill);
}

engine::Routine AssetBundleDownloader::NextAfterFrame() {
    co_await FrameEnd{};
    Next();
}

void AssetBundleDownloader::End(const std::string& name, const std::shared_ptr<AssetBundle>& bundle) {
    if (const auto group = multiHandler) group->OnComplete(name, bundle != nullptr);  // a copy: the call may start another group
    if (const auto waiting = handlers.extract(name)) {
        for (const Callback& callback : waiting.mapped()) callback(bundle);
    }
    StartFreeRoutine(NextAfterFrame());
}

}  // namespace pimlo
