#pragma once
#include <map>
#include <string>

namespace pimlo {

enum class SocialServiceType;

struct DAccountPlatform {
    int uid = 0;
    std::string pt;
    std::string pid;
    bool isActive = false;
    SocialServiceType socialType{};
};

/// An account that the server found for this device.
struct DAccount {
    bool active = false;
    int uid = 0;  // -1: no account yet
    int lastLogin = 0;
    std::string status;  // N normal, U unregistering, S sleeping, B banned, P and E sanctioned
    int expire = 0;      // seconds from `updated` until it is deleted, or its ban ends
    float updated = 0;   // real-time clock, seconds
    std::map<SocialServiceType, DAccountPlatform> platforms;
    std::string pt;
    std::string pid;
    std::string nick;
    std::string face;
    int stage = 0;
    int coin = 0;
    int cube = 0;
};

}  // namespace pimlo
