#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace pimlo::server {

/// One command of the game, deciphered. Everything in it comes from outside.
class Request {
public:
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    /// From the enciphered parameters and the plain fields beside them. None when they are no such text.
    static std::optional<Request> Read(std::string_view secret, std::unordered_map<std::string, std::string> fields);

    bool Has(std::string_view key) const;
    std::string Text(std::string_view key) const;                     // "" when missing
    std::string Short(std::string_view key, std::size_t most) const;  // "" when it has more bytes: others will have to read it
    int Int(std::string_view key, int fallback = 0) const;
    std::int64_t Long(std::string_view key, std::int64_t fallback = 0) const;
    /// A plain field beside the parameters: the play log, a recorded run.
    std::string Field(const std::string& name) const;

    /// What the client tells about itself with every command.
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

    /// The same for every try of one command, and for no other command of the same player.
    std::string id;

private:
    Pairs pairs;
    std::vector<std::string> client;
    std::unordered_map<std::string, std::string> fields;
};

}  // namespace pimlo::server
