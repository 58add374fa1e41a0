/*
 * Offers sign-in to two separate services. The notices appear in place of missing friends or
 * records and lead to the friends login, while GameSocialButton unfolds two buttons that open the
 * achievements or the leaderboard. In that button IsOpened is the one state that the tweens and
 * OnMoved follow.
 */
#include "social/account/LoginNotices.h"
#include "core/G.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/UiTween.h"
#include "net/SocialControl.h"
#include "net/account/GSSocialLogin.h"
#include "net/records/people/DFriend.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelSocialLoginConfirmDoor.h"

namespace pimlo {

DESCRIBE(FacebookLogoutNotice) { FIELDS(root, btnLogin); }
DESCRIBE(FacebookLogoutNoticeMsg) { OPERATIONS(Init); }
DESCRIBE(FacebookLogoutNoticeMyRecord) {}
DESCRIBE(GameSocialButton) { FIELDS(moveTween, alphaTween, btnMain, btnAchievement, btnLeaderboard); }

// ---- social network

void FacebookLogoutNotice::Awake() { Show(!G::FRIENDS || G::FRIENDS->GetGameUsers().empty()); }

void FacebookLogoutNotice::Show(bool isWanted) {
    // Being signed in outweighs the caller's wish: an empty list shows no notice then.
    root->SetActive(isWanted && !SocialControl::isFriendLoggedIn());
    btnLogin->onClick.Set({this, &FacebookLogoutNotice::OnClick_Login});
}

void FacebookLogoutNotice::OnClick_Login() { PanelSocialLoginConfirmDoor::LogInFriends(); }

// ---- games service

void GameSocialButton::Awake() {
    btnMain->onClick.Set({this, &GameSocialButton::OnClick_Main});
    btnAchievement->onClick.Set({this, &GameSocialButton::OnClick_Achievement});
    btnLeaderboard->onClick.Set({this, &GameSocialButton::OnClick_Leaderboard});
    // Matches IsOpened, which starts as false.
    moveTween->Owner().SetActive(false);
    moveTween->onFinished.Set({this, &GameSocialButton::OnMoved});
}

/// Deactivates the two buttons once they have slid back, so that they take no touches.
void GameSocialButton::OnMoved() { moveTween->Owner().SetActive(IsOpened); }

void GameSocialButton::OnClick_Main() {
    IsOpened = !IsOpened;
    // The buttons must be active before they slide out. On the way back they stay active until
    // OnMoved, which reads IsOpened again, so a click that reopens them in mid-slide does not
    // leave them hidden.
    if (IsOpened) moveTween->Owner().SetActive(true);
    for (engine::UiTween* tween : {moveTween.Get(), alphaTween.Get()}) tween->Play(IsOpened);
}

static void SignInOr(void (*show)(SocialControl::Callback)) {
    // Only a signed-in player gets the requested view, and its result is ignored. Otherwise the
    // click leads to the login and the confirmation, and `show` is not called.
    if (SocialControl::isGameLoggedIn()) return show([](bool) {});
    GSSocialLogin::impl->LogInGameSocial([] {  // the panel then restarts the game at the title
        auto* panel = PopupControl::OpenPopup<PanelSocialLoginConfirmDoor>(TYPE_POPUP::SocialLoginConfirm);
        if (panel) panel->Init(PanelSocialLoginConfirmDoor::SocialType::Game, true);
    });
}
void GameSocialButton::OnClick_Achievement() { SignInOr(&SocialControl::ShowAchievements); }
void GameSocialButton::OnClick_Leaderboard() { SignInOr(&SocialControl::ShowLeaderboard); }

}  // namespace pimlo
