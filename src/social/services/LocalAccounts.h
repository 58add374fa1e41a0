#pragma once
#include <functional>
#include <string>
#include <vector>

namespace pimlo {

/// Accounts of the local server, in place of the sign-in library of a real platform. The server recognises the player by the device. The
/// player stays signed in until LogOut().
class LocalAccounts {
public:
    /// Gets the text of the reply, or "" if there was none.
    using OnReply = std::function<void(const std::string& text)>;

    /// place: folder on the server, "social" or "games".
    explicit LocalAccounts(std::string place) : place(std::move(place)) {}

    bool IsLoggedIn() const { return !Token().empty(); }
    /// Needs no password. Fails if the server refuses or does not reply.
    void LogIn(std::function<void(bool)> onEnd) const;
    void LogOut() const;

    std::string Id() const;
    std::string Name() const;
    /// Address of a page or query on the server, with the token of the signed-in player.
    std::string Address(const std::string& path) const;
    void Query(const std::string& path, OnReply onReply) const;

private:
    std::string Token() const;
    std::string Key(const char* what) const { return "_" + place + "_" + what + "_"; }

    const std::string place;
};

}  // namespace pimlo
