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

/// Where a server and the maker's web pages are; the addresses are formats. Those that begin with "/" lie on the local server.
struct ServerInfo {
    struct Description;
    std::string name;  // "test", "qa", "live"
    std::string zqvServiceCheck, zqvFaq, zqvCoupon;
};

struct MovieInfo {
    struct Description;
    bool overrided = false;  // this target has a movie of its own
    std::string filename;
    bool embeded = true;  // shipped with the game, else on the content host

    /// A build has a film of its own, or the usual one.
    static MovieInfo Choose(const MovieInfo& own, const MovieInfo& usual);
};

/// The scenes by their roles.
struct SceneInfo {
    struct Description;
    std::string splash, introAfterSplash, title, introAfterTitle, tutorial, lobby, gameLoading;
    std::string gameAdventure, gameAdventureBoss, gameCrazy, gameRace, gameRaceReplay;

    /// The last part of the path: the name to load.
    static std::string_view GetSceneName(std::string_view path);
    std::vector<std::string> ToList() const;  // those that have a path
};

/// A panel that one build has in place of the usual one.
struct PanelInfo {
    struct Description;
    TYPE_POPUP type{};
    std::string path;  // of the file; what counts begins at "/Scene/"
};

struct ReviewInductionInfo {
    struct Description;
    std::string aosUrl, iosUrl;
    bool aosUrlFromL10N = false, iosUrlFromL10N = false;  // the text is a key
};

struct PolicyInfo {
    struct Description;
    std::string url;
    bool urlFromL10N = false, openExternalBrowser = false;
};

/// What differs from build to build.
class BuildTargetSpecificConfig {
public:
    struct Description;

    /// Once, at the program's start.
    void Init();
    bool HasSpecificPanel(TYPE_POPUP type) const { return cache.contains(type); }
    /// The path of its template; empty if there is none.
    std::string_view GetSpecificPanel(TYPE_POPUP type) const;

    std::string target;
    bool disableIntroMovie = false, disableCutSceneMovie = false, disableCrossPromotion = false;
    bool disableFlowTutorial = false, disableStageTutorial = false;
    SceneInfo scenes;
    std::vector<PanelInfo> panels;
    std::string aosBundleId, iosBundleId;
    int guestTypeId = 0;
    std::string language, availableLanguages;  // codes; between commas
    ReviewInductionInfo review;
    PolicyInfo policy;
    std::vector<ServerInfo> servers;  // take the place of those with the same name
    MovieInfo introMovie, cutSceneMovie;

private:
    std::map<TYPE_POPUP, std::string> cache;  // of panels
};

/// How the game was built: servers, scenes, rules, movies. Read from the content, never written.
class CDSettings : public SingletonSO<CDSettings> {
public:
    struct Description;

    static BuildTargetSpecificConfig& config();
    static ServerInfo server();
    /// One that begins with "/" lies on the local server.
    static std::string WholeAddress(const std::string& address);
    static bool isLiveServer();
    // ---- for tools that build the game
    static void SetServer(int index);
    static void SetConfig(int index);
    /// None if the mode has no rule.
    static const GameRuleItemInfo* GetGameRule(TYPE_GAME_MODE mode) { return instance().rule[mode]; }
    static inline std::string versionString;  // for players to read; made by the title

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
