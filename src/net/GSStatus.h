#pragma once
#include <functional>
#include <memory>
#include <string>
#include "engine/base/Object.h"
#include "engine/text/Json.h"
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

/// Information from the status server: whether the service is open, where its servers are, notices, and links to web pages.
/// This base class only knows the links and calls back at once.
class GSStatusImpl {
public:
    enum class ServiceStatusCheckType { Default, Resume };
    enum class ServiceStatusResetType { Default, Store };
    enum class ExternalUrlType { Tos, TosPlainText, Privacy, PrivacyPlainText, Refund, Community };
    using Action = std::function<void()>;
    using OnReply = std::function<void(const engine::JsonValue& reply)>;

    virtual ~GSStatusImpl() = default;
    virtual bool IsReviewVersion() { return false; }  // the store is reviewing this build: notices are hidden
    static std::string GetExternalUrl(ExternalUrlType type);
    virtual std::string GetNoticePopupUrl() { return ""; }
    virtual std::string GetNoticeLobbyPopupUrl() { return ""; }
    virtual std::string GetFaqUrl(const std::string& /*uid*/, const std::string& /*name*/) { return ""; }

    /// Default: allows another check. Store: the player visits the store; no check is sent for a minute.
    virtual void ResetServiceStatus(ServiceStatusResetType) {}
    /// Updates the hosts in G and the versions in Constants. If the service is closed, a popup says so and `onComplete` is not called.
    virtual void CheckServiceStatus(Action onComplete, ServiceStatusCheckType) { onComplete(); }

    // ---- these always call back; failures are ignored
    virtual void GetNoticeData(Action onComplete) { onComplete(); }              // fills G::NOTICE
    virtual void GetNoticeDataLastUpdated(Action onComplete) { onComplete(); }   // number and latest time of the notices, see DNoticeList
    virtual void GetEndingPromotionData(OnReply onComplete) { onComplete({}); }  // picture and links of the exit dialog, or null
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
    static constexpr const char* SSN = "1";  // number of this game on the web service
    static constexpr const char *FILE_NO = "0", *ZONE_ID = "1", *WORLD_ID = "1";
    static constexpr int BETWEEN_CHECKS = 60;  // seconds

    bool MayCheck(ServiceStatusCheckType type) const;
    void OnStatus(const std::string& text);
    void Tell(TYPE_ERROR_MSG kind, const std::string& message = "");
    bool OpenService(const engine::JsonValue& reply);
    std::string PageUrl(const char* page) const;

    bool isReviewVersion = false;
    bool isFirst = true;          // no check has succeeded yet
    bool updated = false;         // a check has succeeded since the last reset
    double nextRequestTime = -1;  // real time: unlike the date, it cannot be set back
    Action onCompleteCheckServiceStatus;
    engine::Ref<engine::SceneObject> notice;  // says why the game cannot go on, until the next check
};

struct GSStatus {
    using ServiceStatusCheckType = GSStatusImpl::ServiceStatusCheckType;
    using ServiceStatusResetType = GSStatusImpl::ServiceStatusResetType;
    using ExternalUrlType = GSStatusImpl::ExternalUrlType;
    inline static std::unique_ptr<GSStatusImpl> impl = std::make_unique<GSStatusOvix>();
};

}  // namespace pimlo
