#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace pimlo {

/// Tells the makers how the game is played and what goes wrong. This base tells nobody.
class AnalyticServiceImpl {
public:
    using Parameters = std::map<std::string, std::string>;
    static constexpr const char* EVENT_CUSTOM_FINISH_CUTSCENE = "FINISH_CUTSCENE";

    virtual ~AnalyticServiceImpl() = default;
    virtual void Init(const Parameters& /*options*/) {}
    virtual void RecordCustomException(std::string_view /*name*/, std::string_view /*reason*/, std::string_view /*stackTrace*/) {}
    virtual void TrackCustomEvent(std::string_view /*name*/, const Parameters& /*parameters*/ = {}) {}
    virtual void TrackWatch(std::string_view /*scene*/, std::string_view /*code*/) {}
    virtual void TrackWatchComplete(std::string_view /*scene*/, std::string_view /*code*/) {}
    virtual void TrackBuy(std::string_view /*name*/, int /*amount*/, std::string_view /*where*/) {}
    virtual void TrackBuyComplete(std::string_view /*name*/, int /*amount*/, std::string_view /*where*/) {}
    virtual void TrackUse(std::string_view /*name*/, int /*amount*/, std::string_view /*where*/) {}
    virtual void TrackAdventurePlaying(int /*stageId*/) {}
    virtual void TrackAdventureClear(int /*stageId*/, bool /*clear*/, int /*score*/, int /*milliseconds*/, int /*star*/,
                                     std::string_view /*mission*/) {}
    virtual void TrackInGameTutorialStart(int /*stageId*/, int /*id*/) {}
    virtual void TrackInGameTutorialEnd(int /*stageId*/, int /*id*/) {}
    virtual void TrackInGameTutorial(int /*stageId*/, int /*id*/) {}
    virtual void TrackUIFlowTutorial(int /*type*/) {}
    virtual void TrackUIStageTutorial(int /*stageId*/) {}
};

struct AnalyticService {
    inline static std::unique_ptr<AnalyticServiceImpl> impl = std::make_unique<AnalyticServiceImpl>();
};

}  // namespace pimlo
