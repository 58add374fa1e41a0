#pragma once
#include <map>
#include <string>
#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// What ties this build to its game server and to other services. Whoever prints any of it gives it away.
class ServiceSettings : public SingletonSO<ServiceSettings> {
    struct Description;

public:
    using Options = std::map<std::string, std::string>;
    Options AdOptions() const;
    Options AnalyticOptions() const;

    std::string requestKey;  // 16 letters, which the game server has too
    std::string textKey;     // 32 letters

    std::string adAppId, adBanner, adInterstitial, adVideo, adTestVideo;
    std::string analyticKey;
    std::string attributionKey, attributionAppId, attributionListener;

    // ---- what takes a service's place on this machine. PIMLO_FRIENDS, PIMLO_GAMES and so on win over these settings
    std::string friends = "local", games = "local";  // or "fake", who signs everybody in, or "none"
    std::string ads = "film";                        // or "late", "fails", "missing"
    std::string analytics = "file";                  // or "none"
    std::string notifications = "desktop";           // or "log"
    static std::string Chosen(const char* variable, const std::string& setting);
};

}  // namespace pimlo
