#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace pimlo {

/// Reports usage and errors to the developers. This base class reports nothing. Times are in milliseconds.
class AnalyticServiceImpl {
public:
    using Text = std::string_view;
    using Parameters = std::map<std::string, std::string>;
    static constexpr const char* EVENT_CUSTOM_RESOURCE_LOADED = "RESOURCE_LOADED";
    static constexpr const char* EVENT_CUSTOM_CLICK_START = "CLICK_START";
    static constexpr const char* EVENT_CUSTOM_FINISH_CUTSCENE = "FINISH_CUTSCENE";

    virtual ~AnalyticServiceImpl() = default;
    virtual void Init(const Parameters& /*options*/) {}
    virtual void SetUserId(Text /*uid*/, Text /*name*/) {}

    // ---- errors; `where` names the operation
    virtual void TrackClientError(Text /*code*/, Text /*where*/, Text /*desc*/) {}
    virtual void TrackServerError(Text /*code*/, Text /*where*/, Text /*desc*/) {}
    virtual void RecordCustomException(Text /*name*/, Text /*reason*/, Text /*stackTrace*/) {}

    // ---- login, and actions outside of runs
    virtual void TrackCustomEvent(Text /*name*/, const Parameters& /*parameters*/ = {}) {}
    virtual void TrackPage(Text /*page*/) {}
    virtual void TrackLogin(Text /*platformType*/, Text /*gameId*/) {}
    virtual void TrackPromotionClickDownload(Text /*appId*/) {}
    virtual void TrackPromotionInstalled(Text /*appId*/) {}
    virtual void TrackSocial(Text /*action*/, int /*amount*/) {}
    virtual void TrackWatch(Text /*scene*/, Text /*code*/) {}
    virtual void TrackWatchComplete(Text /*scene*/, Text /*code*/) {}
    virtual void TrackBuy(Text /*name*/, int /*amount*/, Text /*where*/) {}
    virtual void TrackBuyComplete(Text /*name*/, int /*amount*/, Text /*where*/) {}
    virtual void TrackUse(Text /*name*/, int /*amount*/, Text /*where*/) {}

    // ---- tutorials
    virtual void TrackUIFlowTutorial(int /*tutorialId*/) {}
    virtual void TrackUIStageTutorial(int /*stageId*/) {}
    virtual void TrackInGameTutorial(int /*stageId*/, int /*tutorialId*/) {}
    virtual void TrackInGameTutorialStart(int /*stageId*/, int /*tutorialId*/) {}
    virtual void TrackInGameTutorialEnd(int /*stageId*/, int /*tutorialId*/) {}

    // ---- runs: ...Playing at the start, ...Clear at the end
    virtual void TrackAdventurePlaying(int /*stageId*/) {}
    virtual void TrackAdventureClear(int /*stageId*/, bool /*clear*/, int /*score*/, int /*milliseconds*/, int /*star*/, Text /*mission*/) {
    }
    virtual void TrackCrazyPlaying(int /*crazyId*/, int /*step*/) {}
    virtual void TrackCrazyClear(int /*crazyId*/, int /*step*/, bool /*clear*/, int /*score*/, int /*milliseconds*/) {}
    virtual void TrackRace5Playing(int /*leagueId*/, int /*stageId*/) {}
    virtual void TrackRace5Clear(int /*leagueId*/, int /*stageId*/, bool /*clear*/, int /*score*/, int /*milliseconds*/, int /*rank*/) {}
    virtual void TrackRace2Playing(int /*type*/, int /*stageId*/) {}
    virtual void TrackRace2Clear(int /*type*/, int /*stageId*/, bool /*clear*/, int /*score*/, int /*milliseconds*/, int /*rank*/,
                                 int /*turn*/) {}

    struct DAnalyticUser {
        bool isNew = false;
        std::string uid;
    };
    DAnalyticUser user;  // of the last login
};

struct AnalyticService {
    inline static std::unique_ptr<AnalyticServiceImpl> impl = std::make_unique<AnalyticServiceImpl>();
};

}  // namespace pimlo
