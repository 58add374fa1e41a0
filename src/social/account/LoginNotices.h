#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Where friends would be seen: offers to sign in at the social network, as long as the player is not.
class FacebookLogoutNotice : public engine::Component {
protected:
    struct Description;

public:
    void OnClick_Login();

protected:
    void Awake() override;  // when nobody is known yet
    void Show(bool isWanted);

private:
    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::Button> btnLogin;
};

/// Over a list of messages, which tells whether it is empty.
class FacebookLogoutNoticeMsg : public FacebookLogoutNotice {
protected:
    struct Description;

public:
    void Init(bool isEmpty) { Show(isEmpty); }

protected:
    void Awake() override {}
};

/// Over the player's own races.
class FacebookLogoutNoticeMyRecord : public FacebookLogoutNoticeMsg {
    struct Description;
};

/// Opens two more: the games service's achievements and its leaderboard. Whoever is not signed in there does so first.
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
    engine::Ref<engine::UiTween> moveTween, alphaTween;  // of the two
    engine::Ref<engine::Button> btnMain, btnAchievement, btnLeaderboard;
};

}  // namespace pimlo
