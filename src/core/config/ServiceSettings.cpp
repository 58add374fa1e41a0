#include "core/config/ServiceSettings.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(ServiceSettings) {
    Field("requestKey", &ServiceSettings::requestKey);
    Field("textKey", &ServiceSettings::textKey);
    Field("adAppId", &ServiceSettings::adAppId);
    Field("adBanner", &ServiceSettings::adBanner);
    Field("adInterstitial", &ServiceSettings::adInterstitial);
    Field("adVideo", &ServiceSettings::adVideo);
    Field("adTestVideo", &ServiceSettings::adTestVideo);
    Field("analyticKey", &ServiceSettings::analyticKey);
    Field("attributionKey", &ServiceSettings::attributionKey);
    Field("attributionAppId", &ServiceSettings::attributionAppId);
    Field("attributionListener", &ServiceSettings::attributionListener);
}

ServiceSettings::Options ServiceSettings::AdOptions() const {
    return {{"APP_ID", adAppId}, {"BANNER", adBanner}, {"INTERSTITIAL", adInterstitial}, {"VIDEO", adVideo}, {"TEST_VIDEO", adTestVideo}};
}

ServiceSettings::Options ServiceSettings::AnalyticOptions() const { return {{"API_KEY", analyticKey}}; }

}  // namespace pimlo
