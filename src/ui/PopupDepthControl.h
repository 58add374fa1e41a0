#pragma once
#include <memory>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "engine/base/Object.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class BasePanel;

/// A panel's place in the stack of open ones.
struct PopupInfo {
    explicit PopupInfo(BasePanel& popup);

    void SetDepth(int baseDepth);
    void SetZ(float z);
    void Show();
    void Hide();
    bool IsSame(const PopupInfo& other) const { return id == other.id; }

    static inline int baseID = 0;  // the next one's number
    TYPE_POPUP type;
    engine::Ref<BasePanel> panel;
    int id;
    int baseDepth = 0;
    float z = 0;
    bool isCovered = false;  // hidden by a whole-screen popup above, and not by its own code
};

/// The open panels, in the order in which they opened: later ones lie above. A whole-screen popup hides all below it.
class PopupDepthControl {
public:
    static constexpr int DEPTH_UNIT = 100;
    static constexpr float Z_UNIT = -1500;  // room for the models that stand in a panel
    using Info = std::shared_ptr<PopupInfo>;

    void AddPopup(BasePanel& popup);
    void RemovePopupInfo(const PopupInfo& popupInfo);
    /// The scene ends, and the panels with it.
    void Clear();

    BasePanel* FindPopup(TYPE_POPUP type);  // the lowest of the kind
    BasePanel* GetTopPopup();
    bool Empty() { return !GetTopPopup(); }
    std::vector<BasePanel*> Popups();  // the lowest first
    static bool IsWholePopup(TYPE_POPUP popupType);
    /// Numbers the toolkit's panels of a popup, in their own order.
    static void SetDepths(engine::SceneObject& popup, int from);
    int GetBaseDepth();
    float GetZ();

private:
    void DropDead();
    void OnDestroyPopup(const Info& popupInfo);
    void OnEndOpeningWholePopup(const Info& popupInfo);
    void OnStartClosingWholePopup(const Info& popupInfo);
    void ShowUncovered();
    bool IsLowestWhole(const PopupInfo& popupInfo);

    std::vector<Info> popupInfoList;
};

}  // namespace pimlo
