#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "core/GameTypes.h"
#include "engine/base/Log.h"

namespace pimlo {

class EventDispatcher;
struct DAdventureLobby;
struct DBadge;
struct DBattery;
struct DCrazyLobby;
struct DEventList;
struct DFreeAdTickets;
struct DFriend;
struct DMoney;
struct DNoticeList;
struct DPriceTable;
struct DPromotionReward;
struct DRaceLobby;
struct DReward;
struct DServerTime;
struct DSpin;
struct DUserMe;
struct DVisit;
struct RowRaceReward;

/// Global state that survives scene changes: records from the server, the current selection, and what one scene passes to the next.
class G {
public:
    // ---- hosts, set by the service status check; CDN_HOST ends in "/"
    static std::string API_HOST_ROOT, API_HOST, CDN_HOST;
    static inline int TUTORIAL_CAR_PID = 1;
    static inline float FONT_LOAD_PROGRESS = 0;  // download progress of a font bundle, 0..1

    // ---- records received from the server. SERVER_TIME and NOTICE always exist, the others from the title scene on
    static std::shared_ptr<DServerTime> SERVER_TIME;  // these two are defined in net/records, where their types are complete
    static std::shared_ptr<DNoticeList> NOTICE;
    static std::shared_ptr<DUserMe> ME;  // null while not logged in
    static std::shared_ptr<DMoney> MONEY;
    static std::shared_ptr<DBattery> BATTERY;
    static std::shared_ptr<DFreeAdTickets> AD_TICKET;
    static std::shared_ptr<DBadge> BADGE;
    static std::shared_ptr<DAdventureLobby> LOBBY_ADV;
    static std::shared_ptr<DCrazyLobby> LOBBY_CRA;
    static std::shared_ptr<DRaceLobby> LOBBY_RAC;
    static std::shared_ptr<DVisit> VISIT;
    static std::shared_ptr<DPriceTable> PRICE;
    static std::shared_ptr<DSpin> SPIN;
    static std::shared_ptr<DEventList> EVENT;
    static std::shared_ptr<DFriend> FRIENDS;

    // ---- current selection
    static inline int chapterId = 0;
    static inline int stageId = 1;
    static inline int curPlayingAdvStage = 0;  // 0 = none
    static inline TYPE_BATTERY batteryType = TYPE_BATTERY::normal;

    // ---- for the next lobby scene: where to start and what to open. The lobby resets them
    static inline bool fromTitle = false;
    static inline bool openNoticeAndEvent = false;
    static inline bool openStageReadyPopup = false;
    static inline bool openCrazyReadyPopup = false;
    static inline bool openReadyPopupRace5 = false;
    static inline bool openReadyPopupRace2 = false;
    static inline bool openRaceReplay = false;
    static inline bool isNewAdvStageOpen = false;
    static inline bool isNewAdvChapterOpen = false;
    static inline bool isFinalStageCleardFirst = false;
    static inline bool showStageUnlock = false;
    static inline bool showStageChange = false;
    static inline bool isAdvRetry = false;
    static inline bool isAdvNextStage = false;
    static inline bool isFirstAccessRegist = false;  // the account was just created
    static inline LobbySceneType lobbyBeginType = LobbySceneType::Stage;

    static std::shared_ptr<DReward> advClearReward;
    static inline bool leagueRestart = false;
    static inline bool leagueRewardOpen = false;
    static std::shared_ptr<RowRaceReward> prevLeagueReward;
    static inline int prevLeagueScore = 0;
    static inline int prevLeagueRank = 0;
    static std::shared_ptr<DReward> monthlyReward;
    static std::vector<std::shared_ptr<DPromotionReward>> promotionRewards;

    // ---- run-time switches
    static std::unique_ptr<EventDispatcher> ED;  // events of the current scene; null between scenes
    static inline float gameQuality = 1;
    static inline CTSType ctsAnimType = CTSType::Original;
    static inline CTSType ctsParticleType = CTSType::Original;
    static std::string mapData;                   // map text of the run that is about to start
    static std::vector<std::string> mapDataList;  // the same text, split into records
    static inline bool isFirstInit = true;
    static inline bool isFirstLoaded = true;  // the first resume event has no pause before it and is ignored
    static inline bool isLockedCSS = false;   // the title scene checks the service status itself; pause and resume must not

    /// Applies the render settings and starts the services. Called by the splash scene, or else by the first Init().
    static void InitEngineSetting();
    static void InitOnLaunch();
    /// Called first by every scene except splash and movies. Finds the UI root, resets the game clock and reads the game quality.
    static void Init();

    /// Sends the event to the current scene's listeners; does nothing between scenes. Callers must include EventCreator.h.
    template <class E>
    static void DispatchEvent(E& e);

    static bool IsKorea();
    /// Loader for engine::TextTable. Always returns the text table of the game, whatever the path.
    static std::optional<std::string> LoadLocalization(std::string_view path);
    static void OnReceivedDevicePushId(std::string_view id);
    /// Log hook, called on any thread. Reports errors about stale touches to the analytics service.
    static void OnReceivedLogMessage(std::string_view condition, std::string_view stackTrace, engine::Log::Kind type);

    // ---- URLs on the content host
    static std::string GetBundle(int version, std::string_view bundleFile);
    static std::string GetChapterMap(std::string_view mapFile);
    static std::string GetGameTrack(std::string_view mapFile);
};

}  // namespace pimlo
