#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>
#include "engine/files/Database.h"
#include "engine/text/Json.h"

namespace pimlo::server {

/// A platform's user: guest, games service or social network.
struct PlatformUser {
    std::string platform, id;
    bool operator==(const PlatformUser&) const = default;
};

/// The server's file: players, who may sign in as them, and what has been answered.
class Store {
public:
    /// A damaged file is set aside, and what can still be read of it comes along. False when there is nowhere to write.
    bool Open(const std::string& path);

    /// What is done while it lives is saved together, or not at all.
    class Changes {
    public:
        explicit Changes(Store& store);
        ~Changes();
        Changes(const Changes&) = delete;
        bool HaveBegun() const { return isOpen; }  // not while another program holds the file
        bool Commit();                             // false when something could not be written: then nothing was

    private:
        Store& store;
        bool isOpen;
    };

    std::string AddPlayer(const engine::JsonValue& player);  // gives the new uid
    std::optional<engine::JsonValue> Player(const std::string& uid);
    void SavePlayer(const std::string& uid, const engine::JsonValue& player);
    void DeletePlayer(const std::string& uid);
    /// Who else plays here: their ids and what is kept of them. The newest, where they are many.
    std::vector<std::pair<std::string, engine::JsonValue>> Others(const std::string& uid);

    /// What one player leaves for another, who finds it with the next command.
    void Leave(const std::string& uid, const engine::JsonValue& parcel);
    std::vector<engine::JsonValue> Collect(const std::string& uid);

    void Link(const PlatformUser& user, const std::string& uid);
    std::string LinkedPlayer(const PlatformUser& user);  // "" for none
    std::vector<PlatformUser> LinksOf(const std::string& uid);

    void OpenSession(const std::string& token, const std::string& uid);
    bool IsSession(const std::string& token, const std::string& uid);

    /// What the platforms keep of their users.
    void KeepNote(const std::string& user, const std::string& key, const std::string& value);
    std::string Note(const std::string& user, const std::string& key);  // "" for none
    std::vector<std::string> Notes(const std::string& user);            // their keys

    /// Recorded races, for others to drive against. The name finds one again. A run holds on the very map that it was driven on: when a
    /// level changes, so do its roads. `map` is the digest of its text.
    struct Race {
        std::string name, text;
        int milliseconds = 0;
    };
    std::string KeepRace(const std::string& uid, const std::string& map, const Race& race);  // gives its name
    std::optional<Race> LastRace(const std::string& uid, const std::string& map);
    std::optional<Race> FindRace(const std::string& name, const std::string& map);

    /// The last answers are kept, so that a command sent twice takes effect once, even if the player has signed in anew meanwhile.
    /// Not more of them: the client's numbers begin again after a thousand, and a request begins with its number.
    std::optional<std::string> Answered(const std::string& uid, const std::string& request);
    void KeepAnswer(const std::string& uid, const std::string& request, const std::string& reply);

private:
    void TakeOver(const std::string& damaged);
    void Run(const char* statement, const std::vector<std::string>& values);
    std::optional<std::string> First(const char* query, const std::vector<std::string>& values);

    engine::Database database;
    bool isWhole = true;  // all of the present changes so far
};

}  // namespace pimlo::server
