#pragma once
#include "net/account/GSLogin.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Signs the player in at the game server. Each callback is called once; if a step is started again, the callback of the earlier call is
/// dropped.
class GSLoginOvix : public GSLoginImpl {
public:
    void CheckAccounts(OnAccount onComplete) override;
    void CheckPlatforms(Account wanted, OnAccount onComplete) override;
    void Login(Account wanted, OnLogin onComplete) override;
    void Logout(std::function<void(bool)> onComplete) override;

private:
    void OnAccounts(const engine::JsonValue& reply);
    void EndCheckAccounts(bool success, Account found);
    void CheckNextPlatform();
    void EndCheckPlatforms(bool success, Account found);
    void OpenStatePanel();
    void SendLogin();
    void OnLoggedIn(const engine::JsonValue& reply);
    void KeepFace(std::function<void()> next);
    void EndLogin(LoginStatus status, bool success);
    void OnDeleted();

    Account account;
    int checkLimit = 0;
    OnAccount onCompleteCheckAccounts, onCompleteCheckPlatforms;
    OnLogin onCompleteLogin;
    std::function<void(bool)> onCompleteLogout;
};

}  // namespace pimlo
