#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// `TYPE_POPUP::SocialLoginConfirm` confirms a sign-in or sign-out. With `goTitle`, its button restarts the game at the title.
class PanelSocialLoginConfirmDoor : public BasePanel {
public:
    enum class SocialType { Game, Friend };
    virtual void Init(SocialType type, bool goTitle) = 0;
    virtual void InitWithLogout(SocialType type, bool goTitle) = 0;

    /// Signs in to the social network and then opens this panel with `goTitle`.
    static void LogInFriends();
};

}  // namespace pimlo
