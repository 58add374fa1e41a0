/*
 * Turns the loaded build configuration into answers for the rest of the game. The record
 * descriptions at the top name the fields that are loaded; after that, config() and server() look
 * up the selected target and server by index in the shared settings object. server() lets the
 * target replace a server of the same name and then completes local addresses. The panel lookup
 * reads a map that Init() builds from the loaded list, so Init() has to run after loading.
 */
#include "core/config/CDSettings.h"
#include <cassert>
#include <cstdlib>
#include "engine/base/Log.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(ServerInfo) { FIELDS(name, zqvServiceCheck, zqvFaq, zqvCoupon); }

DESCRIBE_RECORD(MovieInfo) { FIELDS(overrided, filename, embeded); }

DESCRIBE_RECORD(SceneInfo) {
    FIELDS(splash, introAfterSplash, title, introAfterTitle, tutorial, lobby, gameLoading, gameAdventure, gameAdventureBoss, gameCrazy,
           gameRace, gameRaceReplay);
}

DESCRIBE_RECORD(PanelInfo) { FIELDS(type, path); }

DESCRIBE_RECORD(ReviewInductionInfo) { FIELDS(aosUrl, aosUrlFromL10N, iosUrl, iosUrlFromL10N); }

DESCRIBE_RECORD(PolicyInfo) { FIELDS(url, urlFromL10N, openExternalBrowser); }

// The private member `cache` is left out because Init() derives it from `panels`.
DESCRIBE_RECORD(BuildTargetSpecificConfig) {
    using Config = BuildTargetSpecificConfig;
    Field("target", &Config::target);
    Field("disableIntroMovie", &Config::disableIntroMovie);
    Field("disableCutSceneMovie", &Config::disableCutSceneMovie);
    Field("disableCrossPromotion", &Config::disableCrossPromotion);
    Field("disableFlowTutorial", &Config::disableFlowTutorial);
    Field("disableStageTutorial", &Config::disableStageTutorial);
    Field("scenes", &Config::scenes);
    Field("panels", &Config::panels);
    Field("aosBundleId", &Config::aosBundleId);
    Field("iosBundleId", &Config::iosBundleId);
    Field("guestTypeId", &Config::guestTypeId);
    Field("language", &Config::language);
    Field("availableLanguages", &Config::availableLanguages);
    Field("review", &Config::review);
    Field("policy", &Config::policy);
    Field("servers", &Config::servers);
    Field("introMovie", &Config::introMovie);
    Field("cutSceneMovie", &Config::cutSceneMovie);
}

DESCRIBE_RECORD(CDSettings) {
    FIELDS(targets, selectedConfigIdx, servers, selectedServerIdx, rule, introMovie, cutSceneMovie, version, bundleNo);
}

MovieInfo MovieInfo::Choose(const MovieInfo& own, const MovieInfo& usual) {
    // The whole record is taken, so `embeded` comes from `own` even if the next line borrows the
    // file name. An own movie with an empty name and embeded=false thus yields the usual name, but
    // as a download.
    MovieInfo chosen = own.overrided ? own : usual;
    if (chosen.filename.empty()) chosen.filename = usual.filename;
    return chosen;
}

// Without a slash, rfind() gives npos and npos + 1 is 0, so the whole path is returned. The result
// is a view into `path` and must not outlive that text.
std::string_view SceneInfo::GetSceneName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::vector<std::string> SceneInfo::ToList() const {
    std::vector<std::string> paths;
    for (const std::string& path : {splash, introAfterSplash, title, introAfterTitle, tutorial, lobby, gameLoading, gameAdventure,
                                    gameAdventureBoss, gameCrazy, gameRace, gameRaceReplay}) {
        if (!path.empty()) paths.push_back(path);
    }
    return paths;
}

void BuildTargetSpecificConfig::Init() {
    // Makes a repeated call rebuild the map. If `panels` lists a type twice, the later entry wins.
    cache.clear();
    for (const PanelInfo& panel : panels) {
        std::size_t scene = panel.path.find("/Scene/");
        assert(scene != std::string::npos && "the panels of the build configuration lie below a folder \"Scene\"");
        std::string path = panel.path.substr(scene + 1);
        // Cuts at the first dot: "Assets/Scene/Popup/Login.prefab" becomes "Scene/Popup/Login".
        cache[panel.type] = path.substr(0, path.find('.'));
    }
}

std::string_view BuildTargetSpecificConfig::GetSpecificPanel(TYPE_POPUP type) const {
    auto found = cache.find(type);
    // The view points into `cache`, so it is invalid after the next Init().
    return found == cache.end() ? std::string_view() : found->second;
}

// at() throws std::out_of_range if the index fits no target.
BuildTargetSpecificConfig& CDSettings::config() { return instance().targets.at(instance().selectedConfigIdx); }

/// URL of the local server. The start script passes it in PIMLO_SERVER, because the port varies.
static std::string LocalServer() {
    const char* address = std::getenv("PIMLO_SERVER");
    return address ? address : "http://127.0.0.1:20000";
}

std::string CDSettings::WholeAddress(const std::string& address) { return address.starts_with('/') ? LocalServer() + address : address; }

ServerInfo CDSettings::server() {
    // Works on a copy, so that completing the addresses does not alter the shared settings.
    ServerInfo server = instance().servers.at(instance().selectedServerIdx);
    for (const ServerInfo& own : config().servers) {
        if (own.name != server.name) continue;
        // Replaces the record as a whole: an address left empty in the target's entry stays empty
        // and is not filled from the general one.
        server = own;
        break;
    }
    for (std::string* address : {&server.zqvServiceCheck, &server.zqvFaq, &server.zqvCoupon}) *address = WholeAddress(*address);
    return server;
}

void CDSettings::SetServer(int index) {
    engine::Log::Info("[CDSettings] SetServer(index={}) , selectedServerIdx={}", index, instance().selectedServerIdx);
    // The index is not checked here; a bad one shows up as an exception in server() or
    // isLiveServer().
    instance().selectedServerIdx = index;
}

void CDSettings::SetConfig(int index) {
    engine::Log::Info("[CDSettings] SetConfig(index={}) , selectedConfigIdx={}", index, instance().selectedConfigIdx);
    instance().selectedConfigIdx = index;
}

bool CDSettings::isLiveServer() { return instance().servers.at(instance().selectedServerIdx).name == "live"; }

}  // namespace pimlo
