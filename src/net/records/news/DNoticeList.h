#pragma once
#include <string>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

enum class TYPE_NOTICE { notice = 1, events = 2 };

struct DNotice {
    DNotice(TYPE_NOTICE type, const std::string& url, const std::string& img);

    std::string id;  // MD5 of both addresses: what the "seen" marks remember
    TYPE_NOTICE type{};
    bool hasLink = false;
    std::string linkUrl;
    bool hasImg = false;
    std::string imgUrl;
    std::string downloadPath;
    bool isDownloaded = false;
};

/// The notices of the day, and which of them the player has seen.
struct DNoticeList {
    void Add(TYPE_NOTICE type, const engine::JsonValue& notice);
    bool isEmpty() const { return infos.empty(); }
    int total() const { return int(infos.size()); }
    /// The player asked not to see it again today.
    static bool IsBlocked(const std::string& id);
    static void ToggleBlock(const std::string& id);
    static void ClearBlockIds();

    // ---- the page of notices on the web
    static bool hasLobbyNotice();
    static bool isUpdatedNoticeWeb();
    static void SetLobbyNoticeCount(int count);
    static void SetLatestStamp(int time);
    static void UpdateLatestStamp();

    std::vector<DNotice> infos;
};

}  // namespace pimlo
