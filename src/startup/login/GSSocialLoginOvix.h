#pragma once
#include "net/account/GSLogin.h"
#include "net/account/GSSocialLogin.h"

namespace pimlo {

/// Signs in to and out of platforms during the game, then logs in to the game server again. Handles one change at a time: a new one
/// replaces the callback of the last.
class GSSocialLoginOvix : public GSSocialLoginImpl {
public:
    void LogInGameSocial(Action onComplete) override;
    void LogOutGameSocial(Action onComplete) override;
    void LogInFriendSocial(Action onComplete) override;
    void LogOutFriendSocial(Action onComplete) override;

private:
    void Change(void (*platformStep)(std::function<void(bool)>), Action onFinished);
    void OnAccount(GSLoginImpl::Account account);
    void OnLogin(bool isIn);
    void GoToTitle();

    int uid = -1;  // account before the change, or -1
    Action onComplete;
};

}  // namespace pimlo
