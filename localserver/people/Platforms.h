#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace pimlo::server {

class Store;
struct Tables;

/// Simulates the social network and the games service. The device decides who its user is. The friends there are those on this server;
/// other neighbours can be invited.
class Platforms {
public:
    using Parameter = std::function<std::string(const char* name)>;
    Platforms(Store& store, const Tables& tables, const std::string& host, std::int64_t now, std::int64_t founded)
        : store(store), tables(tables), host(host), now(now), founded(founded) {}

    /// `place` is "social" or "games". Returns nothing if there is no such page or the user is not signed in.
    std::optional<std::string> Answer(const std::string& place, const std::string& page, const Parameter& parameter);

private:
    std::string Profile(int number) const;
    std::string Friends(const std::string& id, bool play) const;
    std::string Leaderboard(const std::string& id, bool isKorean);
    std::string Achievements(const std::string& id, bool isKorean);

    Store& store;
    const Tables& tables;
    const std::string& host;  // address of the content files
    std::int64_t now, founded;
};

}  // namespace pimlo::server
