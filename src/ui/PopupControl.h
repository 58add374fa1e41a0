#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "engine/base/NamedEnum.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class BasePanel;
class CommonErrorPanel;
class CommonLoadingPanel;
class CommonNotificationGame;
class CommonNotificationSocial;

/// Screens that keep touches away from all below them.
NAMED_ENUM(TYPE_BLOCK_SCREEN, normal, panel, zqv, game, black, tutorial)

/// Opens every panel and popup: `if (auto* panel = PopupControl::OpenPopup<PanelSetting>(TYPE_POPUP::setting)) panel->Init(...);`
/// Where a root is asked for, none is the scene's own.
class PopupControl {
public:
    using SceneObject = engine::SceneObject;

    // ---- panels by kind. One of the same kind gives way; a missing template is one line in the log, and none
    static BasePanel* OpenPopup(TYPE_POPUP type, SceneObject* uiRoot = nullptr);
    template <class P>
    static P* OpenPopup(TYPE_POPUP type, SceneObject* uiRoot = nullptr) {
        return dynamic_cast<P*>(OpenPopup(type, uiRoot));
    }
    static BasePanel* OpenPopup_Shop(TYPE_POPUP type);  // instead of the shop that is open
    static BasePanel* CreatePopup(TYPE_POPUP type, std::string_view res, bool useBackdrop, SceneObject* uiRoot = nullptr);
    static std::string_view GetPanelResourcePath(TYPE_POPUP type);
    static SceneObject* FindRootUI();

    // ---- the stack of open panels
    static void AddPopup(BasePanel& panel);  // the panel's own business
    static BasePanel* GetTopPopup();
    static bool Empty();
    static void Clear();  // at every change of scene

    // ---- one block screen for each kind: a single close ends it, however often it was opened
    static void OpenBlockPopup(TYPE_BLOCK_SCREEN kind);
    static void CloseBlockPopup(TYPE_BLOCK_SCREEN kind);
    static bool IsBlockOpened();  // the tutorial's does not count

    // ---- errors: `OpenErrorPopup()->SetType(kind).SetOkCallback(...).Init(0)`
    static CommonErrorPanel* OpenErrorPopup(SceneObject* uiRoot = nullptr);
    static void CloseErrorPopup(CommonErrorPanel& panel, bool destroyed);
    static void CloseErrorPopups();
    static void PassErrorPopups();  // as if the player had read them all
    static bool HasRetryConfirmPopup();
    static CommonErrorPanel* GetTopErrorPopup();

    // ---- while the player waits
    static CommonLoadingPanel* OpenLoadingPopup(SceneObject* uiRoot = nullptr);
    static void CloseLoadingPopup();
    /// Around every request of a panel: true before it, false in both of its callbacks.
    static void ToggleMiniLoadingPopup(bool show);
    static void ToggleAdLoadingPopup(bool show);
    static bool IsLoading() { return IsSceneLoadingOpened() || IsMiniLoadingOpened() || IsAdLoadingOpened(); }
    static bool IsSceneLoadingOpened();
    static bool IsMiniLoadingOpened();
    static bool IsAdLoadingOpened();

    // ---- short messages that go by themselves: one of the game's at a time, any number of the social ones
    static CommonNotificationGame* ShowGameNotification(const std::string& msg, float waitDuration, SceneObject* uiRoot = nullptr);
    static CommonNotificationSocial* ShowSocialNotification(int msgId, float waitDuration) {
        return ShowSocialNotification(nullptr, msgId, {}, waitDuration);
    }
    static CommonNotificationSocial* ShowSocialNotification(SceneObject* uiRoot, int msgId, const std::vector<std::string>& params,
                                                            float waitDuration);
};

}  // namespace pimlo
