#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>
#include "core/GameTypes.h"
#include "core/config/GameRuleInfo.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// Web addresses that belong to one server, as format strings. Those that begin with "/" are on the local server.
/// "zqv" is the web service that GSStatus uses.
struct ServerInfo {
    struct Description;
    std::string name;  // "test", "qa", "live"
    std::string zqvServiceCheck, zqvFaq, zqvCoupon;
};

struct MovieInfo {
    struct Description;
    bool overrided = false;  // replaces the default movie in this build target
    std::string filename;
    bool embeded = true;  // shipped with the game; false: downloaded from the content host

    /// Returns `own` if it overrides the default, else `usual`. An empty file name is taken from `usual`.
    static MovieInfo Choose(const MovieInfo& own, const MovieInfo& usual);
};

/// Scene path for each role; empty if the build has none.
struct SceneInfo {
    struct Description;
    std::string splash, introAfterSplash, title, introAfterTitle, tutorial, lobby, gameLoading;
    std::string gameAdventure, gameAdventureBoss, gameCrazy, gameRace, gameRaceReplay;

    /// Returns the last part of the path, which is the name for World::LoadScene().
    static std::string_view GetSceneName(std::string_view path);
    std::vector<std::string> ToList() const;  // all paths that are not empty
};

/// Panel template of one build target that replaces the default one.
struct PanelInfo {
    struct Description;
    TYPE_POPUP type{};
    std::string path;  // template file; only the part from "Scene/" on is used
};

/// Store page on which players are asked to review the game.
struct ReviewInductionInfo {
    struct Description;
    std::string aosUrl, iosUrl;
    bool aosUrlFromL10N = false, iosUrlFromL10N = false;  // the URL is a key of the text table
};

/// Web page with the privacy policy.
struct PolicyInfo {
    struct Description;
    std::string url;
    bool urlFromL10N = false, openExternalBrowser = false;
};

/// Settings that differ between build targets.
class BuildTargetSpecificConfig {
public:
    struct Description;

    /// Call once at program start, before GetSpecificPanel().
    void Init();
    bool HasSpecificPanel(TYPE_POPUP type) const { return cache.contains(type); }
    /// Template path of the panel if this target replaces it, else empty.
    std::string_view GetSpecificPanel(TYPE_POPUP type) const;

    std::string target;
    bool disableIntroMovie = false, disableCutSceneMovie = false, disableCrossPromotion = false;
    bool disableFlowTutorial = false, disableStageTutorial = false;
    SceneInfo scenes;
    std::vector<PanelInfo> panels;
    std::string aosBundleId, iosBundleId;
    int guestTypeId = 0;
    std::string language, availableLanguages;  // language codes; availableLanguages is a comma-separated list
    ReviewInductionInfo review;
    PolicyInfo policy;
    std::vector<ServerInfo> servers;  // replace those of the same name in CDSettings::servers
    MovieInfo introMovie, cutSceneMovie;

private:
    std::map<TYPE_POPUP, std::string> cache;  // template paths from `panels`, built by Init()
};

/// Build configuration: servers, scenes, game rules, movies. Loaded from the content and never saved.
class CDSettings : public SingletonSO<CDSettings> {
public:
    struct Description;

    static BuildTargetSpecificConfig& config();
    static ServerInfo server();
    /// Puts the URL of the local server before an address that begins with "/".
    static std::string WholeAddress(const std::string& address);
    static bool isLiveServer();
    // ---- for build tools
    static void SetServer(int index);
    static void SetConfig(int index);
    /// Null if the mode has no rule.
    static const GameRuleItemInfo* GetGameRule(TYPE_GAME_MODE mode) { return instance().rule[mode]; }
    static inline std::string versionString;  // shown to players; set by the title scene

    std::vector<BuildTargetSpecificConfig> targets;
    int selectedConfigIdx = 0;
    std::vector<ServerInfo> servers;
    int selectedServerIdx = 0;
    GameRuleInfo rule;
    MovieInfo introMovie, cutSceneMovie;
    std::string version = "0.0.0";
    std::string bundleNo = "0";
};

}  // namespace pimlo
