#pragma once
#include "data/bundles/AssetBundle.h"

namespace pimlo {

/// Fetches bundles from the content host. None is kept on the device.
struct BundleRequests : AssetBundleRequestsImpl {
    Kill Start(const std::string& url, int version, OnEnd onEnd) override;
};

}  // namespace pimlo
