/*
 * Talks to the local social server through LocalAccounts and turns its JSON replies into the
 * player's profile, the friend list and message results. A sign-in counts only while both the
 * stored connection flag and the token exist. GetMyInfo() settles the platform identity in the
 * default request parameters; GetFriends() asks for players first and for other people second,
 * then removes outdated entries; the SendMessage methods all end in Send(). The handlers for
 * profile and friends hold a pointer to the service, so it must outlive those requests.
 */
#include "social/services/SocialFriendServiceFacebook.h"
#include <algorithm>
#include <set>
#include <utility>
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"
#include "engine/text/Split.h"
#include "net/DRequestParam.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"

namespace pimlo {

using Default = DRequestDefaultParam;
using engine::JsonValue;

static constexpr const char *PROFILE =
                                "me?fields=id,name,picture.width(100).height(100),locale,timezone,gender,age_range,birthday,permissions",
                            *GAME_FRIENDS = "me?fields=friends.limit(100).fields(id,name,picture.width(100).height(100))",
                            *OTHER_FRIENDS = "me?fields=invitable_friends.limit(100).fields(id,name,picture.width(100).height(100))";

// Text that is not JSON, such as the empty string for a missing reply, becomes a default value
// instead of an error; the callers test for the keys they need.
static JsonValue Parse(const std::string& text) { return JsonValue::Parse(text).value_or(JsonValue{}); }

SocialFriendServiceFacebook::SocialFriendServiceFacebook()
    : SocialFriendServiceImpl(SocialServiceType::Friend, std::to_string(SocialService::Facebook), true) {}

bool SocialFriendServiceFacebook::isLoggedIn() const { return UserStorage::Social::friendConnected && accounts.IsLoggedIn(); }

/// Signs in again if the player was connected but the token is gone.
void SocialFriendServiceFacebook::CheckAuth(Callback onComplete) {
    const bool isLost = UserStorage::Social::friendConnected && !accounts.IsLoggedIn();
    // Only a lost token starts a request. Otherwise the callback runs at once and tells whether a
    // token is stored.
    isLost ? LogIn(std::move(onComplete)) : onComplete(accounts.IsLoggedIn());
}

void SocialFriendServiceFacebook::LogIn(Callback onComplete) {
    accounts.LogIn([onComplete = std::move(onComplete)](bool success) {
        // A failed attempt also clears the flag, so CheckAuth() does not try again by itself the
        // next time.
        UserStorage::Social::friendConnected = success;
        onComplete(success);
    });
}

void SocialFriendServiceFacebook::LogOut(Callback onComplete) {
    PopupControl::ToggleMiniLoadingPopup(true);
    UserStorage::Social::friendConnected = false;
    me.clear();
    accounts.LogOut();
    onComplete(true);
}

// ---- profile

static void SetPlatform(const std::string& type, const std::string& id) {
    Default::PF_FRIEND_TYPE = type;
    Default::PF_FRIEND_ID = id;
    DRequestParam::defaultParam.isDirty = true;
}

void SocialFriendServiceFacebook::GetMyInfo(Callback onComplete) {
    accounts.Query(PROFILE, [this, onComplete = std::move(onComplete)](const std::string& text) {
        const JsonValue reply = Parse(text);
        const bool isKnown = reply.Has("id");
        // There are three outcomes: without a JSON object the known identity is kept, an object
        // without an id clears it, and an object with an id replaces it. Only the last reports
        // success.
        if (!reply.IsObject()) return KeepProfile(), onComplete(false);
        isKnown ? ReadProfile(reply) : SetPlatform("", "");
        onComplete(isKnown);
    });
}

/// Keeps the last known identity when the network does not reply. With an empty id, the login would sign out here and look for another
/// account.
void SocialFriendServiceFacebook::KeepProfile() {
    // A profile read earlier holds more than the stored id and name, so it is not overwritten.
    if (me.empty()) me = MakeProfile(accounts.Id(), accounts.Name(), UserStorage::User::faceUrl);
    SetPlatform(platformCode, accounts.Id());
}

/// Returns the address of a person's picture. "is_silhouette" marks a placeholder. As a JSON boolean it reads as "True" or
/// "False"; only the text "false" would suppress the address.
static std::string PictureOf(const JsonValue& person) {
    const JsonValue& data = person["picture"]["data"];
    return data["is_silhouette"].Text() == "false" ? "" : data["url"].Text();
}

static std::string Range(const JsonValue& ages) {
    // A missing limit becomes X: a minimum of 21 alone gives "21,X".
    return (ages.Has("min") ? ages["min"].Text() : "X") + "," + (ages.Has("max") ? ages["max"].Text() : "X");
}

void SocialFriendServiceFacebook::ReadProfile(const JsonValue& reply) {
    const std::string id = reply["id"].Text();
    me = MakeProfile(id, reply["name"].Text(), PictureOf(reply));
    const auto& granted = reply["permissions"]["data"].Items();
    // Y needs one entry that is both granted and named public_profile; an empty list gives N.
    me["permissions"] =
        std::ranges::any_of(
            granted, [](const JsonValue& one) { return one["status"].Text() == "granted" && one["permission"].Text() == "public_profile"; })
            ? "Y"
            : "N";
    if (reply.Has("timezone")) me["timezone"] = reply["timezone"].Text();
    if (reply.Has("gender")) me["gender"] = reply["gender"].Text() == "male" ? "M" : "F";
    if (reply.Has("age_range")) me["age"] = me["age_v1"] = Range(reply["age_range"]);
    // Comes after the age range, so a birthday wins in "age" when both are present; age_v1 and
    // age_v2 keep the two apart.
    if (reply.Has("birthday")) me["age"] = me["age_v2"] = reply["birthday"].Text();
    const std::string locale = reply["locale"].Text();  // "ko_KR"
    // "ko_KR" gives the language ko and the country KR. Without an underscore there is one part,
    // and both settings stay as they are.
    if (const auto parts = engine::Split(locale, "_"); parts.size() > 1) {
        Default::LANGUAGE = parts[0];
        Default::COUNTRY = parts[1];
    }
    SetPlatform(platformCode, id);
}

// ---- friends

void SocialFriendServiceFacebook::GetFriends(Callback onComplete) {
    // ReadFriends() appends, so without this a second load would double the ids.
    friends.clear();
    accounts.Query(GAME_FRIENDS, [this, onComplete = std::move(onComplete)](const std::string& players) {
        if (players.empty()) return onComplete(true);  // no reply, perhaps after a long timeout: skips the second request
        ReadFriends(Parse(players), "friends", true);
        accounts.Query(OTHER_FRIENDS, [this, onComplete](const std::string& others) {
            if (others.empty()) return onComplete(true);  // keeps the friends known already
            ReadFriends(Parse(others), "invitable_friends", false);
            // Needs both lists: before the second one is read, friends holds only players, and
            // everyone else would be removed as unknown.
            ForgetStrangers();
            onComplete(true);
        });
    });
}

void SocialFriendServiceFacebook::ReadFriends(const JsonValue& reply, const char* key, bool isGameFriend) {
    if (!G::FRIENDS) return;
    for (const JsonValue& one : reply[key]["data"].Items()) {
        if (!one.Has("id")) continue;
        friends.push_back(one["id"].Text());
        G::FRIENDS->AddByPlatform(friends.back(), one["name"].Text(), PictureOf(one), 3, 3, 1, isGameFriend);
    }
}

/// Removes friends who neither play nor are in the new list. The others are kept, because they may be marked as invited.
void SocialFriendServiceFacebook::ForgetStrangers() {
    if (!G::FRIENDS) return;
    const std::set<std::string> known(friends.begin(), friends.end());
    // A person with id 7 who does not play and is missing from the new list goes; a player missing
    // from it stays.
    std::erase_if(G::FRIENDS->users, [&](const DFriend::UserPtr& one) { return !one->isGameFriend && !known.contains(one->pid); });
}

// ---- messages to friends

static std::string Mine() { return G::ME ? G::ME->name : ""; }

/// Inserts the values after the lookup, which would interpret special characters in the names of players.
static std::string Message(const char* key, auto... values) { return engine::Format(Localization2::Get(key), values...); }

void SocialFriendServiceFacebook::SendMessage_Invite(const Ids& to, Callback onComplete) {
    // The title goes as a key that Send() looks up, but the message is finished here, since some
    // messages take the player's name or the turn. The number selects the notification shown if
    // sending fails.
    Send(to, "@AC_0008", Message("@RS_0009"), 10, std::move(onComplete));
}
void SocialFriendServiceFacebook::SendMessage_SendKey(const Ids& to, Callback onComplete) {
    Send(to, "@AC_0007", Message("@UI_DYN_MAIL_TITLE_3", Mine()), 9, std::move(onComplete));
}
void SocialFriendServiceFacebook::SendMessage_AskKey(const Ids& to, Callback onComplete) {
    Send(to, "@UI_0095", Message("@UI_DYN_MAIL_TITLE_1", Mine()), 8, std::move(onComplete));
}
void SocialFriendServiceFacebook::SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete) {
    Send({toFriend}, "@AD_0301", Message("@AD_0397", Mine(), turn), 8, std::move(onComplete));
}

