/*
 * Runs the guest, games and friends services in a chain and combines their states into one login
 * and one profile. Start-up, profile and logout calls keep their callback in a static slot, which
 * Tell() empties when the last step ends. After a change, UpdatePlatformCode() rewrites the login
 * parameters, and UpdateMyInfo() also copies the best profile into `me` and the user storage. Both
 * prefer friends to game and game to guest. The remaining calls go straight to one service and are
 * skipped if it has no login.
 */
#include "net/SocialControl.h"
#include <algorithm>
#include <utility>
#include "core/services/DeviceService.h"
#include "core/time/TimeUtil.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableQuest.h"
#include "engine/text/Numbers.h"
#include "net/DRequestParam.h"
#include "net/account/SocialService.h"
#include "net/records/runs/DQuest.h"

namespace pimlo {

using Default = DRequestDefaultParam;
using Service = SocialService;

// Empties the slot before the call, so the callback runs once and may itself start an operation
// that fills the same slot. An empty slot is ignored.
static void Tell(SocialControl::Callback& waiting, bool success) {
    if (const auto next = std::exchange(waiting, {})) next(success);
}

// ---- login state

bool SocialControl::isGuestLoggedIn() { return Service::guest().isLoggedIn(); }
bool SocialControl::isGameLoggedIn() { return Service::game().isLoggedIn(); }
bool SocialControl::isFriendLoggedIn() { return Service::friends().isLoggedIn(); }

bool SocialControl::IsLoggedIn(SocialServiceType type) {
    const SocialServiceImpl* service = Service::Of(type);
    // Service::Of() can give null for a type, which counts as not signed in.
    return service && service->isLoggedIn();
}

std::string SocialControl::GetPlatformID(SocialServiceType type) {
    // Also makes sure that Service::Of() below is not null.
    if (!IsLoggedIn(type)) return "";
    const auto& profile = Service::Of(type)->me;
    const auto id = profile.find("platformId");
    return id == profile.end() ? "" : id->second;
}

// "4" gives Friend and "8" gives Game. Codes in neither list, an empty one included, give Guest.
SocialServiceType SocialControl::GetSocialType(std::string_view code) {
    for (std::string_view network : {"2", "4", "97"}) {
        if (code == network) return SocialServiceType::Friend;
    }
    for (std::string_view games : {"6", "7", "8", "98"}) {
        if (code == games) return SocialServiceType::Game;
    }
    return SocialServiceType::Guest;
}

// ---- start-up

void SocialControl::Init(Callback onComplete) {
    // Once started, further calls succeed at once until Reset() clears the flag.
    if (std::exchange(inited, true)) return onComplete(true);
    Default::USER_TYPE = Default::DEVICE = "";
    Default::OS = DeviceService::GetDeviceType();
    Default::MARKET = Default::MARKET_ID;
    Default::COUNTRY = DeviceService::impl->GetCountryCode(false);
    Default::LANGUAGE = DeviceService::impl->GetLanguageCode(false);
    DRequestParam::defaultParam.isDirty = true;
    // Stored before the chain starts, because its last step takes the callback from there.
    onCompleteInit = std::move(onComplete);
    // The services start one after another. The results of the guest and games services are
    // ignored, and `onComplete` gets that of the friends service.
    Service::guest().Init([](bool) {
        using Social = UserStorage::Social;
        // No saved login of any kind: become a guest before the other services start.
        if (!Social::guestConnected && !Social::gameConnected && !Social::friendConnected) BeGuest();
        Service::game().Init([](bool) { Service::friends().Init([](bool success) { Tell(onCompleteInit, success); }); });
    });
}

void SocialControl::CheckAuth(Callback onComplete) {
    onCompleteCheckAuth = std::move(onComplete);
    Service::game().CheckAuth([](bool) {
        Service::friends().CheckAuth([](bool success) {
            // Comes before the callback, which can then send a command with the new login
            // parameters.
            UpdatePlatformCode();
            Tell(onCompleteCheckAuth, success);
        });
    });
}

void SocialControl::GetMyInfo(Callback onComplete) {
    onCompleteGetMyInfo = std::move(onComplete);
    // A service without a login is skipped. If only the games service is signed in, its profile is
    // loaded and used, yet the callback gets false, as the result is that of the friends step.
    auto askFriends = [](bool) { isFriendLoggedIn() ? Service::friends().GetMyInfo(&EndGetMyInfo) : EndGetMyInfo(false); };
    isGameLoggedIn() ? Service::game().GetMyInfo(askFriends) : askFriends(false);
}

void SocialControl::EndGetMyInfo(bool success) {
    UpdateMyInfo();
    Tell(onCompleteGetMyInfo, success);
}

/// Signs in with the account of the device, which is used when there is no other login.
void SocialControl::BeGuest() {
    // AD_ID serves as the device's login id, so it has to be set before this runs.
    UserStorage::Social::guestConnected = true;
    Default::PF_DEVICE_TYPE = Service::guest().platformCode;
    Default::PF_DEVICE_ID = Default::AD_ID;
}

/// Updates the login parameters for the game server. The social network is preferred to the games service, and that to the device.
void SocialControl::UpdatePlatformCode() {
    const bool guest = isGuestLoggedIn(), game = isGameLoggedIn(), friends = isFriendLoggedIn();
    if (!guest && !game && !friends) BeGuest();
    // Asks again instead of using `guest`, because BeGuest() may just have changed the answer.
    if (!isGuestLoggedIn()) Default::PF_DEVICE_TYPE = Default::PF_DEVICE_ID = "";
    if (!game) Default::PF_GAME_TYPE = Default::PF_GAME_ID = "";
    if (!friends) Default::PF_FRIEND_TYPE = Default::PF_FRIEND_ID = "";

    // Starts with the device and lets later matches overwrite it. With all three signed in,
    // friends win; a service whose profile is still empty is passed over, so a game login without
    // one leaves the device in place.
    std::pair now{Default::PF_DEVICE_TYPE, Default::PF_DEVICE_ID};
    if (game && !Service::game().me.empty()) now = {Default::PF_GAME_TYPE, Default::PF_GAME_ID};
    if (friends && !Service::friends().me.empty()) now = {Default::PF_FRIEND_TYPE, Default::PF_FRIEND_ID};
    std::tie(Default::PF_TYPE, Default::PF_ID) = now;
    Default::TZ_OFFSET = TimeUtil::GetTimeZoneOffset();
    Default::TZ_ID = DeviceService::impl->GetTimeZoneId(false);
    DRequestParam::defaultParam.isDirty = true;
}

void SocialControl::UpdateMyInfo() {
    UpdatePlatformCode();
    const SocialServiceImpl* source = &Service::guest();
    // The order matters, as the last match wins. It has to agree with UpdatePlatformCode(), or the
    // name shown would belong to another login than the one sent.
    for (const SocialServiceImpl* better : std::initializer_list<const SocialServiceImpl*>{&Service::game(), &Service::friends()}) {
        if (better->isLoggedIn() && !better->me.empty()) source = better;
    }
    // A copy, so the settings added below do not end up in the service's own profile.
    me = source->me;
    // Use the current settings: the player may have changed them since the service was asked.
    me["smsStatus"] = std::to_string(UserStorage::Setting::smsStatus);
    me["pushStatus"] = std::to_string(UserStorage::Setting::GetPushStatus());
    me["publicStatus"] = std::to_string(UserStorage::Setting::publicStatus);
    // A missing name becomes an empty entry in `me`, and the stored name is then emptied too.
    UserStorage::User::name = me["name"];
    UserStorage::User::faceUrl = me["faceUrl"];
}

// ---- login and logout

void SocialControl::LogInGameSocial(Callback onComplete) {
    // The callback travels inside the lambda and not in a slot, so a second login does not replace
    // it. The profile is updated even after a failed login.
    Service::game().LogIn([onComplete = std::move(onComplete)](bool success) {
        UpdateMyInfo();
        onComplete(success);
    });
}

void SocialControl::LogInFriendSocial(Callback onComplete) {
    Service::friends().LogIn([onComplete = std::move(onComplete)](bool success) {
        UpdateMyInfo();
        onComplete(success);
    });
}

// Reads its callback from `onCompleteLogout`, so callers store it first. Without a login it still
// ends, with false.
void SocialControl::LogOut(SocialServiceType type) { IsLoggedIn(type) ? Service::Of(type)->LogOut(&EndLogOut) : EndLogOut(false); }

void SocialControl::EndLogOut(bool success) {
    UpdateMyInfo();
    Tell(onCompleteLogout, success);
}

void SocialControl::LogOutGameSocial(Callback onComplete) {
    onCompleteLogout = std::move(onComplete);
    // Becomes a guest before the logout, so that the player has a login left when it ends.
    if (!isGuestLoggedIn()) BeGuest();
    LogOut(SocialServiceType::Game);
}

void SocialControl::LogOutFriendSocial(Callback onComplete) {
    onCompleteLogout = std::move(onComplete);
    if (!isGuestLoggedIn()) BeGuest();
    LogOut(SocialServiceType::Friend);
}

// Does not call BeGuest() first. If no other login remains, EndLogOut() reaches it through
// UpdatePlatformCode().
void SocialControl::LogOutGuest(Callback onComplete) {
    onCompleteLogout = std::move(onComplete);
    LogOut(SocialServiceType::Guest);
}

void SocialControl::Unregister(Callback onComplete) {
    onCompleteUnregister = std::move(onComplete);
    const auto endGame = [](bool) {
        UpdateMyInfo();
        Tell(onCompleteUnregister, false);
    };
    // Copies `endGame`, because the friends service may answer after Unregister() has returned.
    // The friends account goes first, then the games account, and one without a login is skipped.
    const auto askGame = [endGame](bool) { isGameLoggedIn() ? Service::game().Unregister(endGame) : endGame(false); };
    isFriendLoggedIn() ? Service::friends().Unregister(askGame) : askGame(false);
}

// ---- the games service

static void Ignore(bool) {}

void SocialControl::UpdateAchievements(const Ids& quests) {
    if (!isGameLoggedIn()) return;
    std::vector<std::shared_ptr<DQuest>> cleared;
    for (const std::string& id : quests) {
        auto quest = std::make_shared<DQuest>();
        // Text that is no number gives the id 0: "12" and "x" become 12 and 0.
        quest->id = engine::ParseInt(id).value_or(0);
        quest->status = TYPE_QUEST_STATUS::clear;
        cleared.push_back(std::move(quest));
    }
    TableQuest::instance().InjectInfo(cleared);
    for (const auto& quest : cleared) {
        // Nothing here sets `qid` before InjectInfo() gets the list, so this check must come after
        // it. Quests without one are not reported.
        if (!quest->qid.empty()) Service::game().UpdateAchievement(quest->qid, 0, 100, 100, &Ignore);
    }
}

void SocialControl::SetScore(LeaderboardType type, int score) {
    if (isGameLoggedIn()) Service::game().SetScore(type, score, &Ignore);
}

void SocialControl::ShowAchievements(Callback onComplete) {
    // Without a login the callback runs before this function returns. It must not be empty, since
    // calling an empty std::function throws.
    isGameLoggedIn() ? Service::game().ShowAchievements(std::move(onComplete)) : onComplete(true);
}
void SocialControl::ShowLeaderboard(Callback onComplete) {
    isGameLoggedIn() ? Service::game().ShowLeaderboard(std::move(onComplete)) : onComplete(true);
}

// ---- friends

void SocialControl::GetFriends(Callback onComplete) {
    isFriendLoggedIn() ? Service::friends().GetFriends(std::move(onComplete)) : onComplete(true);
}
// Passes the list on whole; keeping to SEND_LIMIT is left to the caller.
void SocialControl::SendMessage_Invite(const Ids& friends, Callback onComplete) {
    isFriendLoggedIn() ? Service::friends().SendMessage_Invite(friends, std::move(onComplete)) : onComplete(true);
}
void SocialControl::SendMessage_SendKey(const Ids& friends, Callback onComplete) {
    isFriendLoggedIn() ? Service::friends().SendMessage_SendKey(friends, std::move(onComplete)) : onComplete(true);
}
void SocialControl::SendMessage_AskKey(const Ids& friends, Callback onComplete) {
    isFriendLoggedIn() ? Service::friends().SendMessage_AskKey(friends, std::move(onComplete)) : onComplete(true);
}
void SocialControl::SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete) {
    isFriendLoggedIn() ? Service::friends().SendMessage_SendRaceMessage(toFriend, turn, std::move(onComplete)) : onComplete(true);
}

}  // namespace pimlo
