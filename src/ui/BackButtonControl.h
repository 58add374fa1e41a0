#pragma once
#include "core/constants/TYPE_POPUP.h"
#include "core/events/Payloads.h"
#include "engine/scene/Component.h"

namespace pimlo {

class BaseScene;

/// Handles the back key (Escape on a keyboard): closes the top popup, pauses a run, or asks whether to quit when nothing else is open.
class BackButtonControl : public engine::Component {
    struct Description;

public:
    void Init(BaseScene& scene, TYPE_SCENE sceneType);

    static bool CanClose(TYPE_POPUP popupType);
    static bool IsScreenBlocked();
    void CloseTopPopup();
    void HandleBackBtn_Title() { CanExitFromTitle() ? Exit() : CloseTopPopup(); }
    void HandleBackBtn_Lobby() { CanExitFromLobby() ? Exit() : CloseTopPopup(); }
    void HandleBackBtn_InGame();
    bool CanExitFromTitle() const;
    bool CanExitFromLobby() const;
    bool CanExitFromInGame() const;

protected:
    void Awake() override;
    void Update() override;

private:
    void OnEvent_CompleteLobbyInitAll(EUIEvent&) { lobbyInitEnd = true; }
    void Exit();

    engine::Ref<BaseScene> scene;
    void (BackButtonControl::*backBtnHandler)() = nullptr;  // null in scenes where the key does nothing
    bool lobbyInitEnd = false;
};

}  // namespace pimlo
