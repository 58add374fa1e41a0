/*
 * Returns the game's global state to its starting point, so that tests in one process don't
 * inherit services, request parameters or records from each other. ResetServices() swaps the
 * service objects first, then empties the static parameters and host names, and ends with
 * ForgetPlayer(). StartOnAGoodDay() is separate and isn't called by the reset.
 */
#include "Services.h"
#include "core/G.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "core/services/DeviceService.h"
#include "core/services/ImageShareService.h"
#include "core/services/LocalNotificationService.h"
#include "core/services/PermissionService.h"
#include "core/services/Upstairs.h"
#include "data/sound/SoundSurroundings.h"
#include "engine/phone/RewardedVideo.h"
#include "engine/platform/Clock.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/GSStatus.h"
#include "net/SocialControl.h"
#include "net/account/GSLogin.h"
#include "net/account/GSSocialLogin.h"
#include "net/account/SocialService.h"
#include "net/records/DServerTime.h"
#include "net/records/LiveRecords.h"

using namespace pimlo;

template <class Impl>
static void Renew(std::unique_ptr<Impl>& service) {
    // Creates the class that the pointer is declared with, so a derived service put in by a test
    // gives way to the base one.
    service = std::make_unique<Impl>();
}

/// Clears the player's records and the requests that one scene leaves for the next.
static void ForgetPlayer() {
    // The records have different types, so a fold over a parameter pack sets them to null where a
    // loop couldn't.
    const auto forget = [](auto&... records) { ((records = nullptr), ...); };
    forget(G::ME, G::MONEY, G::BATTERY, G::AD_TICKET, G::BADGE, G::LOBBY_ADV, G::LOBBY_CRA, G::LOBBY_RAC, G::VISIT, G::PRICE, G::SPIN,
           G::EVENT, G::FRIENDS);
    ForgetLastPlayer();
    // Gets a fresh object where the records above become null, so code that reads it after a reset
    // finds one.
    G::SERVER_TIME = std::make_shared<DServerTime>();
    G::isFirstInit = true;
}

void ResetServices() {
    Renew(Upstairs::impl);
    Renew(SoundSurroundings::impl);
    Renew(AdService::impl);
    Renew(AnalyticService::impl);
    Renew(DeviceService::impl);
    Renew(ImageShareService::impl);
    Renew(LocalNotificationService::impl);
    Renew(PermissionService::impl);
    Renew(GSLogin::impl);
    Renew(GSSocialLogin::impl);
    // The classes are named here because Renew() would create whatever type the pointer is
    // declared with.
    GSStatus::impl = std::make_unique<GSStatusOvix>();
    GSApi::impl = std::make_unique<GSApiOvix>();
    SocialControl::Reset();
    SocialService::gameSlot.reset();
    SocialService::friendSlot.reset();
    engine::RewardedVideo::Play = nullptr;
    engine::RewardedVideo::stock = engine::RewardedVideo::Stock::film;

    using Default = DRequestDefaultParam;
    // Pointers let the loop clear the static strings themselves; a list of strings would hold
    // copies.
    for (std::string* told : {&Default::USER_TYPE,    &Default::DEVICE,     &Default::TOKEN,          &Default::OS,
                              &Default::MARKET,       &Default::CURRENCY,   &Default::COUNTRY,        &Default::LANGUAGE,
                              &Default::TZ_OFFSET,    &Default::TZ_ID,      &Default::AD_ID,          &Default::PUSH_ID,
                              &Default::PF_TYPE,      &Default::PF_ID,      &Default::PF_DEVICE_TYPE, &Default::PF_DEVICE_ID,
                              &Default::PF_GAME_TYPE, &Default::PF_GAME_ID, &Default::PF_FRIEND_TYPE, &Default::PF_FRIEND_ID})
        told->clear();
    Default::NONCE = 0;
    DRequestParam::defaultParam.isDirty = true;
    G::API_HOST.clear();
    G::API_HOST_ROOT.clear();
    G::CDN_HOST.clear();
    ForgetPlayer();
}

// PlayedGame calls this before House::Open(), so that whatever the game reads from the clock while
// starting is already the fixed time.
void StartOnAGoodDay() { engine::Clock::Script(1'800'000'000, 0); }
