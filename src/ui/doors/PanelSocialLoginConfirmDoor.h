#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// `TYPE_POPUP::SocialLoginConfirm` tells that the player has signed in or out somewhere. With `goTitle` its button leads to the title,
/// where the game begins again as that player.
class PanelSocialLoginConfirmDoor : public BasePanel {
public:
    enum class SocialType { Game, Friend };
    virtual void Init(SocialType type, bool goTitle) = 0;
    virtual void InitWithLogout(SocialType type, bool goTitle) = 0;

    /// Signs in at the social network, and tells that the game begins anew with the player's friends.
    static void LogInFriends();
};

}  // namespace pimlo
