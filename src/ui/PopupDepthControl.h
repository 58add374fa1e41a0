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

/// Entry of an open panel in the popup stack.
struct PopupInfo {
    explicit PopupInfo(BasePanel& popup);

    void SetDepth(int baseDepth);
    void SetZ(float z);
    void Show();
    void Hide();
    bool IsSame(const PopupInfo& other) const { return id == other.id; }

    static inline int baseID = 0;  // id of the next entry
    TYPE_POPUP type;
    engine::Ref<BasePanel> panel;
    int id;
    int baseDepth = 0;
    float z = 0;
    bool isCovered = false;  // hidden by a whole-screen popup above it
};

/// The stack of open panels; later ones are drawn on top. A whole-screen popup hides all panels below it.
class PopupDepthControl {
public:
    static constexpr int DEPTH_UNIT = 100;
    static constexpr float Z_UNIT = -1500;  // distance between panels, which leaves room for 3D models inside them
    using Info = std::shared_ptr<PopupInfo>;

    void AddPopup(BasePanel& popup);
    void RemovePopupInfo(const PopupInfo& popupInfo);
    /// Forgets all panels, at a scene change.
    void Clear();

    BasePanel* FindPopup(TYPE_POPUP type);  // the lowest one of that type, or null
    BasePanel* GetTopPopup();
    bool Empty() { return !GetTopPopup(); }
    std::vector<BasePanel*> Popups();  // from bottom to top
    static bool IsWholePopup(TYPE_POPUP popupType);
    /// Gives the UiPanels of a popup consecutive depths starting at `from`, keeping their order.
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
