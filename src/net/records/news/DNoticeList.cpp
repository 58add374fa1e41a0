/*
 * Keeps the current notices in memory and the player's choices about them in the preferences.
 * Blocked notices are saved as one text of ids joined by "|", which is read and split anew for
 * each check. For the web page with notices, a count and two time stamps are saved, and comparing
 * the stamps tells whether the page has changed.
 */
#include "net/records/news/DNoticeList.h"
#include <algorithm>
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "data/files/PersistentAssetService.h"
#include "engine/files/Preferences.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "net/RequestUtil.h"

namespace pimlo {

using engine::Preferences;

std::shared_ptr<DNoticeList> G::NOTICE = std::make_shared<DNoticeList>();

static constexpr const char *blocked = "_NOTICE_IDS_", *countKey = "_NOTICE_CNT_", *latest = "_NOTICE_CTS_", *visited = "_NOTICE_PTS_";

// The type is not part of the id, so two notices with the same link and image are blocked
// together. isDownloaded tells only whether the image existed when the record was made.
DNotice::DNotice(TYPE_NOTICE type, const std::string& url, const std::string& img)
    : id(ConvertUtil::MD5(url + img)), type(type), hasLink(!url.empty()), linkUrl(url), hasImg(!img.empty()), imgUrl(img) {
    if (!hasImg) return;
    downloadPath = RequestUtil::GetCacheFilepath(img, Constants::NOTICE_PATH);
    isDownloaded = PersistentAssetService::impl->IsExists(downloadPath);
}

void DNoticeList::Add(TYPE_NOTICE type, const engine::JsonValue& notice) {
    infos.emplace_back(type, notice["Link"].Text(), notice["URL"].Text());
}

bool DNoticeList::IsBlocked(const std::string& id) {
    const std::string ids = Preferences::GetString(blocked);
    const auto parts = engine::Split(ids, "|");
    return std::ranges::find(parts, id) != parts.end();
}

// With "a|b" saved, toggling b leaves "a", and toggling c gives "a|b|c".
void DNoticeList::ToggleBlock(const std::string& id) {
    const std::string ids = Preferences::GetString(blocked);
    auto parts = engine::Split(ids, "|");
    if (auto found = std::ranges::find(parts, id); found != parts.end())
        parts.erase(found);
    else
        parts.push_back(id);
    std::string joined;
    for (std::size_t i = 0; i < parts.size(); i++) joined.append(i ? "|" : "").append(parts[i]);
    Preferences::SetString(blocked, joined);
}
void DNoticeList::ClearBlockIds() { Preferences::SetString(blocked, ""); }

// A value that is missing or is not a number counts as 0, so before anything is saved there is
// neither a lobby notice nor a changed page.
static std::int64_t Saved(const char* key) { return engine::ParseLong(Preferences::GetString(key, "0")).value_or(0); }
bool DNoticeList::hasLobbyNotice() { return Saved(countKey) > 0; }
bool DNoticeList::isUpdatedNoticeWeb() { return Saved(visited) < Saved(latest); }
void DNoticeList::SetLobbyNoticeCount(int count) { Preferences::SetString(countKey, std::to_string(count)); }
void DNoticeList::SetLatestStamp(std::int64_t time) { Preferences::SetString(latest, std::to_string(time)); }
// Marks the page as visited: the latest stamp is copied over the visited one and itself stays.
// With 200 as latest and 100 as visited, the page counts as changed until this call makes both
// 200.
void DNoticeList::UpdateLatestStamp() { Preferences::SetString(visited, Preferences::GetString(latest, "0")); }

}  // namespace pimlo
