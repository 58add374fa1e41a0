/*
 * Shows one of five prepared messages after a login or logout and then closes or goes to the
 * title. Init and InitWithLogout only choose the message; Show stores goTitle, which Close reads
 * later.
 */
#include "social/account/PanelSocialLoginConfirm.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"

namespace pimlo {

DESCRIBE(PanelSocialLoginConfirm) { FIELDS(btnConfirm, loginFacebook, loginFacebookTitle, loginGpg, loginGpgTitle, logout); }

void PanelSocialLoginConfirm::InitPanel() {
    autoStartTween = false;
    btnConfirm->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelSocialLoginConfirm::Init(SocialType type, bool toTitle) {
    // Stays null for a type other than these two, and then no message is activated.
    Message message;
    if (type == SocialType::Game) message = toTitle ? loginGpgTitle : loginGpg;
    if (type == SocialType::Friend) message = toTitle ? loginFacebookTitle : loginFacebook;
    Show(message.Get(), toTitle);
}

void PanelSocialLoginConfirm::InitWithLogout(SocialType, bool toTitle) { Show(logout.Get(), toTitle); }

void PanelSocialLoginConfirm::Show(engine::SceneObject* message, bool toTitle) {
    goTitle = toTitle;
    StartTweenDelay([this, message] {
        // Walks through all five, so that a message left active in the layout is switched off as
        // well.
        for (const Message& one : {loginFacebook, loginFacebookTitle, loginGpg, loginGpgTitle, logout})
            one->SetActive(one.Get() == message);
    });
}

void PanelSocialLoginConfirm::Close() { goTitle ? SceneChanger::ChangeToTitle() : DestroyWithTween(); }

}  // namespace pimlo
