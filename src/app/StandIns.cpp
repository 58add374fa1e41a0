/*
 * Fills the slots through which the game reaches its services. Friends, games, ads, analytics and
 * notifications depend on a choice that ServiceSettings::Chosen() makes from a variable's name and
 * a setting; the others are installed unconditionally. The slots own their objects, so opening
 * again replaces them.
 */
#include "app/StandIns.h"
#include "core/config/ServiceSettings.h"
#include "engine/phone/Phone.h"
#include "engine/phone/RewardedVideo.h"
#include "net/account/PlainServices.h"
#include "social/services/SocialFriendServiceFacebook.h"
#include "social/services/SocialGameServiceGooglePlay.h"
#include "startup/login/GSLoginOvix.h"
#include "startup/login/GSSocialLoginOvix.h"
#include "startup/services/AdFilm.h"
#include "startup/services/AnalyticServiceSdk.h"
#include "startup/services/PhoneServices.h"

namespace pimlo {

/// `choice` is "fake" or "none"; everything else means the local implementation.
template <class Local, class Fake, class None, class Slot>
static void Choose(Slot& slot, const std::string& choice) {
    // Slot is deduced from the argument, so callers name only the three classes. "none" still
    // creates an object, which means that the slot is filled in any case. A misspelt choice ends
    // up with the local implementation.
    if (choice == "fake")
        slot = std::make_unique<Fake>();
    else if (choice == "none")
        slot = std::make_unique<None>();
    else
        slot = std::make_unique<Local>();
}

void StandIns::Open() {
    const ServiceSettings& settings = ServiceSettings::instance();
    const auto chosen = [](const char* variable, const std::string& setting) { return ServiceSettings::Chosen(variable, setting); };

    Choose<SocialFriendServiceFacebook, FakeFriendService, EmptyFriendService>(SocialService::friendSlot,
                                                                               chosen("PIMLO_FRIENDS", settings.friends));
    Choose<SocialGameServiceGooglePlay, FakeGameService, EmptyGameService>(SocialService::gameSlot, chosen("PIMLO_GAMES", settings.games));
    GSLogin::impl = std::make_unique<GSLoginOvix>();
    GSSocialLogin::impl = std::make_unique<GSSocialLoginOvix>();

    using Stock = engine::RewardedVideo::Stock;
    const auto stock = engine::EnumValue(EnumText(Stock()), chosen("PIMLO_ADS", settings.ads));
    // A name that is not in the enum falls back to `film`.
    engine::RewardedVideo::stock = Stock(stock.value_or(int(Stock::film)));
    engine::RewardedVideo::Play = &AdFilm::Play;

    // Unlike in Choose(), "none" installs nothing here and leaves `impl` as it was.
    if (chosen("PIMLO_ANALYTICS", settings.analytics) != "none") AnalyticService::impl = std::make_unique<AnalyticServiceSdk>();
    // Only the exact word "desktop" turns this on.
    engine::Phone::usesDesktop = chosen("PIMLO_NOTIFICATIONS", settings.notifications) == "desktop";
    DeviceService::impl = std::make_unique<DeviceServiceDesktop>();
    LocalNotificationService::impl = std::make_unique<LocalNotificationServiceAos>();
    PermissionService::impl = std::make_unique<PermissionServiceAos>();
    ImageShareService::impl = std::make_unique<ImageShareServiceAos>();
}

}  // namespace pimlo
