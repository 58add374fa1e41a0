/*
 * Hands out the three sign-in services and creates a default for a slot that is still empty on
 * first use. A slot that was filled earlier is kept.
 */
#include "net/account/SocialService.h"
#include "core/config/CDSettings.h"
#include "net/account/PlainServices.h"

namespace pimlo {

SocialServiceImpl& SocialService::guest() {
    // The type code is read from the settings only once, when the guest is created, so the
    // settings must be ready before the first call.
    if (!guestSlot) guestSlot = std::make_unique<SocialServiceGuest>(std::to_string(CDSettings::config().guestTypeId));
    return *guestSlot;
}

SocialGameServiceImpl& SocialService::game() {
    // The returned reference belongs to the slot. Putting another service there destroys this one,
    // so do not keep the reference across such a change.
    if (!gameSlot) gameSlot = std::make_unique<EmptyGameService>();
    return *gameSlot;
}

SocialFriendServiceImpl& SocialService::friends() {
    if (!friendSlot) friendSlot = std::make_unique<EmptyFriendService>();
    return *friendSlot;
}

SocialServiceImpl* SocialService::Of(SocialServiceType type) {
    switch (type) {
        case SocialServiceType::Guest:
            return &guest();
        case SocialServiceType::Game:
            return &game();
        case SocialServiceType::Friend:
            return &friends();
        case SocialServiceType::None:
            break;
    }
    return nullptr;
}

}  // namespace pimlo
