#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

enum class TYPE_NOTICE { notice = 1, events = 2 };

struct DNotice {
    DNotice(TYPE_NOTICE type, const std::string& url, const std::string& img);

    std::string id;  // MD5 of both URLs, by which blocked notices are saved
    TYPE_NOTICE type{};
    bool hasLink = false;
    std::string linkUrl;
    bool hasImg = false;
    std::string imgUrl;
    std::string downloadPath;
    bool isDownloaded = false;
};

/// The current notices, and which of them the player has blocked.
struct DNoticeList {
    void Add(TYPE_NOTICE type, const engine::JsonValue& notice);
    bool isEmpty() const { return infos.empty(); }
    int total() const { return int(infos.size()); }
    /// True if the player does not want to see the notice again today.
    static bool IsBlocked(const std::string& id);
    static void ToggleBlock(const std::string& id);
    static void ClearBlockIds();

    // ---- web page with notices
    static bool hasLobbyNotice();
    static bool isUpdatedNoticeWeb();  // it has changed since the last visit
    static void SetLobbyNoticeCount(int count);
    static void SetLatestStamp(std::int64_t time);  // Unix seconds
    static void UpdateLatestStamp();

    std::vector<DNotice> infos;
};

}  // namespace pimlo
