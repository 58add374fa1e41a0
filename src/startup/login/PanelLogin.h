#pragma once
#include <functional>
#include "net/account/GSLogin.h"
#include "ui/BasePanel.h"

namespace engine {
class Widget;
}

namespace pimlo {

/// Last panel of the title: lets the player sign in to platforms, and starts the game.
class PanelLogin : public BasePanel {
    struct Description;

public:
    using Action = std::function<void(bool)>;
    void InitPanel() override;
    void Init(Action onFinished) { onComplete = std::move(onFinished); }
    void LazyDestroy() override;
    void ShowSample() override;

    void OnClick_PlatformGame();
    void OnClick_PlatformFriend();
    void OnClick_Start();

protected:
    void Update() override;

private:
    enum class ProcSocialState { Pass, InitFinished, AuthFinished };
    void StartSocial();
    void CheckAuth();
    void OnSocialReady();
    void ShowPlatforms();
    void OnPlatform(bool success);

    void CheckAccount();
    void CheckPlatforms(GSLoginImpl::Account account);
    void LogIn(GSLoginImpl::Account account);
    void OnLogin(GSLogin::LoginStatus status, bool success);

    // One of them is shown, depending on the platforms signed in to: none, games service, social network, both.
    engine::Ref<engine::Widget> widLoginXX, widLoginGX, widLoginXF, widLoginGF;
    bool loggedIn = false;
    Action onComplete;
    ProcSocialState procSocialState = ProcSocialState::Pass;  // handled in Update(), because services may call back within the call
};

}  // namespace pimlo
