#pragma once
#include <functional>
#include <string>
#include <vector>

namespace pimlo {

/// What a vendor's library does on a phone, with the local server behind it: somebody signs in, and stays so until they sign out. The
/// server knows this device, and says who it is.
class LocalAccounts {
public:
    /// The reply as it came; "" when none came.
    using OnReply = std::function<void(const std::string& text)>;

    /// `place` is its folder on the server: "social" or "games".
    explicit LocalAccounts(std::string place) : place(std::move(place)) {}

    bool IsLoggedIn() const { return !Token().empty(); }
    /// Nobody is asked for a password: the server may refuse, though, or not answer.
    void LogIn(std::function<void(bool)> onEnd) const;
    void LogOut() const;

    std::string Id() const;
    std::string Name() const;
    /// A page or a query, in the name of whoever is signed in.
    std::string Address(const std::string& path) const;
    void Query(const std::string& path, OnReply onReply) const;

private:
    std::string Token() const;
    std::string Key(const char* what) const { return "_" + place + "_" + what + "_"; }

    const std::string place;
};

}  // namespace pimlo
