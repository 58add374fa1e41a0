/*
 * Prepares the platforms, shows the matching sign-in buttons and takes the player through the game
 * server login. Preparation runs from StartSocial() over CheckAuth() to OnSocialReady(); the
 * service callbacks only set procSocialState, and Update() starts the next step. The start button
 * runs a second chain: CheckAccount(), CheckPlatforms(), LogIn() and OnLogin(), which may go back
 * to an earlier step. Callbacks hold a Ref and test it, because the panel may be gone when they
 * arrive.
 */
#include "startup/login/PanelLogin.h"
#include <utility>
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "engine/ui/Widget.h"
#include "net/DRequestParam.h"
#include "net/RequestUtil.h"
#include "net/SocialControl.h"
#include "net/account/SocialService.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Ref;

DESCRIBE(PanelLogin) {
    FIELDS(widLoginXX, widLoginGX, widLoginXF, widLoginGF);
    OPERATIONS(OnClick_PlatformGame, OnClick_PlatformFriend, OnClick_Start);
}

void PanelLogin::InitPanel() {
    autoStartTween = false;  // OnSocialReady() opens the panel
    BasePanel::InitPanel();
    StartSocial();
}

void PanelLogin::LazyDestroy() {
    // Taken out before the call, so the callback cannot run twice. It gets true only if OnLogin()
    // has set loggedIn.
    const Action next = std::exchange(onComplete, {});
    const bool isIn = loggedIn;
    if (next) next(isIn);
    BasePanel::LazyDestroy();
}

void PanelLogin::ShowSample() {}

// ---- platforms

void PanelLogin::StartSocial() {
    PopupControl::ToggleMiniLoadingPopup(true);
    SocialControl::Init([self = Ref(this)](bool) {
        if (self) self->procSocialState = ProcSocialState::InitFinished;
    });
}

void PanelLogin::CheckAuth() {
    SocialControl::CheckAuth([self = Ref(this)](bool) {
        if (self) self->procSocialState = ProcSocialState::AuthFinished;
    });
}

void PanelLogin::Update() {
    // The state is reset to Pass before it is handled, not after. CheckAuth() may call back at
    // once and set AuthFinished; a later reset would overwrite that, and the panel would never
    // open.
    switch (std::exchange(procSocialState, ProcSocialState::Pass)) {
        case ProcSocialState::InitFinished:
            UserStorage::User::isFirstRun = false;
            return CheckAuth();
        case ProcSocialState::AuthFinished:
            return SocialControl::GetMyInfo([self = Ref(this)](bool) {
                if (self) self->OnSocialReady();
            });
        case ProcSocialState::Pass:
            break;
    }
}

void PanelLogin::OnSocialReady() {
    PopupControl::ToggleMiniLoadingPopup(false);
    // OnPlatform() also leads here through CheckAuth(). The panel is open by then and its buttons
    // are up to date, so it must not be opened again.
    if (IsTweenCompleted()) return;
    ShowPlatforms();
    StartTweenDelay();
}

void PanelLogin::ShowPlatforms() {
    const bool friends = SocialControl::isFriendLoggedIn(), game = SocialControl::isGameLoggedIn();
    // The four conditions exclude each other, so exactly one widget is active. With the games
    // service signed in but not the social network, that is widLoginGX.
    widLoginXX->Owner().SetActive(!friends && !game);
    widLoginGX->Owner().SetActive(!friends && game);
    widLoginXF->Owner().SetActive(friends && !game);
    widLoginGF->Owner().SetActive(friends && game);
}

void PanelLogin::OnClick_PlatformGame() {
    PopupControl::ToggleMiniLoadingPopup(true);
    SocialControl::LogInGameSocial([self = Ref(this)](bool success) {
        if (self) self->OnPlatform(success);
    });
}

void PanelLogin::OnClick_PlatformFriend() {
    PopupControl::ToggleMiniLoadingPopup(true);
    SocialControl::LogInFriendSocial([self = Ref(this)](bool success) {
        if (self) self->OnPlatform(success);
    });
}

void PanelLogin::OnPlatform(bool success) {
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!success) return;
    ShowPlatforms();
    // Goes through Update() again, so that GetMyInfo() also runs for the platform just added.
    CheckAuth();
}

// ---- login

void PanelLogin::OnClick_Start() { CheckAccount(); }

void PanelLogin::CheckAccount() {
    GSLogin::impl->CheckAccounts([self = Ref(this)](bool success, GSLoginImpl::Account account) {
        // After an error there may still be an account, so no new one must be created. The player has seen the error and can try again.
        if (!self || !success) return;
        // Success without an account means that none exists yet. There are no platforms to compare
        // then, so the login starts with null.
        account ? self->CheckPlatforms(account) : self->LogIn(nullptr);
    });
}

/// Whether the player is signed in to a platform, or need not be.
static bool IsSatisfied(const SocialServiceImpl& service) { return !service.isReal || service.isOptional || service.isLoggedIn(); }

void PanelLogin::CheckPlatforms(GSLoginImpl::Account account) {
    GSLogin::impl->CheckPlatforms(account, [self = Ref(this)](bool success, GSLoginImpl::Account checked) {
        if (!self) return;
        // A positive check is not enough: a real service that is not optional must also be signed
        // in. If the games service is such a one and is signed out, the platforms are reset and
        // prepared from the start, and the player has to press the start button again.
        if (success && IsSatisfied(SocialService::game()) && IsSatisfied(SocialService::friends())) return self->LogIn(checked);
        SocialControl::Reset();
        self->StartSocial();
    });
}

void PanelLogin::LogIn(GSLoginImpl::Account account) {
    GSLogin::impl->Login(account, [self = Ref(this)](GSLogin::LoginStatus status, bool success) {
        if (self) self->OnLogin(status, success);
    });
}

void PanelLogin::OnLogin(GSLogin::LoginStatus status, bool success) {
    // For any other status, `success` tells whether the obstacle is gone. If so, the account is
    // looked up again, because its state has changed; if not, the panel stays open for another
    // try.
    if (status != GSLogin::LoginStatus::Login) {
        if (success) CheckAccount();  // the account can play again
        return;
    }
    if (!success) {
        // If the server has refused the login, the saved data may belong to another player. After an unreadable reply they are kept.
        if (RequestUtil::wasRefused) UserStorage::Clear();
        return SceneChanger::ChangeToSplash();
    }
    AnalyticService::impl->TrackLogin(DRequestDefaultParam::PF_TYPE, G::ME->uid);
    // Must be set before the panel is destroyed, because LazyDestroy() passes it to the callback.
    loggedIn = true;
    DestroyWithTween();
}

}  // namespace pimlo
