#pragma once
#include "data/bundles/AssetBundle.h"

namespace pimlo {

/// Downloads bundles from the content host. They are not cached on the device.
struct BundleRequests : AssetBundleRequestsImpl {
    Kill Start(const std::string& url, int version, OnEnd onEnd) override;
};

}  // namespace pimlo
