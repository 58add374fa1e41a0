#include "core/services/DeviceService.h"
#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace pimlo {

std::string DeviceServiceImpl::GetCountryCode(bool recheck) {
    if (recheck || countryCode.empty()) CheckLocaleAndTimeZone();
    return countryCode;
}

std::string DeviceServiceImpl::GetLanguageCode(bool recheck) {
    if (recheck || languageCode.empty()) CheckLocaleAndTimeZone();
    return languageCode;
}

/// "ko_KR.UTF-8" is Korean in Korea. "C" and nothing at all are taken for English.
void DeviceServiceImpl::CheckLocaleAndTimeZone() {
    const char* lang = std::getenv("LANG");
    std::string locale = lang ? lang : "";
    locale = locale.substr(0, locale.find('.'));
    std::size_t cut = locale.find('_');
    bool isKnown = cut != std::string::npos;
    languageCode = isKnown ? locale.substr(0, cut) : "en";
    countryCode = isKnown ? locale.substr(cut + 1) : "US";
    if (languageCode != "zh") return;
    languageCode += "-" + countryCode;
    std::transform(languageCode.begin(), languageCode.end(), languageCode.begin(), [](unsigned char c) { return std::tolower(c); });
}

}  // namespace pimlo
