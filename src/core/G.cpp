/*
 * Holds the storage of the game's global state, starts the engine settings and services once, and
 * resets the game clock on each Init(). The second half reports errors. The log hook can run on
 * any thread, so it just queues matching messages under a mutex and raises a flag. At the end of a
 * frame ReportFaults() takes the queue, and Report() writes each fault to the log and passes texts
 * it has not seen lately to the analytics service.
 */
#include "core/G.h"
#include <algorithm>
#include <atomic>
#include <deque>
#include <mutex>
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/config/ServiceSettings.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "core/services/DeviceService.h"
#include "core/services/Upstairs.h"
#include "engine/draw/RenderSettings.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Application.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/ui/TextTable.h"

namespace pimlo {

using engine::Format;
using engine::Log;
using engine::RenderSettings;

// Not inline in the header: every file that includes it would compile their destructors again.
std::string G::API_HOST_ROOT, G::API_HOST, G::CDN_HOST;
std::shared_ptr<DUserMe> G::ME;
std::shared_ptr<DMoney> G::MONEY;
std::shared_ptr<DBattery> G::BATTERY;
std::shared_ptr<DFreeAdTickets> G::AD_TICKET;
std::shared_ptr<DBadge> G::BADGE;
std::shared_ptr<DAdventureLobby> G::LOBBY_ADV;
std::shared_ptr<DCrazyLobby> G::LOBBY_CRA;
std::shared_ptr<DRaceLobby> G::LOBBY_RAC;
std::shared_ptr<DVisit> G::VISIT;
std::shared_ptr<DPriceTable> G::PRICE;
std::shared_ptr<DSpin> G::SPIN;
std::shared_ptr<DEventList> G::EVENT;
std::shared_ptr<DFriend> G::FRIENDS;
std::shared_ptr<DReward> G::advClearReward, G::monthlyReward;
std::shared_ptr<RowRaceReward> G::prevLeagueReward;
std::vector<std::shared_ptr<DPromotionReward>> G::promotionRewards;
// A unique_ptr needs the complete EventDispatcher where it is destroyed, which is here; the
// shared_ptrs above manage with forward declarations.
std::unique_ptr<EventDispatcher> G::ED;
std::string G::mapData;
std::vector<std::string> G::mapDataList;

void G::InitEngineSetting() {
    RenderSettings::pixelLights = 0;
    RenderSettings::anisotropicFiltering = true;
    RenderSettings::antiAliasing = 0;
    RenderSettings::shadowCascades = 0;
    RenderSettings::shadowDistance = 15;
    RenderSettings::verticalSync = 0;
    RenderSettings::targetFrameRate = 60;
    RenderSettings::fog = false;
    // The player's car (layer "Default") passes through colliders that are only for ghosts.
    engine::Physics::IgnoreLayers(engine::Layers::Find("CarGhost"), engine::Layers::Find("Default"));
    // This clears isFirstInit, so once the splash scene has come through here, the Init() of later
    // scenes skips the whole function.
    InitOnLaunch();
}

void G::InitOnLaunch() {
    // A second call of InitEngineSetting() sets the render settings again, but must not start the
    // services or set the log hook twice.
    if (!isFirstInit) return;
    isFirstInit = false;
    const ServiceSettings& settings = ServiceSettings::instance();
    Upstairs::impl->InitLanguages();
    AnalyticService::impl->Init(settings.AnalyticOptions());
    Log::SetThreadedHook(&OnReceivedLogMessage);  // also called for messages of the main thread
    Constants::Init();
    engine::TextTable::SetLoader(&LoadLocalization);
    Upstairs::impl->InitPermissions();
    Upstairs::impl->InitAds(settings.AdOptions());
    Upstairs::impl->InitRecording();
    Upstairs::impl->InitPushNotifications(&OnReceivedDevicePushId);
    CDSettings::config().Init();
    Upstairs::impl->StartAttribution(settings.attributionKey, settings.attributionAppId, settings.attributionListener);
}

void G::Init() {
    Upstairs::impl->FindUiRoot();
    EventCreator::Init();
    if (isFirstInit) InitEngineSetting();
    engine::Application::SetScreenSleep(engine::Application::SYSTEM_SLEEP);
    Upstairs::impl->SetDefaultLight();
    // Assigning timeScale or isPaused also dispatches a change event, even if the value stays the
    // same; becamePaused and isReady are plain variables.
    Game::timeScale = 1;
    Game::becamePaused = false;
    Game::isReady = true;
    Game::isPaused = false;
    gameQuality = Upstairs::impl->SavedGameQuality();
}

bool G::IsKorea() { return DeviceService::impl->GetCountryCode() == "KR"; }
std::optional<std::string> G::LoadLocalization(std::string_view) { return Upstairs::impl->ReadTextTable(); }
void G::OnReceivedDevicePushId(std::string_view id) { Upstairs::impl->SetPushId(id); }

std::string G::GetBundle(int version, std::string_view bundleFile) {
    // With version 3 and the file "cars" this gives CDN_HOST followed by "bundle/android/cars_v3".
    // No slash is added, because CDN_HOST already ends in one.
    return Format("{0}bundle/android/{1}_v{2}", CDN_HOST, bundleFile, version);
}
std::string G::GetChapterMap(std::string_view mapFile) { return Format("{0}mapc/{1}.json", CDN_HOST, mapFile); }
std::string G::GetGameTrack(std::string_view mapFile) { return Format("{0}maps/{1}.json", CDN_HOST, mapFile); }

// ---- error reports: collected on any thread, sent to the analytics service on the main thread

namespace {

struct Fault {
    std::string type, condition, stackTrace;
};
std::mutex mutex;
std::vector<Fault> faults;     // still to be reported
std::atomic<bool> hasFaults;   // checked every frame without locking the mutex
// Needs no lock, unlike faults, because only Report() touches it, on the main thread.
std::deque<std::string> logs;  // the latest reports; an equal one is not sent again
thread_local bool isWriting;   // set while Report() writes to the log, so that its own lines are not collected
constexpr std::size_t logsKept = 10;

void Report(const Fault& fault) {
    std::string text = Format("{0}: {1}\n{2}", fault.type, fault.condition, fault.stackTrace);
    // The text written below contains "Stale touch" again. Without this flag the hook would queue
    // it as a new fault, and every report would cause another one in a later frame.
    isWriting = true;
    Log::Error("{}", engine::world.ActiveScene());
    Log::Error("{}", text);
    isWriting = false;
    // A repeated fault still appears in the log above, but is not sent again. The whole text is
    // compared, so the same condition with another stack trace counts as new.
    if (std::ranges::find(logs, text) != logs.end()) return;
    AnalyticService::impl->RecordCustomException(fault.type, fault.condition, fault.stackTrace);
    logs.push_back(text);
    // The eleventh different text pushes out the first, which would then be sent again if it came
    // back. A repeat does not move its text to the end.
    if (logs.size() > logsKept) logs.pop_front();
}

void ReportFaults() {
    // The flag is cleared before the queue is taken. A fault that arrives in between is either
    // taken now, leaving a harmless empty pass for the next frame, or raises the flag again;
    // clearing it afterwards could leave a fault waiting unnoticed.
    if (!hasFaults.exchange(false)) return;
    std::vector<Fault> found;
    {
        // The lock covers just the swap, so other threads that log an error do not wait while the
        // reports are written and sent.
        std::lock_guard lock(mutex);
        found.swap(faults);
    }
    for (const Fault& fault : found) Report(fault);
}
engine::FrameStep reportStep{engine::Phase::End, &ReportFaults};

}  // namespace

void G::OnReceivedLogMessage(std::string_view condition, std::string_view stackTrace, Log::Kind type) {
    bool isError = type == Log::Kind::Error, isException = type == Log::Kind::Exception;
    if (isWriting || (!isError && !isException)) return;
    auto isStale = [](std::string_view text) { return text.find("Stale touch") != text.npos; };
    // One match is enough, in the message or in its stack trace; the search is case-sensitive.
    // Other errors are dropped here and never reach the queue.
    if (!isStale(condition) && !isStale(stackTrace)) return;
    std::lock_guard lock(mutex);
    // The views are copied into strings, because the fault is read later, after this call has
    // returned.
    faults.push_back({isError ? "Error" : "Exception", std::string(condition), std::string(stackTrace)});
    hasFaults = true;
}

}  // namespace pimlo
