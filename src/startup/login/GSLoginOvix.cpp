/*
 * Runs the login in three steps: CheckAccounts() finds the account for the platforms in use,
 * CheckPlatforms() signs out of platforms that do not belong to it, and Login() sends it with the
 * player's settings to the game server. Each step stores its callback and ends through Tell(),
 * which closes the loading popup and reports the result. The last two steps share the account
 * field, so one must finish before the other begins. Logout() asks the server to delete the
 * account and clears the data stored on the device.
 */
#include "startup/login/GSLoginOvix.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/services/AnalyticService.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/RequestManager.h"
#include "net/SocialControl.h"
#include "net/records/people/DAccount.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "startup/login/PanelSelectAccount.h"
#include "startup/login/StatePanels.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::JsonValue;

static void Warn(const char* step, TYPE_ERROR_MSG error) { engine::Log::Warn("[GSLogin] {}: error {}", step, int(error)); }

/// Clears the stored callback before calling it, because the call may start the same step again.
template <class Waiting, class... A>
static void Tell(Waiting& waiting, A... result) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // An empty callback is skipped, so a second result for the same step is not reported.
    if (const Waiting next = std::exchange(waiting, {})) next(result...);
}

// ---- step 1: the account

void GSLoginOvix::CheckAccounts(OnAccount onComplete) {
    onCompleteCheckAccounts = std::move(onComplete);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl->CheckAccounts(
        DRequestParam("ps", DRequestDefaultParam::PLATFORMS()), [this](const JsonValue& reply) { OnAccounts(reply); },
        [this](TYPE_ERROR_MSG error) {
            Warn("CheckAccounts", error);
            EndCheckAccounts(false, nullptr);
        });
}

void GSLoginOvix::EndCheckAccounts(bool success, Account found) { Tell(onCompleteCheckAccounts, success, std::move(found)); }

/// Lets the player choose if there are several accounts.
void GSLoginOvix::OnAccounts(const JsonValue& reply) {
    std::vector<DAccount> accounts = DAccount::Parse(reply["accounts"]);
    // No account is a success with null, which the later steps accept; a failed request passes
    // null too, but with false.
    if (accounts.empty()) return EndCheckAccounts(true, nullptr);
    if (accounts.size() == 1) return EndCheckAccounts(true, std::make_shared<DAccount>(accounts.front()));
    PopupControl::ToggleMiniLoadingPopup(false);
    const std::string last = UserStorage::User::userId;
    const auto current = std::ranges::find(accounts, last, [](const DAccount& one) { return std::to_string(one.uid); });
    // The last account counts as present only if it is in the reply and still connected; otherwise
    // the selection panel gets null.
    const Account present = current != accounts.end() && current->isConnected() ? std::make_shared<DAccount>(*current) : nullptr;
    if (present) engine::Log::Info("{}", present->ToLogText());
    if (auto* panel = PopupControl::OpenPopup<PanelSelectAccount>(TYPE_POPUP::selectAccount)) {
        panel->Init(present, std::move(accounts),
                    [this](const DAccount& chosen) { EndCheckAccounts(true, std::make_shared<DAccount>(chosen)); });
    }
}

// ---- step 2: the platforms

void GSLoginOvix::CheckPlatforms(Account wanted, OnAccount onComplete) {
    constexpr int MOST_PASSES = 7;  // stops the loop if signing out of a platform keeps failing
    onCompleteCheckPlatforms = std::move(onComplete);
    account = std::move(wanted);
    if (!account) return EndCheckPlatforms(true, nullptr);
    checkLimit = MOST_PASSES;
    CheckNextPlatform();
}

void GSLoginOvix::EndCheckPlatforms(bool success, Account found) { Tell(onCompleteCheckPlatforms, success, std::move(found)); }

/// Whether the player is signed in to a platform with an id that does not belong to the account.
static bool IsForeign(const DAccount& account, SocialServiceType type) {
    if (!SocialControl::IsLoggedIn(type)) return false;
    // Foreign covers two cases: the account has no entry for this platform, or its id differs from
    // the signed-in one.
    const auto own = account.platforms.find(type);
    return own == account.platforms.end() || own->second.pid != SocialControl::GetPlatformID(type);
}

void GSLoginOvix::CheckNextPlatform() {
    // The count falls from 7 to 0 over seven passes, and an eighth fails. Three foreign platforms
    // take three sign-outs and a fourth pass that finds none.
    if (--checkLimit < 0) return EndCheckPlatforms(false, nullptr);
    PopupControl::ToggleMiniLoadingPopup(true);
    // The result is ignored, because the next pass looks at the platforms afresh and tries again
    // if the sign-out failed.
    const auto next = [this](bool) { CheckNextPlatform(); };
    if (IsForeign(*account, SocialServiceType::Friend)) return SocialControl::LogOutFriendSocial(next);
    if (IsForeign(*account, SocialServiceType::Game)) return SocialControl::LogOutGameSocial(next);
    if (IsForeign(*account, SocialServiceType::Guest)) return SocialControl::LogOutGuest(next);
    EndCheckPlatforms(true, account);
}

// ---- step 3: the login

