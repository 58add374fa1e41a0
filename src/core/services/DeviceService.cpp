#include "core/services/DeviceService.h"
#include <algorithm>
#include <cctype>
#include "engine/base/Log.h"
#include "engine/phone/Phone.h"

namespace pimlo {

std::string DeviceServiceImpl::GetCountryCode(bool recheck) {
    if (recheck || countryCode.empty()) CheckLocaleAndTimeZone();
    return countryCode;
}

std::string DeviceServiceImpl::GetLanguageCode(bool recheck) {
    if (recheck || languageCode.empty()) CheckLocaleAndTimeZone();
    return languageCode;
}

void DeviceServiceImpl::OpenUrl(const std::string& address) {
    static constexpr const char* allowed[] = {"https://", "http://", "market://"};
    bool isWeb = std::ranges::any_of(allowed, [&](const char* scheme) { return address.starts_with(scheme); });
    isWeb ? void(engine::Phone::OpenAddress(address)) : engine::Log::Warn("No web address: \"{}\"", address);
}

void DeviceServiceImpl::CheckLocaleAndTimeZone() {
    auto [language, country] = engine::Phone::CurrentRegion();
    countryCode = country;
    languageCode = language == "zh" ? language + "-" + country : language;
    std::ranges::transform(languageCode, languageCode.begin(), [](unsigned char letter) { return std::tolower(letter); });
}

}  // namespace pimlo
