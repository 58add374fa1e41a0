#include "core/services/DeviceService.h"
#include <algorithm>
#include <cctype>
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

void DeviceServiceImpl::CheckLocaleAndTimeZone() {
    auto [language, country] = engine::Phone::CurrentRegion();
    countryCode = country;
    languageCode = language == "zh" ? language + "-" + country : language;
    std::ranges::transform(languageCode, languageCode.begin(), [](unsigned char letter) { return std::tolower(letter); });
}

}  // namespace pimlo
