#pragma once
#include <functional>
#include <memory>
#include <string>
#include "engine/text/Json.h"
#include "net/TYPE_ERROR_MSG.h"

// One of these tells the server how a game ended. The small loading popup shows until the reply.
namespace pimlo {

struct RequestAdventureClear {
    static void Request();

    // As things stand before the reply.
    static bool IsNewStageOpen();
    static bool IsNewAdvChapterOpen();
    static bool IsFinalStageCleardFirst();
    static bool IsFinalStage();  // of the whole game

    static inline std::shared_ptr<const engine::JsonValue> response;  // none while the report is under way
};

struct RequestAdventureFail {
    /// The reply is none when nothing came of it.
    using OnEnd = std::function<void(bool success, bool retry, int coin, const engine::JsonValue* reply)>;
    static void RequestInfo(OnEnd onEnd);

    static inline OnEnd onEnd;
};

struct RequestCrazyClear {
    static void RequestInfo();

    static inline std::shared_ptr<const engine::JsonValue> response;  // none while the report is under way
};

struct CrazyFailInfoRequest {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess);  // who hides the loading popup
};

struct RequestRace2Clear {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError);
    static std::string GetRankResult();
};

struct RequestRace5Clear {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError);
    static std::string GetRankResult_race5();
};

}  // namespace pimlo
