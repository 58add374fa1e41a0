/*
 * Runs one platform sign-in or sign-out during the game, then repeats the account checks and the
 * game server login. The four public calls differ only in the SocialControl step they hand to
 * Change(); from there control passes through callbacks to OnAccount() and OnLogin(). The uid
 * noted before the step decides how it ends: the caller's callback runs if the same account logs
 * in again, while any other account leads to the title.
 */
#include "startup/login/GSSocialLoginOvix.h"
#include <utility>
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "engine/text/Numbers.h"
#include "net/SocialControl.h"
#include "net/records/people/DAccount.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"

namespace pimlo {

void GSSocialLoginOvix::LogInGameSocial(Action next) { Change(&SocialControl::LogInGameSocial, std::move(next)); }
void GSSocialLoginOvix::LogOutGameSocial(Action next) { Change(&SocialControl::LogOutGameSocial, std::move(next)); }
void GSSocialLoginOvix::LogInFriendSocial(Action next) { Change(&SocialControl::LogInFriendSocial, std::move(next)); }
void GSSocialLoginOvix::LogOutFriendSocial(Action next) { Change(&SocialControl::LogOutFriendSocial, std::move(next)); }

/// Changes the sign-in, then looks up the account anew, because other platforms may belong to another account.
void GSSocialLoginOvix::Change(void (*platformStep)(std::function<void(bool)>), Action onFinished) {
    PopupControl::ToggleMiniLoadingPopup(true);
    // Must be read before the platform step, because OnAccount() compares it with the account
    // found afterwards. It is -1 if there is no player yet.
    uid = G::ME ? engine::ParseInt(G::ME->uid).value_or(-1) : -1;
    onComplete = std::move(onFinished);
    platformStep([this](bool success) {
        // A failed step leaves the game login as it was, so the player stays where they are and
        // onComplete is not called.
        if (!success) return PopupControl::ToggleMiniLoadingPopup(false);
        SocialControl::CheckAuth([this](bool) {
            SocialControl::GetMyInfo(
                [this](bool) { GSLogin::impl->CheckAccounts([this](bool, GSLoginImpl::Account found) { OnAccount(std::move(found)); }); });
        });
    });
}

void GSSocialLoginOvix::OnAccount(GSLoginImpl::Account found) {
    if (!found) return GoToTitle();
    GSLogin::impl->CheckPlatforms(std::move(found), [this](bool, GSLoginImpl::Account account) {
        // If 1001 was playing and the platforms now lead to 1002, the game must restart from the
        // title, because what is loaded belongs to 1001.
        if (!account || account->uid != uid) return GoToTitle();
        GSLogin::impl->Login(
            account, [this](GSLogin::LoginStatus status, bool success) { OnLogin(success && status == GSLogin::LoginStatus::Login); });
    });
}

void GSSocialLoginOvix::OnLogin(bool isIn) {
    if (!isIn) return GoToTitle();
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!SocialControl::isFriendLoggedIn()) G::FRIENDS = std::make_shared<DFriend>();
    // The member is emptied before the call, so `next` can start another change and store a new
    // callback there.
    if (const Action next = std::exchange(onComplete, {})) next();
}

void GSSocialLoginOvix::GoToTitle() {
    PopupControl::ToggleMiniLoadingPopup(false);
    onComplete = {};
    SceneChanger::ChangeToTitle();
}

}  // namespace pimlo
