/*
 * Answers questions about the device, mostly through engine::Phone, and adds normalising, caching
 * and saving. CheckLocaleAndTimeZone() fills country, language and time zone together; their
 * getters call it when their own value is empty or a recheck is wanted. The unique id is generated
 * once and kept in Preferences, and the advertising id is a saved copy of it.
 */
#include "core/services/DeviceService.h"
#include <algorithm>
#include <cctype>
#include <cstdlib>
#include "core/cipher/ConvertUtil.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/text/Hash.h"
#include "engine/web/WebRequest.h"

namespace pimlo {

using engine::Phone;
using engine::Preferences;

// ---- region and language

static std::string Lower(std::string text) {
    // Takes unsigned char because std::tolower() is undefined for negative values. "zh_TW" becomes
    // "zh-tw".
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return letter == '_' ? '-' : std::tolower(letter); });
    return text;
}

std::string DeviceServiceImpl::LanguageCode(std::string language, const std::string& country) {
    language = Lower(language);
    if (!language.starts_with("zh")) return language;
    // Only a bare "zh" needs the country: with "TW" it becomes "zh-tw", with no country it ends as
    // "zh-cn". A script in the code outweighs the region, so "zh-hans-hk" matches nothing in the
    // list and gives "zh-cn". Other languages have returned already and keep their region, as in
    // "en-us".
    if (language == "zh" && !country.empty()) language += "-" + Lower(country);
    static constexpr std::string_view traditional[] = {"zh-hk", "zh-tw", "zh-mo"};
    const bool isTraditional = language.starts_with("zh-hant") || std::ranges::find(traditional, language) != std::end(traditional);
    return isTraditional ? "zh-tw" : "zh-cn";
}

/// The environment variable PIMLO_COUNTRY overrides the country, to test what players see there.
void DeviceServiceImpl::CheckLocaleAndTimeZone() {
    const auto [language, country] = Phone::CurrentRegion();
    const char* elsewhere = std::getenv("PIMLO_COUNTRY");
    countryCode = elsewhere && *elsewhere ? elsewhere : country;
    std::ranges::transform(countryCode, countryCode.begin(), [](unsigned char letter) { return std::toupper(letter); });
    // Uses the system's country, not the override: PIMLO_COUNTRY=TW changes countryCode but leaves
    // a bare "zh" on a device set to CN at "zh-cn".
    languageCode = LanguageCode(language, country);
    timeZoneId = Phone::TimeZone();
}

std::string DeviceServiceImpl::GetCountryCode(bool recheck) {
    // A recheck here refreshes the language and time zone as well. A country that stays empty is
    // looked up again at the next call.
    if (recheck || countryCode.empty()) CheckLocaleAndTimeZone();
    return countryCode;
}

std::string DeviceServiceImpl::GetLanguageCode(bool recheck) {
    if (recheck || languageCode.empty()) CheckLocaleAndTimeZone();
    return languageCode;
}

std::string DeviceServiceImpl::GetTimeZoneId(bool recheck) {
    if (recheck || timeZoneId.empty()) CheckLocaleAndTimeZone();
    return timeZoneId;
}

// ---- programs

void DeviceServiceImpl::OpenUrl(const std::string& address) {
    static constexpr const char* allowed[] = {"https://", "http://", "market://"};
    if (address.empty()) return;
    bool isWeb = std::ranges::any_of(allowed, [&](const char* scheme) { return address.starts_with(scheme); });
    if (!isWeb) return engine::Log::Warn("No web address: \"{}\"", address);
    Phone::OpenAddress(address);
}

bool DeviceServiceImpl::IsInstalled(const std::string& bundleId) { return Phone::IsInstalled(bundleId); }
std::string DeviceServiceImpl::GetMarketURL(const std::string& bundleId) { return "market://details?id=" + engine::UrlEscape(bundleId); }
std::string DeviceServiceImpl::GetApplicationID() { return Phone::APPLICATION_ID; }
std::string DeviceServiceImpl::GetApplicationName() { return Phone::APPLICATION_NAME; }
std::string DeviceServiceImpl::GetApplicationVersion() { return Phone::APPLICATION_VERSION; }
void DeviceServiceImpl::SetClipboard(const std::string& content) { Phone::SetClipboard(content); }

bool DeviceService::CanUseInternet() { return engine::WebRequest::IsNetworkReachable(); }
std::string DeviceService::GetDeviceType() { return Phone::PLATFORM_CODE; }

// ---- ids

static constexpr const char* ADVERTISING_ID = "_ADID_";

std::string DeviceService::GetUniqueIdentifier() {
    std::string id = Preferences::GetString(UNIQUE_ID);
    if (!id.empty()) return id;
    // The random parts make each result different, so it must be saved before it is returned. If
    // the preferences are cleared, the device gets a new id.
    id = ConvertUtil::MD5(engine::Hex(engine::RandomBytes(16)) + engine::RandomId() + Phone::Model() + Phone::SystemName());
    Preferences::SetString(UNIQUE_ID, id);
    return id;
}

std::string DeviceService::GetAdvertisingIdentifier() { return Preferences::GetString(ADVERTISING_ID); }

/// Desktop machines have no advertising id: the device id is used instead.
void DeviceService::RequestAdvertisingIdentifier(const std::function<void(const std::string&)>& callback, bool forceRequest) {
    // Forcing writes the unique id again, which gives the same value as long as that id is still
    // saved. The callback runs before this method returns.
    if (forceRequest || !Preferences::Has(ADVERTISING_ID)) Preferences::SetString(ADVERTISING_ID, GetUniqueIdentifier());
    callback(GetAdvertisingIdentifier());
}

}  // namespace pimlo
