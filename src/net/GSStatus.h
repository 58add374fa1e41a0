#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// What the status server tells beside the game: this base knows nothing, and says so at once.
class GSStatusImpl {
public:
    using Action = std::function<void()>;
    virtual ~GSStatusImpl() = default;
    /// Fills the picture and the links of the exit dialog. `onComplete` comes in any case: nobody is told of a failure.
    virtual void GetEndingPromotionData(Action onComplete) { onComplete(); }
    virtual bool IsReviewVersion() { return false; }  // a store looks at this build
};

class GSStatusOvix : public GSStatusImpl {
public:
    void GetEndingPromotionData(Action onComplete) override;

private:
    static constexpr const char* SSN = "1";  // the game's number at the web service
    static constexpr const char* ZONE_ID = "1";
};

struct GSStatus {
    inline static std::unique_ptr<GSStatusImpl> impl = std::make_unique<GSStatusOvix>();
};

}  // namespace pimlo
