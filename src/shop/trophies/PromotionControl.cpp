/*
 * Keeps the list of advertised apps in static fields and answers which of them to show, offer or
 * reward. FetchData loads the text, Read turns it into `infos`, and the queries find nothing until
 * hasData is set. They combine that list with two facts about the device: whether an app is
 * installed and whether it carries a mark. Pointers that are returned point into `infos` and hold
 * only until the list is replaced.
 */
#include "shop/trophies/PromotionControl.h"
#include <algorithm>
#include <utility>
#include "core/services/DeviceService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Random.h"
#include "engine/text/Split.h"
#include "net/RequestManager.h"

namespace pimlo {

using engine::JsonValue;
using PromotionData = PromotionControl::PromotionData;
using enum PromotionControl::PromotionRewardActionType;

PromotionData::PromotionData(const JsonValue& entry)
    : appId(entry["i"].Text()),
      appScheme(entry["s"].Text()),
      appName(entry["n"].Text()),
      appDesc(entry["d"].Text()),
      appLink(entry["l"].Text()),
      imgThumb(entry["t"].Text()),
      imgBanner(entry["b"].Text()),
      imgPopup(entry["p"].Text()),
      reward(PromotionRewardActionType(entry["r"].Int())),
      extra(entry["e"].Text()) {}

std::vector<int> PromotionData::Stages() const {
    std::vector<int> stages;
    // Parts that are not numbers are skipped, and blanks around a number do no harm: "12, x, 24"
    // gives 12 and 24.
    for (const auto part : engine::Split(extra, ","))
        if (const auto stage = engine::ParseInt(engine::Trimmed(part))) stages.push_back(*stage);
    return stages;
}

// ---- the list

void PromotionControl::FetchData(const std::string& url, std::function<void(bool)> callback) {
    const auto end = [callback](bool came) {
        isReady = came;
        // After a successful download this keeps what Read has found, so Read must run before
        // `end`. A failed one clears it, even if an earlier list is still in `infos`.
        hasData = came && hasData;
        callback(hasData);
    };
    const auto read = [end](const std::string& feed) {
        Read(feed);
        end(true);
    };
    RequestManager::GetText(url, read, [end](Request::HttpError) { end(false); });
}

void PromotionControl::Read(std::string_view feed) {
    const auto json = JsonValue::Parse(feed);
    // A feed without "p" leaves the earlier list in place.
    if (json && json->Has("p")) infos = {(*json)["p"].Items().begin(), (*json)["p"].Items().end()};
    hasData = json && !infos.empty();
}

const PromotionData* PromotionControl::Get(const std::string& appId) {
    const auto found = std::ranges::find(infos, appId, &PromotionData::appId);
    return hasData && found != infos.end() ? &*found : nullptr;
}

const PromotionData* PromotionControl::GetOne() {
    // The check of hasData also keeps an empty list from being indexed.
    return hasData ? &infos[std::size_t(engine::Random::Range(0, int(infos.size())))] : nullptr;
}

template <class Wanted>
static std::vector<PromotionData> Those(Wanted isWanted) {
    std::vector<PromotionData> found;
    // Copies the entries, so callers may keep the result when the list changes.
    if (PromotionControl::hasData) std::ranges::copy_if(PromotionControl::infos, std::back_inserter(found), isWanted);
    return found;
}

std::vector<PromotionData> PromotionControl::GetAll(PromotionRewardActionType type, bool hasExtra) {
    return Those([=](const PromotionData& info) { return info.reward == type && (!hasExtra || !info.extra.empty()); });
}
std::vector<PromotionData> PromotionControl::GetAll(bool hasExtra) {
    return Those([=](const PromotionData& info) { return !hasExtra || !info.extra.empty(); });
}

// ---- on this device

bool PromotionControl::IsInstalled(const PromotionData& info) { return DeviceService::impl->IsInstalled(info.appId); }

std::vector<std::string> PromotionControl::GetInstalledApps() {
    std::vector<std::string> apps;
    // The mark is tested first, which spares the question to the device for apps that are already
    // rewarded.
    for (const PromotionData& info : GetAll(Install, true))
        if (!IsMarked(info.appId) && IsInstalled(info)) apps.push_back(engine::UrlEscape(info.appId));
    return apps;
}

const PromotionData* PromotionControl::GetOffer(int finalClearedStageId) {
    const auto apps = GetAll(Install, true);
    // Only the first app in the list that rewards an install and names stages is considered. If it
    // is marked or installed, nothing is offered, even if a later one would fit.
    if (apps.empty() || IsMarked(apps.front().appId) || IsInstalled(apps.front())) return nullptr;
    const auto stages = apps.front().Stages();
    // With "12,24" the app is offered when the last cleared stage is exactly 12 or 24, not 13. Get
    // looks it up again because `apps` holds copies that end with this call.
    return std::ranges::find(stages, finalClearedStageId) != stages.end() ? Get(apps.front().appId) : nullptr;
}

// IsMarked and MarkApp must build the same key. Another prefix would make apps that are already
// marked count as unrewarded.
static std::string MarkOf(const std::string& appId) { return "_XP_" + appId; }
bool PromotionControl::IsMarked(const std::string& appId) { return EncryptedPlayerPrefs::GetInt(MarkOf(appId)) == 1; }
void PromotionControl::MarkApp(const std::string& appId) { EncryptedPlayerPrefs::SetInt(MarkOf(appId), 1); }

}  // namespace pimlo
