#include "net/SocialControl.h"
#include <algorithm>
#include "net/records/people/DAccount.h"

namespace pimlo {

SocialServiceType SocialControl::GetSocialType(std::string_view code) {
    for (std::string_view network : {"2", "4", "97"}) {
        if (code == network) return SocialServiceType::Friend;
    }
    for (std::string_view games : {"6", "7", "8", "98"}) {
        if (code == games) return SocialServiceType::Game;
    }
    return SocialServiceType::Guest;
}

}  // namespace pimlo
