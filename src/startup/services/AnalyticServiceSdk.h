#pragma once
#include <map>
#include "core/services/AnalyticService.h"

namespace pimlo {

/// Writes every event as a line of JSON into a file in the player's data folder. Sends nothing anywhere.
class AnalyticServiceSdk : public AnalyticServiceImpl {
public:
    static constexpr const char* FILE = "analytics.jsonl";
    static constexpr std::size_t MOST = 1 << 20;  // bytes; a larger file is renamed to ".old", replacing the last one

    void Init(const Parameters& options) override;
    void SetUserId(Text uid, Text name) override;
    void TrackClientError(Text code, Text where, Text desc) override;
    void TrackServerError(Text code, Text where, Text desc) override;
    void RecordCustomException(Text name, Text reason, Text stackTrace) override;
    void TrackCustomEvent(Text name, const Parameters&) override { Log(name); }
    void TrackPage(Text page) override { Log("PAGE_VIEW", {{"cid", Of(page)}}); }
    void TrackLogin(Text platformType, Text gameId) override;
    void TrackPromotionClickDownload(Text appId) override { Log("PROMOTION_CLICK", {{"cid", Of(appId)}}); }
    void TrackPromotionInstalled(Text appId) override { Log("PROMOTION_INSTALLED", {{"cid", Of(appId)}}); }
    void TrackSocial(Text action, int amount) override;
    void TrackWatch(Text scene, Text code) override { LogWatch("WATCH", scene, code); }
    void TrackWatchComplete(Text scene, Text code) override { LogWatch("WATCH_COMPLETE", scene, code); }
    void TrackBuy(Text name, int amount, Text where) override;
    void TrackBuyComplete(Text name, int amount, Text where) override;
    void TrackUse(Text name, int amount, Text where) override;
    void TrackUIFlowTutorial(int tutorialId) override;
    void TrackUIStageTutorial(int stageId) override;
    void TrackInGameTutorial(int stageId, int tutorialId) override;
    void TrackInGameTutorialStart(int stageId, int tutorialId) override;
    void TrackInGameTutorialEnd(int stageId, int tutorialId) override;
    void TrackAdventurePlaying(int stageId) override;
    void TrackAdventureClear(int stageId, bool clear, int score, int time, int star, Text mission) override;
    void TrackCrazyPlaying(int crazyId, int step) override;
    void TrackCrazyClear(int crazyId, int step, bool clear, int score, int time) override;
    void TrackRace5Playing(int leagueId, int stageId) override;
    void TrackRace5Clear(int leagueId, int stageId, bool clear, int score, int time, int rank) override;
    void TrackRace2Playing(int type, int stageId) override;
    void TrackRace2Clear(int type, int stageId, bool clear, int score, int time, int rank, int turn) override;

    /// Returns the frames of a stack trace, one per line: "<file, L12> Class:: Method". Empty if the first line is not a frame.
    static std::string ParseStackTraceToString(Text stackTrace);

private:
    static std::string Of(Text text) { return std::string(text); }
    void Log(Text event, const Parameters& parameters = {});
    void LogWatch(Text event, Text scene, Text code);
    void LogError(Text event, Text code, Text where, Text desc);
    void Begin(const std::string& event, const Parameters& parameters = {});
    void End(const std::string& event, Parameters parameters);  // adds the seconds since Begin()

    std::string userId;
    std::map<std::string, double> begun;  // events in progress, with the `world.realTime` of their Begin()
};

}  // namespace pimlo
