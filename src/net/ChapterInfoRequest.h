#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/text/Json.h"

namespace pimlo {

struct DMap;

/// Asks for all that the lobby shows, or for another crazy chapter only. The reply has reached the shared records before the success is
/// called, with the maps that are to be built.
class ChapterInfoRequest {
public:
    using Map = std::shared_ptr<DMap>;
    using OnChapter = std::function<void(Map adventure, Map crazy)>;
    using OnCrazy = std::function<void(Map crazy)>;
    using OnFail = std::function<void()>;

    static void RequestInfo(int advChapterID, int crazyChapterID, OnChapter onSuccess, OnFail onFail);
    static void RequestCrazyInfo(int chapterID, OnCrazy onSuccess, OnFail onFail);

    /// Ids of promoted apps that the player has installed and was not rewarded for. Whoever keeps the promotions fills it in.
    static inline std::vector<std::string> (*GetInstalledApps)() = nullptr;

private:
    static void Apply(const engine::JsonValue& reply, int advChapterID);
};

}  // namespace pimlo
