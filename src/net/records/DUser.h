#pragma once
#include <string>

namespace pimlo {

/// A player, as the game server describes one.
struct DUser {
    virtual ~DUser() = default;

    std::string uid;  // on the game server
    std::string pt;   // platform type code
    std::string pid;  // on that platform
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
    float changedAt = 0;  // real-time clock, seconds
    int racRank = 0;
    int racScore = 0;
    int advRank = 0;
    int advScore = 0;
};

}  // namespace pimlo
