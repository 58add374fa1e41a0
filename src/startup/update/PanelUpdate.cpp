/*
 * Runs the update as one coroutine whose steps follow each other, while a label and a bar show the
 * progress. LazyStart() starts ProcDownload(), which waits for the notices and then awaits each
 * step. Network callbacks only fill a shared Fetched, which the waiting step checks through
 * Until(). A failed download ends its own step or item, and the sequence goes on. At the end the
 * panel destroys itself, and LazyDestroy() reports to the callback given to Init() whether the
 * sequence got that far.
 */
#include "startup/update/PanelUpdate.h"
#include <algorithm>
#include <optional>
#include <utility>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/constants/Constants.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "data/texts/Localization2.h"
#include "engine/base/Log.h"
#include "engine/files/Zip.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextTable.h"
#include "net/DRequestParam.h"
#include "net/GSStatus.h"
#include "net/RequestUtil.h"
#include "net/records/LiveRecords.h"
#include "net/records/news/DNoticeList.h"

namespace pimlo {

using engine::Until;
using engine::world;

DESCRIBE(PanelUpdate) { FIELDS(lblMessage, uiProgress); }

void PanelUpdate::InitPanel() {
    lblMessage->SetText(" ");
    uiProgress->SetValue(0);
    BasePanel::InitPanel();
}

void PanelUpdate::LazyStart() {
    BasePanel::LazyStart();
    MakeLiveRecords(true);
    StartRoutine(ProcDownload());
}

void PanelUpdate::LazyDestroy() {
    // Taken out of the member first, so the callback runs at most once. It receives false if the
    // panel goes before ProcDownload() has reached its end.
    const Action next = std::exchange(onComplete, {});
    const bool isDone = updateCompleted;
    if (next) next(isDone);
    BasePanel::LazyDestroy();
}

void PanelUpdate::Update() {
    // Started at 10.0, the bar shows 0.4 at 10.4 and stays at 1 from 11.0 on. A negative `began`
    // leaves the bar to ShowCount().
    if (began >= 0) uiProgress->SetValue(std::min(1.f, float(world.time - began)));
}

void PanelUpdate::ShowDownload(int number) {
    // The arguments follow the key of the text, separated by bars: number 2 gives
    // "@UI_DYN_INIT_2|2|3".
    lblMessage->SetText(Localization2::Get(engine::Format("@UI_DYN_INIT_2|{0}|3", number)));
    uiProgress->SetValue(0);
    began = world.time;
}

void PanelUpdate::ShowCount(const char* format, std::size_t done, std::size_t count) {
    // `done` counts from 0. The label names the item in progress and the bar the finished share:
    // for done = 1 and count = 4, item 2 of 4 and 0.25. `count` must not be 0, which holds because
    // the callers are inside loops over the items.
    lblMessage->SetText(Localization2::Get(engine::Format("{0}|{1}|{2}", format, done + 1, count)));
    uiProgress->SetValue(float(done) / float(count));
    began = -1;
}

// ---- downloads

engine::Routine PanelUpdate::ProcDownload() {
    bool hasNotices = false;
    // The flag lives in the frame of this routine, so the callback may write to it only while the
    // panel exists.
    GSStatus::impl->GetNoticeData([self = engine::Ref(this), &hasNotices] {
        if (self) hasNotices = true;
    });
    co_await Until([&] { return hasNotices; });
    ShowDownload(1);
    co_await ProcDownload_Data();
    co_await ProcDownload_L10N_ZIP();
    co_await ProcDownload_PromotionData();
    co_await ProcDownload_Notice();
    co_await ProcDownload_Movie();
    // Must precede the closing, since LazyDestroy() reads it.
    updateCompleted = true;
    DestroyWithTween();
}

static void Warn(const char* step, std::string_view reason) { engine::Log::Warn("[INIT CORE] PanelUpdate:: {}:: {}", step, reason); }

/// Result of a download. Shared with its callbacks, which may run after the panel has gone.
struct Fetched {
    bool hasEnded = false;
    std::optional<std::string> bytes;
};

// Returns at once. The caller waits for `hasEnded` and then looks at `bytes`: without a value the
// download failed, while an empty string is an empty file that arrived.
static std::shared_ptr<Fetched> Fetch(const std::string& address, const char* step) {
    auto fetched = std::make_shared<Fetched>();
    const auto take = [fetched](const std::string& bytes) { fetched->hasEnded = true, fetched->bytes = bytes; };
    const auto warn = [fetched, step](TYPE_ERROR_MSG error) {
        Warn(step, std::to_string(int(error)));
        // Errors have to end the wait as well, or the routine would never go on.
        fetched->hasEnded = true;
    };
    RequestUtil::Byte(address, take, warn, false);
    return fetched;
}

/// Saves the new version number only if the whole file was written. Otherwise the next start tries again.
static void Install(const char* file, const std::string& bytes, Saved<int>& version, int fetched) {
    if (PersistentAssetService::impl->TryWriteBytes(file, bytes)) version = fetched;
}

engine::Routine PanelUpdate::ProcDownload_Data() {
    // The length is given because the header includes its final zero byte: 15 characters and the
    // zero make 16. Without it the view would stop before the zero.
    static constexpr std::string_view HEADER{"SQLite format 3\0", 16};
    if (Constants::DB_VERSION == UserStorage::Setting::dataVersion) co_return;
    ShowDownload(1);
    // Read before the wait, so the number saved later belongs to the file requested here, even if
    // the constant changes meanwhile.
    const int version = Constants::DB_VERSION;
    const auto fetched = Fetch(Constants::DB_URL, "ProcDownload_Data_Error");
    co_await Until([&] { return fetched->hasEnded; });
    if (!fetched->bytes) co_return;
    // Public networks may answer any request with their own login page.
    if (!fetched->bytes->starts_with(HEADER)) {
        Warn("ProcDownload_Data_Error", "no database");
        co_return;
    }
    // Comes after all checks, so a failed download leaves the open database alone, and before
    // Install(), which replaces its file.
    SQLiteManager::instance().Dispose();
    Install("kiva7", *fetched->bytes, UserStorage::Setting::dataVersion, version);
}

/// Returns the last file of an archive, or "" if it cannot be read.
static std::string TextOf(const std::string& archive) {
    const auto entries = engine::ReadZip(archive);
    return entries && !entries->empty() ? entries->back().bytes : "";
}

engine::Routine PanelUpdate::ProcDownload_L10N_ZIP() {
    if (Constants::L10N_VERSION == UserStorage::Setting::l10nVersion) co_return;
    ShowDownload(2);
    const int version = Constants::L10N_VERSION;
    const auto fetched = Fetch(Constants::L10N_ZIP_URL, "ProcDownload_L10N_ZIP_Error");
    co_await Until([&] { return fetched->hasEnded; });
    if (!fetched->bytes) co_return;
    const std::string text = TextOf(*fetched->bytes);
    // An unreadable archive, one without files and one whose last file is empty all end here, and
    // the saved version stays as it was.
    if (text.empty()) {
        Warn("ProcDownload_L10N_ZIP_Complete", "unzip failed");
        co_return;
    }
    Install("l10n", text, UserStorage::Setting::l10nVersion, version);
    // Reloaded after the file is written, so that the labels of the remaining steps can use the
    // new texts.
    engine::TextTable::Reload();
}

engine::Routine PanelUpdate::ProcDownload_PromotionData() {
    if (CDSettings::config().disableCrossPromotion || !FetchPromotion) co_return;
    ShowDownload(3);
    const auto fetched = std::make_shared<Fetched>();
    const std::string link = Localization2::Get(std::string("@LINK_PROMOTION|") + DRequestDefaultParam::MARKET_ID);
    FetchPromotion(CDSettings::WholeAddress(link), [fetched] { fetched->hasEnded = true; });
    // There is no time limit here, so the routine relies on FetchPromotion calling back after
    // failures too.
    co_await Until([&] { return fetched->hasEnded; });
}

engine::Routine PanelUpdate::ProcDownload_Notice() {
    const std::size_t count = G::NOTICE->infos.size();
    for (std::size_t i = 0; i < count; i++) {
        ShowCount("@UI_DYN_INIT_3", i, count);
        // A copy, because the routine is suspended during the download and a reference into the
        // vector might not survive a change to it.
        const DNotice notice = G::NOTICE->infos[i];
        if (!notice.hasImg || notice.isDownloaded) continue;
        const auto fetched = Fetch(notice.imgUrl, "ProcDownload_Notice_Error");
        co_await Until([&] { return fetched->hasEnded; });
        if (fetched->bytes) PersistentAssetService::impl->WriteBytes(notice.downloadPath, *fetched->bytes);
        uiProgress->SetValue(float(i + 1) / float(count));
    }
}

/// Adds the movie that the build plays, unless it is part of the build.
static void AddMovie(std::vector<std::string>& to, const MovieInfo& own, const MovieInfo& usual, bool isDisabled) {
    const MovieInfo& chosen = own.overrided ? own : usual;
    // `embeded` comes from the chosen entry alone, but the file name falls back to the usual one:
    // an override with an empty name and `embeded` off downloads the usual file.
    if (!isDisabled && !chosen.embeded) to.push_back(chosen.filename.empty() ? usual.filename : chosen.filename);
}

/// Ignores empty files, which StreamingAssetService leaves behind after looking for a movie that is not part of the build.
static bool IsHere(const std::string& file) {
    const auto own = PersistentAssetService::impl->ReadBytes(file);
    // A missing file and an empty one give the same result, in both places. The persistent storage
    // is asked first.
    return (own && !own->empty()) || !StreamingAssetService::impl->ReadBytes(file, false).value_or("").empty();
}

engine::Routine PanelUpdate::ProcDownload_Movie() {
    const BuildTargetSpecificConfig& config = CDSettings::config();
    const CDSettings& usual = CDSettings::instance();
    std::vector<std::string> movies;
    AddMovie(movies, config.introMovie, usual.introMovie, config.disableIntroMovie);
    AddMovie(movies, config.cutSceneMovie, usual.cutSceneMovie, config.disableCutSceneMovie);
    for (std::size_t i = 0; i < movies.size(); i++) {
        ShowCount("@UI_DYN_INIT_5", i, movies.size());
        // Only the name is compared, so a movie already here is not downloaded again.
        if (!IsHere(movies[i])) {
            const auto fetched = Fetch(G::CDN_HOST + "intro/" + movies[i], "ProcDownload_Movie_Error");
            co_await Until([&] { return fetched->hasEnded; });
            if (fetched->bytes) PersistentAssetService::impl->WriteBytes(movies[i], *fetched->bytes);
        }
        uiProgress->SetValue(float(i + 1) / float(movies.size()));
    }
}

}  // namespace pimlo
