#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace pimlo {

/// Tells players without friends where they come from: first the social network, then an invitation.
class FriendOffer : public engine::Component {
    struct Description;

public:
    void Refresh();
    void OnClick_LogIn();
    void OnClick_Invite();

protected:
    void OnEnable() override { Refresh(); }

private:
    engine::Ref<engine::Button> logIn, invite;
    bool toAll = false;  // who has friends already may find more at the network
};

}  // namespace pimlo
