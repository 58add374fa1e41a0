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

/// The state that outlives scenes: what the server told, what is selected, and what one scene leaves for the next.
class G {
public:
    // ---- hosts, told by the service status check; the content host ends in "/"
    static inline std::string API_HOST_ROOT, API_HOST, CDN_HOST;
    static inline int TUTORIAL_CAR_PID = 1;
    static inline float FONT_LOAD_PROGRESS = 0;  // 0..1

    // ---- what the server told. The first two are there from the start, the others from the title on
    static std::shared_ptr<DServerTime> SERVER_TIME;  // these two are made in net/records, where their classes are known
    static std::shared_ptr<DNoticeList> NOTICE;
    static inline std::shared_ptr<DUserMe> ME;  // none: not logged in
    static inline std::shared_ptr<DMoney> MONEY;
    static inline std::shared_ptr<DBattery> BATTERY;
    static inline std::shared_ptr<DFreeAdTickets> AD_TICKET;
    static inline std::shared_ptr<DBadge> BADGE;
    static inline std::shared_ptr<DAdventureLobby> LOBBY_ADV;
    static inline std::shared_ptr<DCrazyLobby> LOBBY_CRA;
    static inline std::shared_ptr<DRaceLobby> LOBBY_RAC;
    static inline std::shared_ptr<DVisit> VISIT;
    static inline std::shared_ptr<DPriceTable> PRICE;
    static inline std::shared_ptr<DSpin> SPIN;
    static inline std::shared_ptr<DEventList> EVENT;
    static inline std::shared_ptr<DFriend> FRIENDS;

    // ---- selected
    static inline int chapterId = 0;
    static inline int stageId = 1;
    static inline int curPlayingAdvStage = 0;  // none: 0
    static inline TYPE_BATTERY batteryType = TYPE_BATTERY::normal;

    // ---- left for the lobby: how to begin, and what to open. It clears them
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
    static inline bool isFirstAccessRegist = false;  // a new account
    static inline LobbySceneType lobbyBeginType = LobbySceneType::Stage;

    static inline std::shared_ptr<DReward> advClearReward;
    static inline bool leagueRestart = false;
    static inline bool leagueRewardOpen = false;
    static inline std::shared_ptr<RowRaceReward> prevLeagueReward;
    static inline int prevLeagueScore = 0;
    static inline int prevLeagueRank = 0;
    static inline std::shared_ptr<DReward> monthlyReward;
    static inline std::vector<std::shared_ptr<DPromotionReward>> promotionRewards;

    // ---- run-time switches
    static std::unique_ptr<EventDispatcher> ED;  // the current scene's; none between scenes
    static inline float gameQuality = 1;
    static inline CTSType ctsAnimType = CTSType::Original;
    static inline CTSType ctsParticleType = CTSType::Original;
    static inline std::string mapData;                   // of the game that starts
    static inline std::vector<std::string> mapDataList;  // its records
    static inline bool isFirstInit = true;
    static inline bool isFirstLoaded = true;  // systems report a return that none had left for, once
    static inline bool isLockedCSS = false;   // the title checks the service itself: pause and resume leave that alone

    /// Engine settings and the start of the application, once. The splash scene calls it; other scenes call Init.
    static void InitEngineSetting();
    static void InitOnLaunch();
    static void Init();

    /// Between scenes there is nobody to hear it. Who sends an event includes what makes it: EventCreator.
    template <class E>
    static void DispatchEvent(E& e);

    static bool IsKorea();
    /// The UI toolkit's text table, whatever path it asks for.
    static std::optional<std::string> LoadLocalization(std::string_view path);
    static void OnReceivedDevicePushId(std::string_view id);
    /// Hears what is logged; errors of touches that had gone stale are reported to the makers.
    static void OnReceivedLogMessage(std::string_view condition, std::string_view stackTrace, engine::Log::Kind type);

    // ---- addresses on the content host
    static std::string GetBundle(int version, std::string_view bundleFile);
    static std::string GetChapterMap(std::string_view mapFile);
    static std::string GetGameTrack(std::string_view mapFile);
};

}  // namespace pimlo