/// After a success the loading popup stays open, because the caller continues with a request to the game server.
void SocialFriendServiceFacebook::Send(const Ids& to, const std::string& title, const std::string& message, int errorNotificationId,
                                       Callback onComplete) {
    std::string all;
    // Joins the ids with commas, so 5 and 7 become "5,7". The list is escaped as a whole below.
    for (const std::string& id : to) all += (all.empty() ? "" : ",") + id;
    PopupControl::ToggleMiniLoadingPopup(true);
    const std::string path = engine::Format("request?to={0}&title={1}&message={2}", engine::UrlEscape(all),
                                            engine::UrlEscape(Localization2::Get(title)), engine::UrlEscape(message));
    accounts.Query(path, [errorNotificationId, onComplete = std::move(onComplete)](const std::string& text) {
        const JsonValue reply = Parse(text);
        // Sent means a request entry and no cancelled entry. A cancelled message closes the
        // loading popup silently; a missing or different reply also shows the notification.
        const bool isSent = !reply.Has("cancelled") && reply.Has("request");
        if (!isSent && !reply.Has("cancelled")) PopupControl::ShowSocialNotification(errorNotificationId, 2);
        if (!isSent) PopupControl::ToggleMiniLoadingPopup(false);
        onComplete(isSent);
    });
}

}  // namespace pimlo
