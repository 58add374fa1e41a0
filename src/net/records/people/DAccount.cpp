/*
 * Reads the accounts that a reply lists, each with the platforms linked to it, and compares an
 * account with the ids that the game is signed in with. Times until deletion or the end of a ban
 * are relative to the moment of reading. The texts made here describe an account with or without
 * its platform id.
 */
#include "net/records/people/DAccount.h"
#include "engine/text/Format.h"
#include "net/DRequestParam.h"
#include "net/SocialControl.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

// The uid is handed down from the account. The social type is worked out last because it is
// derived from pt.
DAccountPlatform::DAccountPlatform(int uid, const JsonValue& platform) : uid(uid) {
    ReplyReader in(platform);
    in.Need("pt", pt);
    in.Need("pid", pid);
    in.Read("active", isActive);
    socialType = SocialControl::GetSocialType(pt);
}

std::string DAccountPlatform::ToString() const {
    return engine::Format("[DAccountPlatform] uid:{0}, socialType:{1}, pt:{2}, pid:{3}, isActive:{4}", uid, int(socialType), pt, pid,
                          isActive);
}

std::vector<DAccount> DAccount::Parse(const JsonValue& accounts) {
    std::vector<DAccount> all;
    for (const JsonValue& one : accounts.Items()) {
        // Fail only marks the reply, and the loop goes on, so the result has an entry even for a
        // broken element.
        if (!one.IsObject()) ReplyReader::Fail("accounts");
        all.emplace_back(one);
    }
    return all;
}

void DAccount::UpdateByJson(const JsonValue& account) {
    ReplyReader in(account);
    in.Read("active", active);
    in.Read("uid", uid);
    in.Read("log_t", lastLogin);
    in.Read("status", status);
    if (expire == 0) {
        in.Read("del_t", expire);
        // A ban time counts only if no deletion time was found. With ban_t 60, status N becomes B,
        // while P and E stay. The status must therefore be read before this.
        if (expire == 0 && in.Has("ban_t")) {
            in.Read("ban_t", expire);
            if (expire >= 1 && status != "P" && status != "E") status = "B";
        }
    }
    if (expire >= 1) expire += 3;  // seconds of margin
    updated = ClockNow();
    if (in.Has("pf")) {
        // A reply with "pf" replaces all platforms, and one without it keeps them. They are keyed
        // by social type, so of two entries with the same type the later one wins. The uid has to
        // be read by now, as it is passed to each of them.
        platforms.clear();
        for (const JsonValue& one : in.Items("pf")) {
            DAccountPlatform platform(uid, one);
            platforms[platform.socialType] = platform;
        }
    }
    in.Read("pt", pt);
    in.Read("pid", pid);
    in.Read("nick", nick);
    in.Read("face", face);
    in.Read("stage", stage);
    in.Read("coin", coin);
    in.Read("cube", cube);
}

bool DAccount::isConnected() const {
    using Default = DRequestDefaultParam;
    // Type and id must both match the same platform; a matching id under another type does not
    // count.
    return (pt == Default::PF_FRIEND_TYPE && pid == Default::PF_FRIEND_ID) || (pt == Default::PF_GAME_TYPE && pid == Default::PF_GAME_ID) ||
           (pt == Default::PF_DEVICE_TYPE && pid == Default::PF_DEVICE_ID);
}
SocialServiceType DAccount::socialType() const { return SocialControl::GetSocialType(pt); }

// Takes the pid separately so that ToLogText can mask it while both texts share one format.
static std::string Text(const DAccount& a, const std::string& pid) {
    return engine::Format("[DAccount] uid:{0}, active:{1}, pt:{2}, pid:{3}, nick:{4}, lastLogin:{5}, status:{6}, expire:{7}", a.uid,
                          a.active, a.pt, pid, a.nick, a.lastLogin, a.status, a.expire);
}
std::string DAccount::ToString() const { return Text(*this, pid); }
std::string DAccount::ToLogText() const { return Text(*this, "***"); }

}  // namespace pimlo
