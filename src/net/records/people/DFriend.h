#pragma once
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
    float updated = 0;         // real time in seconds
    int batterySended = 0;     // seconds from `updated` until a key may be sent again
    int batteryRequested = 0;  // the same until the next key may be asked for
};

/// The player's friends, in the order in which they were added.
struct DFriend {
    using UserPtr = std::shared_ptr<DUserFriend>;
    UserPtr GetUser(const std::string& id, bool isUID) const;
    /// Adds or updates a friend from the social network.
    UserPtr AddByPlatform(const std::string& pid, const std::string& name, const std::string& faceUrl, int smsStatus, int pushStatus,
                          int publicStatus, bool isGameFriend);
    /// Adds or updates friends from the game server. It sends friends of all platforms, but only those of our social network are kept.
    void AddByServer(const std::vector<engine::JsonValue>& list);
    void UpdateInvitedUser(const engine::JsonValue& user);

    std::vector<UserPtr> GetUsersInStage(int stageId) const;
    std::vector<UserPtr> GetGameUsers() const;
    std::vector<UserPtr> GetPlatformUsers() const;  // friends who do not play this game yet
    /// Comma-separated ids, as the server expects them.
    std::string GetFriendIdList() const;
    std::string GetFriendIdListForUpdate() const;  // only those that are out of date

    std::vector<std::shared_ptr<DUserFriend>> users;
    /// Real time in seconds of the last request by the panel of friends, and by that of keys; 0 = never.
    double lastUpdatedTime = 0, lastUpdatedTimeForKeys = 0;
};

}  // namespace pimlo
