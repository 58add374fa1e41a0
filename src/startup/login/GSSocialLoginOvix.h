#pragma once
#include "net/account/GSLogin.h"
#include "net/account/GSSocialLogin.h"

namespace pimlo {

/// One change at a time: the next one takes its place.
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

    int uid = -1;  // whose the device was before
    Action onComplete;
};

}  // namespace pimlo
