#pragma once
#include <functional>
#include <memory>

namespace pimlo {

struct DAccount;

/// Signs the player in at the game server, in three steps that whoever asks takes in this order: which account, which platforms belong
/// to it, and the login itself. This base signs nobody in, and never calls back.
class GSLoginImpl {
public:
    /// Which step reports: the login, or the dialog of an account that cannot play now.
    enum class LoginStatus { Login, UnregistCancel, SleepCancel, BanEnd, SanctionEnd };
    using Account = std::shared_ptr<DAccount>;  // none: there is none yet
    using OnAccount = std::function<void(bool success, Account)>;
    using OnLogin = std::function<void(LoginStatus, bool)>;

    virtual ~GSLoginImpl() = default;
    void ClearLoginStatus() { isLoggedIn = false; }
    virtual void CheckAccounts(OnAccount) {}
    /// Signs out of platforms that are somebody else's.
    virtual void CheckPlatforms(Account, OnAccount) {}
    virtual void Login(Account, OnLogin) {}
    /// Deletes the account.
    virtual void Logout(std::function<void(bool)>) {}

    bool isLoggedIn = false;
};

struct GSLogin {
    using LoginStatus = GSLoginImpl::LoginStatus;
    inline static std::unique_ptr<GSLoginImpl> impl = std::make_unique<GSLoginImpl>();
};

}  // namespace pimlo
