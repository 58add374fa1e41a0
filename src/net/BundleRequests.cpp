/*
 * Starts bundle downloads whose failure reaches onEnd as null, and returns a function that kills a
 * request only while it still exists.
 */
#include "net/BundleRequests.h"
#include "net/RequestUtil.h"

namespace pimlo {

AssetBundleRequestsImpl::Kill BundleRequests::Start(const std::string& url, int version, OnEnd onEnd) {
    Request& request = RequestUtil::AssetBundle(
        url, version, onEnd, [onEnd](TYPE_ERROR_MSG) { onEnd(nullptr); }, false);
    return [request = engine::Ref<Request>(&request)] {
        if (request) request->Kill();
    };
}

}  // namespace pimlo
