#pragma once
#include <map>
#include <string>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Kinds of services that a player can sign in to.
enum class SocialServiceType { None = 0, Guest = 1, Game = 2, Friend = 3 };

struct DAccountPlatform {
    DAccountPlatform() = default;
    DAccountPlatform(int uid, const engine::JsonValue& platform);
    std::string ToString() const;

    int uid = 0;
    std::string pt;
    std::string pid;
    bool isActive = false;
    SocialServiceType socialType{};
};

/// An account that the server found for this device.
struct DAccount {
    DAccount() = default;
    explicit DAccount(const engine::JsonValue& account) { UpdateByJson(account); }
    static std::vector<DAccount> Parse(const engine::JsonValue& accounts);
    void UpdateByJson(const engine::JsonValue& account);

    bool isNew() const { return uid == -1; }
    bool isConnected() const;  // the player is signed in to its platform
    SocialServiceType socialType() const;
    bool operator==(const DAccount& other) const { return uid == other.uid; }
    std::string ToString() const;
    std::string ToLogText() const;  // without the platform id, which is enough to open the account of a guest

    bool active = false;
    int uid = 0;  // -1: no account yet
    std::int64_t lastLogin = 0;
    std::string status;  // N normal, U unregistering, S sleeping, B banned, P and E sanctioned
    int expire = 0;      // seconds from `updated` until it is deleted, or its ban ends
    float updated = 0;   // real time in seconds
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
