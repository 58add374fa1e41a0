#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace pimlo {

/// Buttons for players without friends in the game: to sign in to the social network, and once signed in, to invite friends.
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
    bool toAll = false;  // also offers the sign-in to players who have friends already
};

}  // namespace pimlo
