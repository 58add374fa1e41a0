#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// Rewarded video ads. The caller of WatchAd() grants the reward. This base class has no ads.
class AdServiceImpl {
public:
    enum class AdResultType { Error, Cancel, Success };
    using OnWatched = std::function<void(AdResultType)>;

    virtual ~AdServiceImpl() = default;
    virtual bool Available() const { return false; }        // an ad can be started now
    virtual bool IsFailedRequest() const { return false; }  // the last ad could not be loaded
    virtual void Reset() {}                                 // drops the callback of the current ad
    virtual void StartPrecaching() {}                       // loads the next ad in advance
    virtual void WatchAd(OnWatched onComplete) { onComplete(AdResultType::Error); }
};

struct AdService {
    inline static std::unique_ptr<AdServiceImpl> impl = std::make_unique<AdServiceImpl>();
};

}  // namespace pimlo
