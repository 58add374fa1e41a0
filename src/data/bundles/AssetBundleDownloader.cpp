/*
 * Runs one bundle request at a time from a queue and hands each result to all callbacks waiting
 * under that name. Start() sets the chain going, End() answers the callbacks, and NextAfterFrame()
 * moves on to the next entry. isRunning stays true from the first request until Next() finds the
 * queue empty, which keeps a second chain from starting.
 */
#include "data/bundles/AssetBundleDownloader.h"
#include "data/bundles/AssetBundleManager.h"
#include "engine/template/Describe.h"

using engine::FrameEnd;

namespace pimlo {

DESCRIBE(AssetBundleDownloader) {}

AssetBundleMultipleDownloadHandler::AssetBundleMultipleDownloadHandler(int total, std::function<void(int)> onProgress,
                                                                       std::function<void(bool)> onSuccess)
    : total(total), onProgress(std::move(onProgress)), onSuccess(std::move(onSuccess)) {}

void AssetBundleMultipleDownloadHandler::OnComplete(bool success) {
    progress++;
    if (success) done++;
    if (onProgress) onProgress(progress);
    // Failures count as progress too, so the group reports once, after its last download. A group
    // without entries never reports.
    if (progress == total && onSuccess) onSuccess(done == total);
}

void AssetBundleDownloader::Download(const std::vector<AssetBundleInfo>& entries, std::function<void(int)> onProgress,
                                     std::function<void(bool)> onSuccess) {
    auto group = std::make_shared<AssetBundleMultipleDownloadHandler>(int(entries.size()), std::move(onProgress), std::move(onSuccess));
    for (const AssetBundleInfo& entry : entries) {
        // Each callback shares ownership of the group, which lives until the last of them is gone.
        Download(entry, [group](const std::shared_ptr<AssetBundle>& bundle) { group->OnComplete(bundle != nullptr); });
    }
}

void AssetBundleDownloader::Download(const AssetBundleInfo& entry, Callback callback) {
    std::vector<Callback>& waiting = handlers[entry.name];
    waiting.push_back(std::move(callback));
    // Only the first request for a name is queued; later ones just add their callback and share
    // its result.
    if (waiting.size() == 1) queue.push_back(entry);
    Start();
}

void AssetBundleDownloader::CancelDownload(const std::string& name) {
    std::erase_if(queue, [&](const AssetBundleInfo& entry) { return entry.name == name; });
    handlers.erase(name);
    // A bundle that is merely queued has no entry here, so cancelling it leaves the running
    // download alone.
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
    if (!isRunning) return;
    const AssetBundleInfo entry = queue.front();
    queue.erase(queue.begin());
    // It may have been loaded while this entry was waiting in the queue.
    if (const auto loaded = AssetBundleManager::instance().GetBundle(entry.name)) return End(entry.name, loaded);

    requests[entry.name] = [] {};  // Start() may call back before it returns; that removes this entry
    auto kill = AssetBundleRequests::impl->Start(entry.url, entry.version, [this, name = entry.name](std::shared_ptr<AssetBundle> bundle) {
        requests.erase(name);
        if (bundle) AssetBundleManager::instance().SetBundle(bundle->Name(), bundle);
        End(name, bundle);
    });
    // If the entry is gone, the request has already ended and its cancel function is dropped.
    if (const auto running = requests.find(entry.name); running != requests.end()) running->second = std::move(kill);
}

engine::Routine AssetBundleDownloader::NextAfterFrame() {
    co_await FrameEnd{};
    Next();
}

void AssetBundleDownloader::End(const std::string& name, const std::shared_ptr<AssetBundle>& bundle) {
    // The callbacks are taken out before they run, so one of them may request the same name again.
    if (const auto waiting = handlers.extract(name)) {
        for (const Callback& callback : waiting.mapped()) callback(bundle);
    }
    // Waiting for the frame's end keeps requests that call back immediately from nesting Next()
    // ever deeper.
    StartFreeRoutine(NextAfterFrame());
}

}  // namespace pimlo
