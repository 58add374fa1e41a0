/*
 * Keeps the phone's scheduled notifications in step with the game's state. Pausing and resuming
 * both cancel the old notifications, but only pausing schedules new ones, from the list that
 * GetScheduleNotiDataList() gathers through AddSpin() and AddKeys(). The scene type that decides
 * whether there is a list arrives by event, so Init() has to register the listener first.
 */
#include "startup/services/LocalNotificationControl.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DSpin.h"

namespace pimlo {

using Notices = std::vector<LocalNotificationService::NotificationData>;

DESCRIBE(LocalNotificationControl) {}

void LocalNotificationControl::Init() { G::ED->AddEventListener(PimloEventType::SCENE_CHANGE, this, &LocalNotificationControl::OnScene); }
void LocalNotificationControl::OnScene(ESceneEvent& e) { curSceneType = e.sceneType; }

bool LocalNotificationControl::IsValidScene() const {
    return curSceneType != TYPE_SCENE::Splash && curSceneType != TYPE_SCENE::Intro && curSceneType != TYPE_SCENE::Title;
}

void LocalNotificationControl::OnApplicationPause(bool paused) {
    constexpr int ALL_ALLOWED = 3;  // push status: by day and at night
    // With any other status this neither cancels nor schedules.
    if (UserStorage::Setting::GetPushStatus() != ALL_ALLOWED) return;
    LocalNotificationService::impl->CancelAllNotification();
    if (paused) LocalNotificationService::impl->ScheduleNotification(GetScheduleNotiDataList());
}

static void AddSpin(Notices& to) {
    constexpr int MARGIN = 60;                    // seconds
    const int left = G::SPIN->info.RemainTime();  // seconds until the next free spin
    const bool isPaid = G::SPIN->moneyType != TYPE_MONEY::free && G::SPIN->moneyType != TYPE_MONEY::ad;
    // With 300 seconds left, the notification comes after 360. Nothing is added if the spin is
    // ready or can be had free or for an ad.
    if (isPaid && left > 0) to.push_back({Localization2::Get("@AD_0240"), left + MARGIN});
}

/// Adds a notification for the time when the keys of each mode are full. Skips those less than a minute before the last one.
static void AddKeys(Notices& to) {
    constexpr int PER_KEY = 1200, TOGETHER = 60;  // seconds
    static constexpr std::pair<TYPE_BATTERY, const char*> kinds[] = {
        {TYPE_BATTERY::normal, "@AD_0241"}, {TYPE_BATTERY::crazy, "@AD_0242"}, {TYPE_BATTERY::race, "@AD_0243"}};
    Notices keys;
    int last = 0;
    for (const auto& [kind, text] : kinds) {
        const int missing = G::BATTERY->GetMax(kind) - G::BATTERY->GetCount(kind);
        // The key in progress needs its remaining time, each further one the full 1200 seconds.
        // With 2 of 5 keys and 500 seconds remaining: 2 * 1200 + 500 = 2900. Full batteries are
        // excluded by `missing > 0`.
        const int delay = (missing - 1) * PER_KEY + G::BATTERY->GetRemainTime(kind);
        if (missing > 0 && delay > PER_KEY) keys.push_back({Localization2::Get(text), delay}), last = std::max(last, delay);
    }
    for (const auto& one : keys) {
        // Compares with the latest time only: of 2900, 4950 and 5000, just 4950 is dropped. Equal
        // latest times all stay.
        if (one.fireSeceond == last || last - one.fireSeceond >= TOGETHER) to.push_back(one);
    }
}

Notices LocalNotificationControl::GetScheduleNotiDataList() const {
    Notices all;
    if (!IsValidScene() || !G::BATTERY || !G::SPIN) return all;
    AddSpin(all);
    AddKeys(all);
    // Stable, so at equal times the spin stays ahead of the keys.
    std::ranges::stable_sort(all, {}, &LocalNotificationService::NotificationData::fireSeceond);
    return all;
}

}  // namespace pimlo
