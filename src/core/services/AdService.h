#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// Films that players watch for a reward; whoever asked for one gives it. This base has none.
class AdServiceImpl {
public:
    enum class AdResultType { Error, Cancel, Success };
    using OnWatched = std::function<void(AdResultType)>;

    virtual ~AdServiceImpl() = default;
    virtual bool Available() const { return false; }        // none is being shown
    virtual bool IsFailedRequest() const { return false; }  // the last one could not be had
    virtual void Reset() {}                                 // whoever waits for a film is forgotten
    virtual void StartPrecaching() {}                       // so that the next one begins at once
    virtual void WatchAd(OnWatched onComplete) { onComplete(AdResultType::Error); }
};

struct AdService {
    inline static std::unique_ptr<AdServiceImpl> impl = std::make_unique<AdServiceImpl>();
};

}  // namespace pimlo
