#pragma once
#include <cstdint>
#include <memory>
#include <vector>
#include "net/records/people/DUser.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

struct DUserFriend : DUser {
    using DUser::DUser;
    void UpdateByJson(const engine::JsonValue& user) override;
    int batterySendRemain() const;
    bool batterySendable() const { return enabledNotification() && batterySendRemain() == 0; }
    int batteryRequestRemain() const;
    bool batteryRequestable() const { return batteryRequestRemain() == 0; }

    bool invited = false;
    float updated = 0;         // real-time clock, seconds
    int batterySended = 0;     // seconds from `updated` until a key may be sent again
    int batteryRequested = 0;  // and until one may be asked for
};

/// The player's friends, in the order in which we heard of them.
struct DFriend {
    using UserPtr = std::shared_ptr<DUserFriend>;
    UserPtr GetUser(const std::string& id, bool isUID) const;
    /// From the social network's list.
    UserPtr AddByPlatform(const std::string& pid, const std::string& name, const std::string& faceUrl, int smsStatus, int pushStatus,
                          int publicStatus, bool isGameFriend);
    /// From the game server, which knows friends of every platform: only those of our network are kept.
    void AddByServer(const std::vector<engine::JsonValue>& list);
    void UpdateInvitedUser(const engine::JsonValue& user);

    std::vector<UserPtr> GetUsersInStage(int stageId) const;
    std::vector<UserPtr> GetGameUsers() const;
    std::vector<UserPtr> GetPlatformUsers() const;  // who do not play yet
    /// Ids between commas, as the server wants them.
    std::string GetFriendIdList() const;
    std::string GetFriendIdListForUpdate() const;  // only those that are out of date

    std::vector<std::shared_ptr<DUserFriend>> users;
    /// When the panels of friends and of keys last asked the server, in seconds since 1970; 0: never.
    std::int64_t lastUpdatedTime = 0, lastUpdatedTimeForKeys = 0;
};

}  // namespace pimlo
