/*
 * Merges friends from two sources, the social network and the game server, into one list without
 * doubles. A friend is recognised by the pid or the uid, and an existing record is updated in
 * place, so pointers to it stay valid. The rest of the code picks groups from that list or writes
 * their ids as text for requests.
 */
#include "net/records/people/DFriend.h"
#include <algorithm>
#include <unordered_map>
#include "core/G.h"
#include "net/SocialControl.h"
#include "net/records/ReplyReader.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::JsonValue;

void DUserFriend::UpdateByJson(const JsonValue& user) {
    DUser::UpdateByJson(user);
    ReplyReader in(user);
    in.Read("send", batterySended);
    in.Read("ask", batteryRequested);
    updated = ClockNow();
}
int DUserFriend::batterySendRemain() const { return RemainingTime(batterySended, updated); }
int DUserFriend::batteryRequestRemain() const { return RemainingTime(batteryRequested, updated); }

// Returns null if nobody matches. An empty id is not treated specially: it matches the first
// friend whose uid, or pid, is empty.
DFriend::UserPtr DFriend::GetUser(const std::string& id, bool isUID) const {
    auto found = std::ranges::find_if(users, [&](const UserPtr& user) { return (isUID ? user->uid : user->pid) == id; });
    return found == users.end() ? nullptr : *found;
}

DFriend::UserPtr DFriend::AddByPlatform(const std::string& pid, const std::string& name, const std::string& faceUrl, int smsStatus,
                                        int pushStatus, int publicStatus, bool isGameFriend) {
    UserPtr user = GetUser(pid, false);
    if (!user) users.push_back(user = std::make_shared<DUserFriend>(""));
    // Without this code AddByServer would remove the friend at its end.
    user->pt = SocialControl::FriendPlatformCode();
    // Passes the friend's own uid back, so one that the server has sent before is kept.
    user->ResetBaseInfo(user->uid, pid, name, faceUrl, smsStatus, pushStatus, publicStatus);
    user->isGameFriend = isGameFriend;
    return user;
}

namespace {

/// Finds friends by uid or pid without searching the whole list.
struct FriendIndex {
    using UserPtr = DFriend::UserPtr;
    void Add(const UserPtr& user) {
        // Empty ids are left out, or all friends without a uid would look like the same one. If an
        // id occurs twice, the first friend keeps it.
        if (!user->pid.empty()) byPid.try_emplace(user->pid, user);
        if (!user->uid.empty()) byUid.try_emplace(user->uid, user);
    }
    UserPtr Find(const DUserFriend& like) const {
        if (const auto found = byPid.find(like.pid); found != byPid.end()) return found->second;
        const auto found = byUid.find(like.uid);
        return found == byUid.end() ? nullptr : found->second;
    }
    std::unordered_map<std::string, UserPtr> byPid, byUid;
};

}  // namespace

void DFriend::AddByServer(const std::vector<JsonValue>& list) {
    FriendIndex index;
    for (const UserPtr& user : users) index.Add(user);
    for (const JsonValue& json : list) {
        // Read into a new record first, because its ids are needed for the search. If the friend
        // is known, the same JSON is applied to the old record, which keeps what the server does
        // not send, such as `invited`.
        auto fresh = std::make_shared<DUserFriend>("");
        fresh->UpdateByJson(json);
        if (G::ME && fresh->uid == G::ME->uid) continue;  // the list may contain the player
        UserPtr user = index.Find(*fresh);
        if (user)
            user->UpdateByJson(json);
        else
            users.push_back(user = fresh);
        // Also done for known friends, since the reply may have added a uid or pid. If the list
        // has pid 5 twice, the second entry finds the record of the first and updates it.
        index.Add(user);
    }
    // Checks the whole list, not just the friends that were added now.
    std::erase_if(users, [](const UserPtr& user) { return user->pt != SocialControl::FriendPlatformCode(); });
}

// A pid that belongs to no friend is ignored.
void DFriend::UpdateInvitedUser(const JsonValue& json) {
    if (!json.Has("pid")) return;
    if (UserPtr user = GetUser(json["pid"].Text(), false)) user->invited = true;
}

// Keeps the order of the list. The pointers are copied, not the records, so changes to a result
// show in the list too.
static std::vector<DFriend::UserPtr> Those(const std::vector<DFriend::UserPtr>& users, auto are) {
    std::vector<DFriend::UserPtr> found;
    std::ranges::copy_if(users, std::back_inserter(found), are);
    return found;
}
std::vector<DFriend::UserPtr> DFriend::GetUsersInStage(int stageId) const {
    return Those(users, [&](const UserPtr& user) { return user->finalClearedStageId == stageId; });
}
std::vector<DFriend::UserPtr> DFriend::GetGameUsers() const {
    // A game friend whose uid is not known yet is missing here and in GetPlatformUsers as well.
    return Those(users, [](const UserPtr& user) { return user->isGameFriend && !user->uid.empty(); });
}
std::vector<DFriend::UserPtr> DFriend::GetPlatformUsers() const {
    return Those(users, [](const UserPtr& user) { return !user->isGameFriend && !user->pid.empty(); });
}

static std::string Ids(const std::vector<DFriend::UserPtr>& users) {
    std::string ids;
    for (const DFriend::UserPtr& user : users) {
        if (user->uid.empty() && user->pid.empty()) continue;
        if (!ids.empty()) ids += ",";
        // The uid is preferred, and "P" marks a pid: a friend with uid 12 and one with only pid 77
        // give "12,P77".
        ids += user->uid.empty() ? "P" + user->pid : user->uid;
    }
    return ids;
}
std::string DFriend::GetFriendIdList() const {
    return Ids(Those(users, [](const UserPtr& user) { return user->isGameFriend; }));
}
std::string DFriend::GetFriendIdListForUpdate() const {
    // Adding a friend by platform renews changedAt, so needUpdate alone would skip a new friend
    // without a uid for a while.
    return Ids(Those(users, [](const UserPtr& user) { return user->isGameFriend && (user->needUpdate() || user->uid.empty()); }));
}

}  // namespace pimlo
