#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace pimlo::server {

/// A decrypted command from the client. Everything in it may be wrong.
class Request {
public:
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    /// `secret` holds the encrypted parameters, `fields` the plain ones. Returns nothing if `secret` cannot be read.
    static std::optional<Request> Read(std::string_view secret, std::unordered_map<std::string, std::string> fields);

    bool Has(std::string_view key) const;
    std::string Text(std::string_view key) const;                     // "" when missing
    std::string Short(std::string_view key, std::size_t most) const;  // "" if it has more than `most` bytes
    int Int(std::string_view key, int fallback = 0) const;
    /// A plain field: the play log, or a recorded run.
    std::string Field(const std::string& name) const;

    /// What the client sends about itself with every command.
    enum Client {
        UserType,
        Device,
        System,
        Market,
        Currency,
        Country,
        Language,
        TimeZone,
        AdvertId,
        PushId,
        Platform,
        PlatformId,
        Token,
        Nonce
    };
    std::string About(Client part) const;

    /// The same each time a command is sent again, and different for all other commands of the player.
    std::string id;

private:
    Pairs pairs;
    std::vector<std::string> client;
    std::unordered_map<std::string, std::string> fields;
};

}  // namespace pimlo::server
