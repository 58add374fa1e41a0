#pragma once
#include <functional>
#include <memory>
#include <string>

namespace pimlo {

/// Information about the device: region, language, installed programs.
class DeviceServiceImpl {
public:
    virtual ~DeviceServiceImpl() = default;
    // ---- region and language. Read at the first call; `recheck` reads them again
    std::string GetCountryCode(bool recheck = false);                         // "KR"
    std::string GetLanguageCode(bool recheck = false);                        // "ko"; for Chinese "zh-cn" or "zh-tw"
    std::string GetTimeZoneId(bool recheck = false);                          // "Asia/Seoul"
    std::string GetCurrencyCode(bool = false) const { return currencyCode; }  // "" until SetCurrencyCode()
    void SetCurrencyCode(std::string code) { currencyCode = std::move(code); }

    /// Opens the system's browser. Refuses anything but web and store addresses, because addresses come from servers.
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
    /// Lower-case language code. All Chinese variants become "zh-tw" (traditional) or "zh-cn" (simplified).
    static std::string LanguageCode(std::string language, const std::string& country);
    std::string countryCode, languageCode, currencyCode, timeZoneId;
};

struct DeviceService {
    inline static std::unique_ptr<DeviceServiceImpl> impl = std::make_unique<DeviceServiceImpl>();

    static bool CanUseInternet();
    static std::string GetDeviceType();  // platform code that is sent with every request

    // ---- ids, created once per installation and saved
    static constexpr const char* UNIQUE_ID = "_K7_";  // preferences key of the id
    static std::string GetUniqueIdentifier();         // 32 hexadecimal digits
    static std::string GetAdvertisingIdentifier();    // "" until the first RequestAdvertisingIdentifier()
    static void RequestAdvertisingIdentifier(const std::function<void(const std::string&)>& callback, bool forceRequest);

    // ---- browser and store
    static void OpenUrl(const std::string& address) { impl->OpenUrl(address); }
    static void OpenMarket() { OpenMarket(impl->GetApplicationID()); }
    static void OpenMarket(const std::string& bundleId) { impl->OpenUrl(impl->GetMarketURL(bundleId)); }
    static void OpenMarketForReview() { impl->OpenUrl(impl->GetMarketReviewURL(impl->GetApplicationID())); }
};

}  // namespace pimlo
