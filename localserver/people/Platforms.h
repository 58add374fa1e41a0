#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace pimlo::server {

class Store;
struct Tables;

/// The social network and the games service, as far as the game sees them. Who signs in is known by the device; friends are
/// the same as on the game server, and neighbours who are none yet may be invited.
class Platforms {
public:
    using Parameter = std::function<std::string(const char* name)>;
    Platforms(Store& store, const Tables& tables, const std::string& host, std::int64_t now, std::int64_t founded)
        : store(store), tables(tables), host(host), now(now), founded(founded) {}

    /// `place` is "social" or "games". None for a page that there is not, or for whoever is not signed in.
    std::optional<std::string> Answer(const std::string& place, const std::string& page, const Parameter& parameter);

private:
    std::string Profile(int number) const;
    std::string Friends(const std::string& id, bool play) const;
    std::string Leaderboard(const std::string& id, bool isKorean);
    std::string Achievements(const std::string& id, bool isKorean);

    Store& store;
    const Tables& tables;
    const std::string& host;  // of the content
    std::int64_t now, founded;
};

}  // namespace pimlo::server
