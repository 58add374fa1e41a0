#pragma once
#include <functional>
#include <memory>

namespace pimlo {

struct DAccount;

/// Signs the player in at the game server, in three steps: CheckAccounts(), CheckPlatforms(), Login().
/// This base class does nothing and never calls back.
class GSLoginImpl {
public:
    /// What has ended: the login, or the dialog for an account that cannot play now.
    enum class LoginStatus { Login, UnregistCancel, SleepCancel, BanEnd, SanctionEnd };
    using Account = std::shared_ptr<DAccount>;  // null if there is no account yet
    using OnAccount = std::function<void(bool success, Account)>;
    using OnLogin = std::function<void(LoginStatus, bool)>;

    virtual ~GSLoginImpl() = default;
    void ClearLoginStatus() { isLoggedIn = false; }
    virtual void CheckAccounts(OnAccount) {}
    /// Signs out of platforms that belong to another account.
    virtual void CheckPlatforms(Account, OnAccount) {}
    virtual void Login(Account, OnLogin) {}
    /// Deletes the account, despite its name.
    virtual void Logout(std::function<void(bool)>) {}

    bool isLoggedIn = false;
};

struct GSLogin {
    using LoginStatus = GSLoginImpl::LoginStatus;
    inline static std::unique_ptr<GSLoginImpl> impl = std::make_unique<GSLoginImpl>();
};

}  // namespace pimlo
