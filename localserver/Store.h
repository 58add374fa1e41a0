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
/// All changes of one command are saved together, or none of them.
class Store {
public:
    /// False when the file is no database or cannot be written.
    bool Open(const std::string& path);

    void Begin();
    bool Commit();  // false when something could not be written: then nothing was
    void Undo();

    std::string AddPlayer(const engine::JsonValue& player);  // gives the new uid
    std::optional<engine::JsonValue> Player(const std::string& uid);
    void SavePlayer(const std::string& uid, const engine::JsonValue& player);

    void Link(const PlatformUser& user, const std::string& uid);
    std::string LinkedPlayer(const PlatformUser& user);  // "" for none
    std::vector<PlatformUser> LinksOf(const std::string& uid);

    void OpenSession(const std::string& token, const std::string& uid);
    bool IsSession(const std::string& token, const std::string& uid);

    /// Answers are kept until the player signs in anew, so that a command sent twice takes effect once.
    std::optional<std::string> Answered(const std::string& uid, const std::string& request);
    void KeepAnswer(const std::string& uid, const std::string& request, const std::string& reply);
    void ForgetAnswers(const std::string& uid);

private:
    void Run(const char* statement, const std::vector<std::string>& values);
    std::optional<std::string> First(const char* query, const std::vector<std::string>& values);

    engine::Database database;
    bool isWhole = true;  // all of the present changes so far
};

}  // namespace pimlo::server