void GSLoginOvix::Login(Account wanted, OnLogin onComplete) {
    account = std::move(wanted);
    onCompleteLogin = std::move(onComplete);
    // A null or new account and one with status N go on to the server; with another status no
    // login request is sent.
    if (account && !account->isNew() && account->status != "N") return OpenStatePanel();
    PopupControl::ToggleMiniLoadingPopup(true);
    // The friends come first because SendLogin() puts their ids in the request. Their result is
    // ignored, so the login goes ahead even if loading them failed.
    SocialControl::GetFriends([this](bool) { SendLogin(); });
}

void GSLoginOvix::EndLogin(LoginStatus status, bool success) { Tell(onCompleteLogin, status, success); }

/// Opens the dialog for an account that cannot play at the moment.
void GSLoginOvix::OpenStatePanel() {
    static constexpr struct {
        char state;  // DAccount::status
        TYPE_POPUP popup;
        LoginStatus result;
    } panels[] = {{'U', TYPE_POPUP::loginUnregist, LoginStatus::UnregistCancel},
                  {'S', TYPE_POPUP::loginSleep, LoginStatus::SleepCancel},
                  {'B', TYPE_POPUP::loginBan, LoginStatus::BanEnd},
                  {'P', TYPE_POPUP::loginSanctionP, LoginStatus::SanctionEnd},
                  {'E', TYPE_POPUP::loginSanctionE, LoginStatus::SanctionEnd}};
    for (const auto& one : panels) {
        // The status is a text of one letter: "S" opens the loginSleep dialog, and its answer
        // comes back with SleepCancel.
        if (account->status != std::string(1, one.state)) continue;
        if (auto* panel = PopupControl::OpenPopup<AccountStatePanel>(one.popup))
            panel->Init(*account, [this, result = one.result](bool isOver) { EndLogin(result, isOver); });
    }
}

void GSLoginOvix::SendLogin() {
    using Setting = UserStorage::Setting;
    const bool isNew = !account || account->isNew();
    DRequestParam rp;
    rp.Add("ps", DRequestDefaultParam::PLATFORMS());
    // Without an account the id is -1. In that case, as for a new account, the car is added below.
    rp.Add("aid", account ? account->uid : -1);
    rp.AddEscaped("name", std::string(UserStorage::User::name));
    rp.AddEscaped("face", std::string(UserStorage::User::faceUrl));
    rp.Add("sms", int(Setting::smsStatus));
    rp.Add("push", Setting::GetPushStatus());
    rp.Add("public", int(Setting::publicStatus));
    if (isNew) rp.Add("car", engine::Preferences::GetString("_TUT_CAR_", "1"));
    rp.Add("friend", G::FRIENDS ? G::FRIENDS->GetFriendIdList() : "");
    GSApi::impl->InitAccount(
        rp, [this](const JsonValue& reply) { OnLoggedIn(reply); },
        [this](TYPE_ERROR_MSG error) {
            Warn("Login", error);
            // Set before the callback, so that a caller who reads it there sees the new state.
            isLoggedIn = false;
            EndLogin(LoginStatus::Login, false);
        });
}

void GSLoginOvix::OnLoggedIn(const JsonValue& reply) {
    if (G::FRIENDS) G::FRIENDS->AddByServer(reply["friends"].Items());
    AnalyticService::impl->user = {.isNew = !account || account->isNew(), .uid = G::ME->uid};
    AnalyticService::impl->SetUserId(G::ME->uid, G::ME->name);
    // The end of the login waits for the picture, but a failed download does not fail the login,
    // since KeepFace() goes on either way.
    KeepFace([this] {
        isLoggedIn = true;
        EndLogin(LoginStatus::Login, true);
    });
}

/// Stores the player's profile picture on the device, for screens that need it without a delay.
void GSLoginOvix::KeepFace(std::function<void()> next) {
    const std::string &path = G::ME->faceCachePath, &address = G::ME->faceRemoteUrl;
    // Nothing is fetched without a path or an address, or if the file exists already. A stored
    // picture is therefore not refreshed while its path stays the same.
    if (path.empty() || address.empty() || PersistentAssetService::impl->IsExists(path)) return next();
    // The handlers hold copies of the path and the address, so they do not rely on G::ME when the
    // reply arrives.
    const auto keep = [path, next](const std::string& bytes) {
        PersistentAssetService::impl->WriteBytes(path, bytes);
        next();
    };
    const auto skip = [address, next](Request::HttpError) {
        engine::Log::Warn("[GSLogin] no picture: {}", address);
        next();
    };
    RequestManager::GetByte(address, keep, skip);
}

// ---- deletion

void GSLoginOvix::Logout(std::function<void(bool)> onComplete) {
    onCompleteLogout = std::move(onComplete);
    PopupControl::ToggleMiniLoadingPopup(true);
    // The request to the game server follows whether or not this succeeded.
    SocialControl::Unregister([this](bool) {
        GSApi::impl->Unregist([this](const JsonValue&) { OnDeleted(); },
                              [this](TYPE_ERROR_MSG error) {
                                  Warn("Logout", error);
                                  // The stored data is cleared after a failure too, before the
                                  // callback runs.
                                  UserStorage::Clear();
                                  Tell(onCompleteLogout, false);
                              });
    });
}

void GSLoginOvix::OnDeleted() {
    PopupControl::ToggleMiniLoadingPopup(false);
    UserStorage::Clear();
    isLoggedIn = false;
    // The notice changes to the title by itself, without the callback.
    if (!PopupControl::OpenPopup(TYPE_POPUP::unregistDone)) Tell(onCompleteLogout, false);
}

}  // namespace pimlo
