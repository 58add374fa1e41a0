/*
 * Sets up the account tab from the current login state and handles its buttons. Init() connects
 * the handlers, shows either the login or the logout button for each service, and then lays out
 * the grid. A tap starts a login or logout, whose callback opens a confirmation panel.
 */
#include "ui/settings/AccountSetting.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/list/Grid.h"
#include "net/SocialControl.h"
#include "net/account/GSSocialLogin.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelSocialLoginConfirmDoor.h"
#include "ui/settings/AccountButtons.h"

namespace pimlo {

using SocialType = PanelSocialLoginConfirmDoor::SocialType;

DESCRIBE(AccountSetting) {
    FIELDS(btnGpgLogin, btnGpgLogout, btnGameCenterLogin, btnGameCenterLogout, btnFacebookLogin, btnFacebookLogout, btnDeletingAccount,
           grid);
}

void AccountSetting::Init() {
    // GetOrAdd() reuses the component when Init() runs again, so only its callback is replaced.
    Owner().GetOrAdd<AccountAchieveButton>().onClick = [this] { OnClick_Achievement(); };
    Owner().GetOrAdd<AccountRankButton>().onClick = [this] { OnClick_Leaderboard(); };
    // Login and logout buttons share one handler, which asks SocialControl for the state at the
    // time of the tap instead of looking at which button was used.
    for (const auto& button : {btnGpgLogin, btnGpgLogout, btnGameCenterLogin, btnGameCenterLogout})
        if (button) button->onClick.Set({this, &AccountSetting::OnClick_GameSocial});
    for (const auto& button : {btnFacebookLogin, btnFacebookLogout}) button->onClick.Set({this, &AccountSetting::OnClick_FriendSocial});
    btnDeletingAccount->onClick.Set({this, &AccountSetting::OnClick_DeletingAccount});
    btnDeletingAccount->Owner().SetActive(G::IsKorea());

    engine::SceneObject& row = *Owner().Child("Grid/GameSocial");
    // Everything in the row is hidden first, so that exactly one button is left, whatever an
    // earlier Init() had shown.
    for (engine::SceneObject& child : row.Children()) child.SetActive(false);
    row.Child(SocialControl::isGameLoggedIn() ? "Logout_Gpg" : "Login_Gpg")->SetActive(true);
    btnFacebookLogin->Owner().Parent()->SetActive(!SocialControl::isFriendLoggedIn());
    btnFacebookLogout->Owner().Parent()->SetActive(SocialControl::isFriendLoggedIn());
    // The cell height has to be set before Reposition(), which uses it for the layout.
    grid->cell.y = G::IsKorea() ? 126.3f : 150;
    grid->Reposition();
}

/// The account may have changed, so the panel leads to the title, where the game restarts.
static void Confirm(SocialType type, bool isLogout) {
    auto* panel = PopupControl::OpenPopup<PanelSocialLoginConfirmDoor>(TYPE_POPUP::SocialLoginConfirm);
    if (!panel) return;
    isLogout ? panel->InitWithLogout(type, true) : panel->Init(type, true);
}

void AccountSetting::OnClick_GameSocial() {
    // The callback captures nothing, so a late answer does not depend on this component still
    // existing.
    if (SocialControl::isGameLoggedIn()) return GSSocialLogin::impl->LogOutGameSocial([] { Confirm(SocialType::Game, true); });
    GSSocialLogin::impl->LogInGameSocial([] { Confirm(SocialType::Game, false); });
}

void AccountSetting::OnClick_FriendSocial() {
    if (SocialControl::isFriendLoggedIn()) return GSSocialLogin::impl->LogOutFriendSocial([] { Confirm(SocialType::Friend, true); });
    GSSocialLogin::impl->LogInFriendSocial([] { Confirm(SocialType::Friend, false); });
}

void AccountSetting::OnClick_Achievement() {
    // Without a login the tap starts one and stops there. The achievements are not opened
    // afterwards, so the player has to tap again.
    if (!SocialControl::isGameLoggedIn()) return OnClick_GameSocial();
    SocialControl::ShowAchievements([](bool) {});
}

void AccountSetting::OnClick_Leaderboard() {
    if (!SocialControl::isGameLoggedIn()) return OnClick_GameSocial();
    SocialControl::ShowLeaderboard([](bool) {});
}

void AccountSetting::OnClick_DeletingAccount() { PopupControl::OpenPopup(TYPE_POPUP::unregist); }

}  // namespace pimlo
