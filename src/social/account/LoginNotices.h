#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Notice in place of the player's friends that offers to sign in to the social network. Hidden while the player is signed in.
class FacebookLogoutNotice : public engine::Component {
protected:
    struct Description;

public:
    void OnClick_Login();

protected:
    void Awake() override;  // shows the notice if the player has no friends in the game
    void Show(bool isWanted);

private:
    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::Button> btnLogin;
};

/// Notice above a list; only shown while the list is empty.
class FacebookLogoutNoticeMsg : public FacebookLogoutNotice {
protected:
    struct Description;

public:
    void Init(bool isEmpty) { Show(isEmpty); }

protected:
    void Awake() override {}
};

/// The same above the player's own race records.
class FacebookLogoutNoticeMyRecord : public FacebookLogoutNoticeMsg {
    struct Description;
};

/// Button that unfolds two more, for the achievements and the leaderboard of the games service. They sign the player in first if necessary.
class GameSocialButton : public engine::Component {
    struct Description;

public:
    void OnClick_Main();
    void OnClick_Achievement();
    void OnClick_Leaderboard();
    bool IsOpened = false;

protected:
    void Awake() override;

private:
    void OnMoved();
    engine::Ref<engine::UiTween> moveTween, alphaTween;  // move and fade the two buttons
    engine::Ref<engine::Button> btnMain, btnAchievement, btnLeaderboard;
};

}  // namespace pimlo
