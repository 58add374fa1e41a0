#include "net/records/people/DFriend.h"
#include <algorithm>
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

DFriend::UserPtr DFriend::GetUser(const std::string& id, bool isUID) const {
    auto found = std::ranges::find_if(users, [&](const UserPtr& user) { return (isUID ? user->uid : user->pid) == id; });
    return found == users.end() ? nullptr : *found;
}

DFriend::UserPtr DFriend::AddByPlatform(const std::string& pid, const std::string& name, const std::string& faceUrl, int smsStatus,
                                        int pushStatus, int publicStatus, bool isGameFriend) {
    UserPtr user = GetUser(pid, false);
    if (!user) users.push_back(user = std::make_shared<DUserFriend>(""));
    user->pt = SocialControl::FriendPlatformCode();
    user->ResetBaseInfo(user->uid, pid, name, faceUrl, smsStatus, pushStatus, publicStatus);
    user->isGameFriend = isGameFriend;
    return user;
}

void DFriend::AddByServer(const JsonValue& json) {
    auto fresh = std::make_shared<DUserFriend>("");
    fresh->UpdateByJson(json);
    if (G::ME && fresh->uid == G::ME->uid) return;  // nobody is their own friend
    UserPtr known = fresh->pid.empty() ? nullptr : GetUser(fresh->pid, false);
    if (!known && !fresh->uid.empty()) known = GetUser(fresh->uid, true);
    if (known) {
        known->UpdateByJson(json);
        if (known->pt != SocialControl::FriendPlatformCode()) std::erase(users, known);
    } else if (fresh->pt == SocialControl::FriendPlatformCode()) {
        users.push_back(fresh);
    }
}

void DFriend::UpdateInvitedUser(const JsonValue& json) {
    if (!json.Has("pid")) return;
    if (UserPtr user = GetUser(json["pid"].Text(), false)) user->invited = true;
}

static std::vector<DFriend::UserPtr> Those(const std::vector<DFriend::UserPtr>& users, auto are) {
    std::vector<DFriend::UserPtr> found;
    std::ranges::copy_if(users, std::back_inserter(found), are);
    return found;
}
std::vector<DFriend::UserPtr> DFriend::GetUsersInStage(int stageId) const {
    return Those(users, [&](const UserPtr& user) { return user->finalClearedStageId == stageId; });
}
std::vector<DFriend::UserPtr> DFriend::GetGameUsers() const {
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
        ids += user->uid.empty() ? "P" + user->pid : user->uid;
    }
    return ids;
}
std::string DFriend::GetFriendIdList() const {
    return Ids(Those(users, [](const UserPtr& user) { return user->isGameFriend; }));
}
std::string DFriend::GetFriendIdListForUpdate() const {
    return Ids(Those(users, [](const UserPtr& user) { return user->isGameFriend && (user->needUpdate() || user->uid.empty()); }));
}

}  // namespace pimlo
