#pragma once
#include <memory>
#include <string>

namespace pimlo {

/// What the game asks of the device that it runs on. This base reads the language settings of the system.
class DeviceServiceImpl {
public:
    virtual ~DeviceServiceImpl() = default;
    /// "KR". Both are read once; `recheck` reads them again.
    std::string GetCountryCode(bool recheck = false);
    /// "ko", or a Chinese form: "zh-cn", "zh-tw".
    std::string GetLanguageCode(bool recheck = false);
    /// In the system's browser. Addresses come from servers: only web addresses open.
    virtual void OpenUrl(const std::string& address);

protected:
    virtual void CheckLocaleAndTimeZone();
    std::string countryCode, languageCode;
};

struct DeviceService {
    inline static std::unique_ptr<DeviceServiceImpl> impl = std::make_unique<DeviceServiceImpl>();
};

}  // namespace pimlo
