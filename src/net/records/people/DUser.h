#pragma once
#include <string>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A player, as described by the game server.
struct DUser {
    DUser() = default;
    explicit DUser(std::string uid);
    virtual ~DUser() = default;

    void ResetBaseInfo(const std::string& uid, const std::string& pid, const std::string& name, const std::string& faceUrl, int smsStatus,
                       int pushStatus, int publicStatus);
    void SetFaceUrl(const std::string& faceUrl);
    virtual void UpdateByJson(const engine::JsonValue& user);
    void UpdateRank(const engine::JsonValue& user);
    /// Copies the fields of DUser only; those of a derived record stay.
    void CopyTo(DUser& other) const { other = *this; }

    bool enabledSms() const { return smsStatus != 0; }
    bool enabledPush() const { return pushStatus != 0; }
    bool enabledPublic() const { return publicStatus != 0; }
    bool enabledNotification() const { return enabledSms() || enabledPush(); }
    bool needUpdate() const;  // more than ten minutes old

    std::string uid;  // id on the game server
    std::string pt;   // platform type code
    std::string pid;  // id on that platform
    bool isGameFriend = false;
    std::string name;
    int smsStatus = 0;
    int pushStatus = 0;
    int publicStatus = 0;
    int carMid = 0;
    int petMid = 0;
    int carCount = 0;
    int petCount = 0;
    std::string faceRemoteUrl;
    std::string faceCachePath;
    int finalClearedStageId = 0;
    int totalStar = 0;
    float changedAt = 0;  // real time in seconds
    int racRank = 0;
    int racScore = 0;
    int advRank = 0;
    int advScore = 0;
};

}  // namespace pimlo
