/*
 * Gathers service ids into option maps under fixed key names and lets the environment override
 * single settings.
 */
#include "core/config/ServiceSettings.h"
#include <cstdlib>
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(ServiceSettings) {
    FIELDS(requestKey, textKey, adAppId, adBanner, adInterstitial, adVideo, adTestVideo, analyticKey, attributionKey, attributionAppId,
           attributionListener, friends, games, ads, analytics, notifications);
}

std::string ServiceSettings::Chosen(const char* variable, const std::string& setting) {
    const char* own = std::getenv(variable);
    // The null test has to come first, because an unset variable gives a null pointer. The result
    // is a copy, independent of later changes to the environment.
    return own && *own ? own : setting;
}

ServiceSettings::Options ServiceSettings::AdOptions() const {
    return {{"APP_ID", adAppId}, {"BANNER", adBanner}, {"INTERSTITIAL", adInterstitial}, {"VIDEO", adVideo}, {"TEST_VIDEO", adTestVideo}};
}

ServiceSettings::Options ServiceSettings::AnalyticOptions() const { return {{"API_KEY", analyticKey}}; }

}  // namespace pimlo
