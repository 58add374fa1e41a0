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

/// Reasons for a full-screen blocker that keeps touches from everything below it. Each has a blocker of its own. `black` is opaque, `zqv`
/// belongs to the network layer.
NAMED_ENUM(TYPE_BLOCK_SCREEN, normal, panel, zqv, game, black, tutorial)

/// Opens and closes all panels and popups:
///
///     if (auto* panel = PopupControl::OpenPopup<PanelSetting>(TYPE_POPUP::setting)) panel->Init(...);
///
/// Without a `uiRoot`, they open below the scene's own UI root.
class PopupControl {
public:
    using SceneObject = engine::SceneObject;

    // ---- panels by type. An open panel of the same type is closed first, except for normalConfirm. Null if the template is missing
    static BasePanel* OpenPopup(TYPE_POPUP type, SceneObject* uiRoot = nullptr);
    template <class P>
    static P* OpenPopup(TYPE_POPUP type, SceneObject* uiRoot = nullptr) {
        return dynamic_cast<P*>(OpenPopup(type, uiRoot));
    }
    static BasePanel* OpenPopup_Shop(TYPE_POPUP type);  // closes any other open shop
    static BasePanel* CreatePopup(TYPE_POPUP type, std::string_view res, bool useBackdrop, SceneObject* uiRoot = nullptr);
    static std::string_view GetPanelResourcePath(TYPE_POPUP type);
    static SceneObject* FindRootUI();

    // ---- the stack of open panels
    static void AddPopup(BasePanel& panel);  // called by BasePanel when it opens
    static BasePanel* GetTopPopup();
    static bool Empty();
    static void Clear();  // called at every scene change

    // ---- touch blockers, one per kind. Calls are not counted: one close undoes any number of opens
    static void OpenBlockPopup(TYPE_BLOCK_SCREEN kind);
    static void CloseBlockPopup(TYPE_BLOCK_SCREEN kind);
    static bool IsBlockOpened();  // ignores TYPE_BLOCK_SCREEN::tutorial

    // ---- errors: `OpenErrorPopup()->SetType(kind).SetOkCallback(...).Init(0)`
    static CommonErrorPanel* OpenErrorPopup(SceneObject* uiRoot = nullptr);
    static void CloseErrorPopup(CommonErrorPanel& panel, bool destroyed);
    static void CloseErrorPopups();
    static void PassErrorPopups();  // answers OK to all except those that would quit the game or open the store
    static bool HasRetryConfirmPopup();
    static CommonErrorPanel* GetTopErrorPopup();

    // ---- loading popups
    static CommonLoadingPanel* OpenLoadingPopup(SceneObject* uiRoot = nullptr);
    static void CloseLoadingPopup();
    /// Small popup during a server request. Ask() toggles it by itself; other callers hide it in both callbacks.
    static void ToggleMiniLoadingPopup(bool show);
    static void ToggleAdLoadingPopup(bool show);
    static bool IsLoading() { return IsSceneLoadingOpened() || IsMiniLoadingOpened() || IsAdLoadingOpened(); }
    static bool IsSceneLoadingOpened();
    static bool IsMiniLoadingOpened();
    static bool IsAdLoadingOpened();

    // ---- messages that close by themselves. A game notification replaces the previous one; social ones may overlap
    static CommonNotificationGame* ShowGameNotification(const std::string& msg, float waitDuration, SceneObject* uiRoot = nullptr);
    static CommonNotificationSocial* ShowSocialNotification(int msgId, float waitDuration) {
        return ShowSocialNotification(nullptr, msgId, {}, waitDuration);
    }
    static CommonNotificationSocial* ShowSocialNotification(SceneObject* uiRoot, int msgId, const std::vector<std::string>& params,
                                                            float waitDuration);
};

}  // namespace pimlo
