#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/text/Json.h"

namespace pimlo {

struct DMap;

/// Requests all data of the lobby, or only another crazy chapter. Updates the records in G, then passes the maps to build to `onSuccess`.
class ChapterInfoRequest {
public:
    using Map = std::shared_ptr<DMap>;
    using OnChapter = std::function<void(Map adventure, Map crazy)>;
    using OnCrazy = std::function<void(Map crazy)>;
    using OnFail = std::function<void()>;

    static void RequestInfo(int advChapterID, int crazyChapterID, OnChapter onSuccess, OnFail onFail);
    static void RequestCrazyInfo(int chapterID, OnCrazy onSuccess, OnFail onFail);

    /// Returns the ids of promoted apps that are installed and not rewarded yet. Set by app/House.cpp.
    static inline std::vector<std::string> (*GetInstalledApps)() = nullptr;

private:
    static void Apply(const engine::JsonValue& reply, int advChapterID);
};

}  // namespace pimlo
