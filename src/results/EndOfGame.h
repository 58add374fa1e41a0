#pragma once
#include <functional>
#include <memory>
#include <string>
#include "engine/text/Json.h"
#include "net/TYPE_ERROR_MSG.h"

// Requests that report the end of a game to the server. The small loading popup is shown until the reply.
namespace pimlo {

struct RequestAdventureClear {
    static void Request();

    // Only valid before the reply has updated the player's data.
    static bool IsNewStageOpen();
    static bool IsNewAdvChapterOpen();
    static bool IsFinalStageCleardFirst();
    static bool IsFinalStage();  // of the whole game

    static inline std::shared_ptr<const engine::JsonValue> response;  // null until the reply has arrived
};

struct RequestAdventureFail {
    /// `reply` is null if the request has failed.
    using OnEnd = std::function<void(bool success, bool retry, int coin, const engine::JsonValue* reply)>;
    static void RequestInfo(OnEnd onEnd);

    static inline OnEnd onEnd;
};

struct RequestCrazyClear {
    static void RequestInfo();

    static inline std::shared_ptr<const engine::JsonValue> response;  // null until the reply has arrived
};

struct CrazyFailInfoRequest {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess);  // onSuccess has to hide the loading popup
};

// For both kinds of race: onSuccess and onError have to hide the loading popup.
struct RequestRace2Clear {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError);
    static std::string GetRankResult();
};

struct RequestRace5Clear {
    static void Request(std::function<void(const engine::JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError);
    static std::string GetRankResult_race5();
};

}  // namespace pimlo
