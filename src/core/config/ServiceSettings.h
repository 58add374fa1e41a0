#pragma once
#include <map>
#include <string>
#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// Keys and ids with which this build talks to its game server and other services. They are secret: never write them to a log.
class ServiceSettings : public SingletonSO<ServiceSettings> {
    struct Description;

public:
    using Options = std::map<std::string, std::string>;
    Options AdOptions() const;
    Options AnalyticOptions() const;

    std::string requestKey;  // 16 characters; the game server has the same key
    std::string textKey;     // 32 characters

    std::string adAppId, adBanner, adInterstitial, adVideo, adTestVideo;
    std::string analyticKey;
    std::string attributionKey, attributionAppId, attributionListener;

    // ---- local stand-ins for online services. The environment variables PIMLO_FRIENDS, PIMLO_GAMES etc. override these settings
    std::string friends = "local", games = "local";  // or "fake", which accepts every login, or "none"
    std::string ads = "film";                        // or "late", "fails", "missing"
    std::string analytics = "file";                  // or "none"
    std::string notifications = "desktop";           // or "log"
    /// Value of the environment variable, or `setting` if it is unset or empty.
    static std::string Chosen(const char* variable, const std::string& setting);
};

}  // namespace pimlo
