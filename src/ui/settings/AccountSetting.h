#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Grid;
}  // namespace engine

namespace pimlo {

/// Account tab of the settings: signing in and out, achievements, and deleting the account.
class AccountSetting : public engine::Component {
    struct Description;

public:
    void Init();
    void OnClick_GameSocial();
    void OnClick_FriendSocial();
    void OnClick_Achievement();
    void OnClick_Leaderboard();
    void OnClick_DeletingAccount();

private:
    // The first two are "Login_Gpg" and "Logout_Gpg" below "Grid/GameSocial". The next two are optional.
    engine::Ref<engine::Button> btnGpgLogin, btnGpgLogout, btnGameCenterLogin, btnGameCenterLogout;
    engine::Ref<engine::Button> btnFacebookLogin, btnFacebookLogout;  // each in a row of its own
    engine::Ref<engine::Button> btnDeletingAccount;
    engine::Ref<engine::Grid> grid;
};

}  // namespace pimlo
