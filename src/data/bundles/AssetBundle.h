#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include "engine/template/Resources.h"

namespace pimlo {

/// A set of assets that is downloaded as one file.
class AssetBundle {
public:
    /// Parses a downloaded bundle; returns null for invalid data. Replaceable: this default rejects everything, because all assets are
    /// shipped with the game so far.
    static inline std::function<std::shared_ptr<AssetBundle>(const std::string& bytes)> Read = [](const std::string&) { return nullptr; };

    virtual ~AssetBundle() = default;
    virtual const std::string& Name() const = 0;
    virtual engine::Asset* Load(std::string_view name, const std::type_info& type) = 0;
    virtual void Unload(bool unloadAllLoadedObjects) = 0;
};

/// Downloads bundles. Implemented by net/BundleRequests; this base class always fails.
class AssetBundleRequestsImpl {
public:
    using OnEnd = std::function<void(std::shared_ptr<AssetBundle>)>;  // null if the download failed
    using Kill = std::function<void()>;

    virtual ~AssetBundleRequestsImpl() = default;
    virtual bool IsCached(const std::string& /*name*/, int /*version*/) { return false; }
    /// Returns a function that cancels the request without calling `onEnd`.
    virtual Kill Start(const std::string& /*url*/, int /*version*/, OnEnd onEnd) {
        onEnd(nullptr);
        return [] {};
    }
};

struct AssetBundleRequests {
    inline static std::unique_ptr<AssetBundleRequestsImpl> impl = std::make_unique<AssetBundleRequestsImpl>();
};

}  // namespace pimlo
