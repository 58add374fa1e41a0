#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>
#include "engine/files/Database.h"
#include "engine/text/Json.h"

namespace pimlo::server {

/// A user of a platform: guest, games service or social network.
struct PlatformUser {
    std::string platform, id;
    bool operator==(const PlatformUser&) const = default;
};

/// The server's database: players, the platform users who may sign in as them, and the latest replies.
class Store {
public:
    /// A damaged file is renamed, and what can still be read is copied to a new one. Returns false if nothing can be written.
    bool Open(const std::string& path);

    /// A transaction: changes made during its lifetime are saved by Commit(), or not at all.
    class Changes {
    public:
        explicit Changes(Store& store);
        ~Changes();
        Changes(const Changes&) = delete;
        bool HaveBegun() const { return isOpen; }  // false while another program is writing to the file
        bool Commit();                             // false = something could not be written, so nothing was

    private:
        Store& store;
        bool isOpen;
    };

    std::string AddPlayer(const engine::JsonValue& player);  // returns the new uid
    std::optional<engine::JsonValue> Player(const std::string& uid);
    void SavePlayer(const std::string& uid, const engine::JsonValue& player);
    void DeletePlayer(const std::string& uid);
    /// Returns the other players with their ids, the newest first, 20 at most.
    std::vector<std::pair<std::string, engine::JsonValue>> Others(const std::string& uid);

    /// Leaves something for another player, who collects it with their next command.
    void Leave(const std::string& uid, const engine::JsonValue& parcel);
    std::vector<engine::JsonValue> Collect(const std::string& uid);

    void Link(const PlatformUser& user, const std::string& uid);
    std::string LinkedPlayer(const PlatformUser& user);  // "" for none
    std::vector<PlatformUser> LinksOf(const std::string& uid);

    void OpenSession(const std::string& token, const std::string& uid);
    bool IsSession(const std::string& token, const std::string& uid);

    /// Values that are kept for a user of a platform, or for "server".
    void KeepNote(const std::string& user, const std::string& key, const std::string& value);
    std::string Note(const std::string& user, const std::string& key);  // "" for none
    std::vector<std::string> Notes(const std::string& user);            // their keys

    /// A recorded race, for others to drive against. It only fits the map on which it was driven, and levels change. So `map` is the hash
    /// of the map's text.
    struct Race {
        std::string name, text;
        int milliseconds = 0;
    };
    std::string KeepRace(const std::string& uid, const std::string& map, const Race& race);  // returns its name
    std::optional<Race> LastRace(const std::string& uid, const std::string& map);
    std::optional<Race> FindRace(const std::string& name, const std::string& map);

    /// The latest replies are kept, so that a command that is sent again takes effect once, even after a new sign-in. Older ones have to
    /// go: the client's request numbers start again after a thousand.
    std::optional<std::string> Answered(const std::string& uid, const std::string& request);
    void KeepAnswer(const std::string& uid, const std::string& request, const std::string& reply);

private:
    bool IsDamaged();
    void TakeOver(const std::string& damaged);
    void Run(const char* statement, const std::vector<std::string>& values);
    std::optional<std::string> First(const char* query, const std::vector<std::string>& values);

    engine::Database database;
    bool isWhole = true;  // no statement of the current transaction has failed
};

}  // namespace pimlo::server
