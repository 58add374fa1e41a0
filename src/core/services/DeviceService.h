#pragma once
#include <functional>
#include <memory>
#include <string>

namespace pimlo {

/// What the game asks of the device that it runs on: where it is, what it speaks, what is installed on it.
class DeviceServiceImpl {
public:
    virtual ~DeviceServiceImpl() = default;
    // ---- read once; `recheck` reads them again
    std::string GetCountryCode(bool recheck = false);                         // "KR"
    std::string GetLanguageCode(bool recheck = false);                        // "ko", or a Chinese form: "zh-cn", "zh-tw"
    std::string GetTimeZoneId(bool recheck = false);                          // "Asia/Seoul"
    std::string GetCurrencyCode(bool = false) const { return currencyCode; }  // "" until a shop has told it
    void SetCurrencyCode(std::string code) { currencyCode = std::move(code); }

    /// In the system's browser. Addresses come from servers: only web addresses open.
    virtual void OpenUrl(const std::string& address);
    virtual bool IsInstalled(const std::string& bundleId);
    virtual std::string GetMarketURL(const std::string& bundleId);
    virtual std::string GetMarketReviewURL(const std::string& bundleId) { return GetMarketURL(bundleId); }
    virtual std::string GetApplicationID();
    virtual std::string GetApplicationName();
    virtual std::string GetApplicationVersion();
    virtual void SetClipboard(const std::string& content);

protected:
    virtual void CheckLocaleAndTimeZone();
    /// "zh" and "TW" are "zh-tw", and so are all who write as there.
    static std::string LanguageCode(std::string language, const std::string& country);
    std::string countryCode, languageCode, currencyCode, timeZoneId;
};

struct DeviceService {
    inline static std::unique_ptr<DeviceServiceImpl> impl = std::make_unique<DeviceServiceImpl>();

    static bool CanUseInternet();
    static std::string GetDeviceType();  // the platform's code in every request

    // ---- made once for each installation, and kept
    static constexpr const char* UNIQUE_ID = "_K7_";  // the preference that keeps it
    static std::string GetUniqueIdentifier();         // 32 hexadecimal digits
    static std::string GetAdvertisingIdentifier();    // "" until one was asked for
    static void RequestAdvertisingIdentifier(const std::function<void(const std::string&)>& callback, bool forceRequest);

    // ---- outside of the game
    static void OpenUrl(const std::string& address) { impl->OpenUrl(address); }
    static void OpenMarket() { OpenMarket(impl->GetApplicationID()); }
    static void OpenMarket(const std::string& bundleId) { impl->OpenUrl(impl->GetMarketURL(bundleId)); }
    static void OpenMarketForReview() { impl->OpenUrl(impl->GetMarketReviewURL(impl->GetApplicationID())); }
};

}  // namespace pimlo
