/*
 * Fills a player's record from the social network's data or from a server reply, and notes the
 * time of the change. That time decides when the record is out of date and should be requested
 * again.
 */
#include "net/records/people/DUser.h"
#include "core/constants/Constants.h"
#include "engine/text/Split.h"
#include "net/RequestUtil.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

DUser::DUser(std::string uid) : uid(std::move(uid)), changedAt(ClockNow()) {}

void DUser::ResetBaseInfo(const std::string& newUid, const std::string& newPid, const std::string& newName, const std::string& faceUrl,
                          int sms, int push, int isPublic) {
    // An empty uid does not erase a known one.
    if (!newUid.empty()) uid = newUid;
    pid = newPid;
    name = newName;
    smsStatus = sms;
    pushStatus = push;
    publicStatus = isPublic;
    SetFaceUrl(std::string(engine::Trimmed(faceUrl)));
    changedAt = ClockNow();
}

// Sets the address and the cache path together, so that the path always belongs to the current
// picture.
void DUser::SetFaceUrl(const std::string& faceUrl) {
    faceRemoteUrl = faceUrl;
    faceCachePath = RequestUtil::GetCacheFilepath(faceUrl);
}

void DUser::UpdateByJson(const JsonValue& user) {
    ReplyReader in(user);
    isGameFriend = true;
    in.Read("uid", uid);
    in.Read("pt", pt);
    in.Read("pid", pid);
    in.Read("nick", name);
    if (in.Has("face")) SetFaceUrl(std::string(engine::Trimmed(user["face"].Text())));
    in.Read("sms", smsStatus);
    in.Read("push", pushStatus);
    in.Read("public", publicStatus);
    in.Read("car", carMid);
    in.Read("pet", petMid);
    // The server may send a list or a plain number: for the list [3, 5, 8] the count is 3.
    for (auto [key, count] : {std::pair{"cars", &carCount}, {"pets", &petCount}}) {
        if (user[key].IsList())
            *count = int(user[key].Size());
        else
            in.Read(key, *count);
    }
    in.Read("stage", finalClearedStageId);
    in.Read("stars", totalStar);
    in.Read("rank", racRank);
    in.Read("score", racScore);
    // Comes after "rank" and "score", so "rac_rank" and "rac_score" win if a reply has both.
    UpdateRank(user);
    changedAt = ClockNow();
}

// Leaves changedAt alone: a reply with nothing but ranks does not make the record count as fresh.
void DUser::UpdateRank(const JsonValue& user) {
    ReplyReader in(user);
    in.Read("adv_rank", advRank);
    in.Read("adv_score", advScore);
    in.Read("rac_rank", racRank);
    in.Read("rac_score", racScore);
}

bool DUser::needUpdate() const { return ClockNow() - changedAt > Constants::TIME_LIMIT_UPDATE_USER_INFO; }

}  // namespace pimlo
