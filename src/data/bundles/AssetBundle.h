#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include "engine/template/Resources.h"

namespace pimlo {

/// Assets that were downloaded together.
class AssetBundle {
public:
    /// None for bytes that are no bundle. So far none are: everything ships with the game, and nobody packs any.
    static inline std::function<std::shared_ptr<AssetBundle>(const std::string& bytes)> Read = [](const std::string&) { return nullptr; };

    virtual ~AssetBundle() = default;
    virtual const std::string& Name() const = 0;
    virtual engine::Asset* Load(std::string_view name, const std::type_info& type) = 0;
    virtual void Unload(bool unloadAllLoadedObjects) = 0;
};

/// Who fetches bundles: the room of requests fills this in. This base has no network.
class AssetBundleRequestsImpl {
public:
    using OnEnd = std::function<void(std::shared_ptr<AssetBundle>)>;  // none: it failed
    using Kill = std::function<void()>;

    virtual ~AssetBundleRequestsImpl() = default;
    virtual bool IsCached(const std::string& /*name*/, int /*version*/) { return false; }
    /// Gives what ends the request without an answer.
    virtual Kill Start(const std::string& /*url*/, int /*version*/, OnEnd onEnd) {
        onEnd(nullptr);
        return [] {};
    }
};

struct AssetBundleRequests {
    inline static std::unique_ptr<AssetBundleRequestsImpl> impl = std::make_unique<AssetBundleRequestsImpl>();
};

}  // namespace pimlo
