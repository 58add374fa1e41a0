#include "startup/login/PanelLogin.h"
#include <utility>
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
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
    autoStartTween = false;  // it opens when the services are there
    BasePanel::InitPanel();
    StartSocial();
}

void PanelLogin::LazyDestroy() {
    const Action next = std::exchange(onComplete, {});
    const bool isIn = loggedIn;
    if (next) next(isIn);
    BasePanel::LazyDestroy();
}

void PanelLogin::ShowSample() {}

// ---- the services that one can sign in with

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
    if (IsTweenCompleted()) return;
    ShowPlatforms();
    StartTweenDelay();
}

void PanelLogin::ShowPlatforms() {
    const bool friends = SocialControl::isFriendLoggedIn(), game = SocialControl::isGameLoggedIn();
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
    if (!success) return void(PopupControl::ShowGameNotification(Localization2::Get("@LOGIN_FAILED"), 3));
    ShowPlatforms();
    CheckAuth();
}

// ---- the game starts

void PanelLogin::OnClick_Start() { CheckAccount(); }

void PanelLogin::CheckAccount() {
    GSLogin::impl->CheckAccounts([self = Ref(this)](bool success, GSLoginImpl::Account account) {
        // Who does not know of an account must not make a new one: the player has heard of the failure and may try again.
        if (!self || !success) return;
        account ? self->CheckPlatforms(account) : self->LogIn(nullptr);
    });
}

static bool IsSatisfied(const SocialServiceImpl& service) { return !service.isReal || service.isOptional || service.isLoggedIn(); }

void PanelLogin::CheckPlatforms(GSLoginImpl::Account account) {
    GSLogin::impl->CheckPlatforms(account, [self = Ref(this)](bool success, GSLoginImpl::Account checked) {
        if (!self) return;
        if (success && IsSatisfied(SocialService::game()) && IsSatisfied(SocialService::friends())) return self->LogIn(checked);
        PopupControl::ShowGameNotification(Localization2::Get("@LOGIN_FAILED"), 3);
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
    if (status != GSLogin::LoginStatus::Login) {
        if (success) CheckAccount();  // what kept the player out is over
        return;
    }
    if (!success) {
        // A server that said no may have another player in mind; an answer that nobody could read takes nothing away.
        if (RequestUtil::wasRefused) UserStorage::Clear();
        return SceneChanger::ChangeToSplash();
    }
    AnalyticService::impl->TrackLogin(DRequestDefaultParam::PF_TYPE, G::ME->uid);
    loggedIn = true;
    DestroyWithTween();
}

}  // namespace pimlo
