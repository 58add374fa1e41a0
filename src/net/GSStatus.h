#pragma once
#include <functional>
#include <memory>
#include <string>
#include "engine/text/Json.h"

namespace pimlo {

/// What the status server tells beside the game: whether the service is open and where its servers are, notices, links to pages.
/// This base knows the links only, and answers at once.
class GSStatusImpl {
public:
    enum class ServiceStatusCheckType { Default, Resume };
    enum class ServiceStatusResetType { Default, Store };
    enum class ExternalUrlType { Tos, TosPlainText, Privacy, PrivacyPlainText, Refund, Community };
    using Action = std::function<void()>;
    using OnReply = std::function<void(const engine::JsonValue& reply)>;

    virtual ~GSStatusImpl() = default;
    virtual bool IsReviewVersion() { return false; }  // this build is being looked at by the store: no notices
    static std::string GetExternalUrl(ExternalUrlType type);
    virtual std::string GetNoticePopupUrl() { return ""; }
    virtual std::string GetNoticeLobbyPopupUrl() { return ""; }
    virtual std::string GetFaqUrl(const std::string& /*uid*/, const std::string& /*name*/) { return ""; }

    /// The next check may be sent: at once, or after a visit to the store a minute later.
    virtual void ResetServiceStatus(ServiceStatusResetType) {}
    /// Fills the hosts in G and the versions in Constants. When the service is closed the player is told, and nobody is called back.
    virtual void CheckServiceStatus(Action onComplete, ServiceStatusCheckType) { onComplete(); }

    // ---- these call back in any case: nobody is told of a failure
    virtual void GetNoticeData(Action onComplete) { onComplete(); }              // into G::NOTICE
    virtual void GetNoticeDataLastUpdated(Action onComplete) { onComplete(); }   // how many there are, and since when
    virtual void GetEndingPromotionData(OnReply onComplete) { onComplete({}); }  // picture and links of the exit dialog, or nothing
    virtual void VerifyCoupon(std::function<void(int)> onComplete, const std::string& /*coupon*/) { onComplete(0); }
};

class GSStatusOvix : public GSStatusImpl {
public:
    bool IsReviewVersion() override { return isReviewVersion; }
    std::string GetNoticePopupUrl() override { return PageUrl("list.php"); }
    std::string GetNoticeLobbyPopupUrl() override { return PageUrl("lobbylist.php"); }
    std::string GetFaqUrl(const std::string& uid, const std::string& name) override;
    void ResetServiceStatus(ServiceStatusResetType type) override;
    void CheckServiceStatus(Action onComplete, ServiceStatusCheckType type) override;
    void GetNoticeData(Action onComplete) override;
    void GetNoticeDataLastUpdated(Action onComplete) override;
    void GetEndingPromotionData(OnReply onComplete) override;
    void VerifyCoupon(std::function<void(int)> onComplete, const std::string& coupon) override;

private:
    static constexpr const char* SSN = "1";  // the game's number at the web service
    static constexpr const char *FILE_NO = "0", *ZONE_ID = "1", *WORLD_ID = "1";
    static constexpr int BETWEEN_CHECKS = 60;  // seconds

    bool MayCheck(ServiceStatusCheckType type) const;
    void OnStatus(const std::string& text);
    bool OpenService(const engine::JsonValue& reply);
    std::string PageUrl(const char* page) const;

    bool isReviewVersion = false;
    bool isFirst = true;                // no check has succeeded yet
    bool updated = false;               // one has, and nothing has been reset since
    std::int64_t nextRequestTime = -1;  // Unix seconds
    Action onCompleteCheckServiceStatus;
};

struct GSStatus {
    using ServiceStatusCheckType = GSStatusImpl::ServiceStatusCheckType;
    using ServiceStatusResetType = GSStatusImpl::ServiceStatusResetType;
    using ExternalUrlType = GSStatusImpl::ExternalUrlType;
    inline static std::unique_ptr<GSStatusImpl> impl = std::make_unique<GSStatusOvix>();
};

}  // namespace pimlo
