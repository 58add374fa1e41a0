/*
 * Declares the panel that confirms a login or logout, with one scene object for each message it
 * can show.
 */
#pragma once
#include <string_view>
#include <vector>
#include "ui/doors/PanelSocialLoginConfirmDoor.h"

namespace engine {
class Button;
}

namespace pimlo {

class PanelSocialLoginConfirm : public PanelSocialLoginConfirmDoor {
    struct Description;

public:
    void InitPanel() override;
    void Init(SocialType type, bool toTitle) override;
    void InitWithLogout(SocialType type, bool toTitle) override;
    void Close() override;
    void ShowSample() override { Init(SocialType::Friend, true); }

private:
    void Show(engine::SceneObject* message, bool toTitle);

    using Message = engine::Ref<engine::SceneObject>;
    engine::Ref<engine::Button> btnConfirm;
    Message loginFacebook, loginFacebookTitle, loginGpg, loginGpgTitle, logout;  // "…Title": used with `goTitle`
    // Set by Show and read by Close, so one of the Init methods must run before the player can
    // confirm.
    bool goTitle = false;
};

}  // namespace pimlo
