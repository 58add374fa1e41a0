#include "ui/PopupDepthControl.h"
#include <algorithm>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiPanel.h"
#include "ui/BasePanel.h"

namespace pimlo {

using engine::UiPanel;

PopupInfo::PopupInfo(BasePanel& popup) : type(popup.popupType), panel(&popup), id(baseID++) {}

void PopupInfo::SetDepth(int from) {
    baseDepth = from;
    if (panel) PopupDepthControl::SetDepths(panel->Owner(), from);
}

void PopupInfo::SetZ(float to) {
    z = to;
    if (!panel) return;
    engine::Vec3 at = panel->Owner().LocalPosition();
    panel->Owner().SetLocalPosition({at.x, at.y, z});
}

void PopupInfo::Show() {
    isCovered = false;
    if (panel) panel->Show();
}

void PopupInfo::Hide() {
    isCovered = true;
    if (panel) panel->Hide();
}

// ---- the stack

void PopupDepthControl::SetDepths(engine::SceneObject& popup, int from) {
    std::vector<UiPanel*> parts = popup.GetAllBelow<UiPanel>(true);
    std::ranges::stable_sort(parts, {}, &UiPanel::Depth);
    for (UiPanel* part : parts) part->SetDepth(from++);
}

bool PopupDepthControl::IsWholePopup(TYPE_POPUP popupType) { return Constants::Is(popupType, PanelKind::screen); }

void PopupDepthControl::AddPopup(BasePanel& popup) {
    DropDead();
    // A panel that is opened again moves to the top. Two entries for the same panel would make it hide itself.
    const auto before = std::ranges::find(popupInfoList, &popup, [](const Info& info) { return info->panel.Get(); });
    if (before != popupInfoList.end()) RemovePopupInfo(*Info(*before));
    if (IsWholePopup(popup.popupType)) {
        for (BasePanel* other : Popups()) other->FinishClosing();  // their closing tweens would stop once hidden
        // A copy: a panel that is hidden may start a game, which clears the stack.
        for (const Info& info : std::vector(popupInfoList)) info->Hide();
        popup.onEndOpening = [this](const Info& info) { OnEndOpeningWholePopup(info); };
        popup.onStartClosing = [this](const Info& info) { OnStartClosingWholePopup(info); };
    }
    popup.onDestroy = [this](const Info& info) { OnDestroyPopup(info); };
    auto info = std::make_shared<PopupInfo>(popup);
    info->SetDepth(GetBaseDepth());
    info->SetZ(GetZ());
    popup.popupInfo = info;
    popupInfoList.push_back(info);
}

void PopupDepthControl::RemovePopupInfo(const PopupInfo& popupInfo) {
    if (!std::erase_if(popupInfoList, [&](const Info& info) { return info->IsSame(popupInfo); })) return;
    for (std::size_t i = 0; i < popupInfoList.size(); ++i) {
        popupInfoList[i]->SetDepth(DEPTH_UNIT * int(i + 1));
        popupInfoList[i]->SetZ(Z_UNIT * float(i));
    }
}

void PopupDepthControl::Clear() {
    // Ids restart at 0: a panel that survives the scene must not remove the entry of a new one.
    for (const Info& info : popupInfoList)
        if (info->panel) info->panel->popupInfo = nullptr;
    popupInfoList.clear();
    PopupInfo::baseID = 0;
}

/// Removes entries of destroyed panels. A panel that was opening when its scene ended is added after Clear().
void PopupDepthControl::DropDead() {
    std::erase_if(popupInfoList, [](const Info& info) { return !info->panel || info->panel->IsDestroyed(); });
}

std::vector<BasePanel*> PopupDepthControl::Popups() {
    DropDead();
    std::vector<BasePanel*> popups;
    for (const Info& info : popupInfoList) popups.push_back(info->panel.Get());
    return popups;
}

BasePanel* PopupDepthControl::FindPopup(TYPE_POPUP type) {
    DropDead();
    auto found = std::ranges::find(popupInfoList, type, [](const Info& info) { return info->type; });
    return found == popupInfoList.end() ? nullptr : (*found)->panel.Get();
}

BasePanel* PopupDepthControl::GetTopPopup() {
    DropDead();
    return popupInfoList.empty() ? nullptr : popupInfoList.back()->panel.Get();
}

int PopupDepthControl::GetBaseDepth() { return popupInfoList.empty() ? DEPTH_UNIT : popupInfoList.back()->baseDepth + DEPTH_UNIT; }
float PopupDepthControl::GetZ() { return popupInfoList.empty() ? 0 : popupInfoList.back()->z + Z_UNIT; }

// ---- callbacks of panels

void PopupDepthControl::OnDestroyPopup(const Info& popupInfo) {
    if (!popupInfo) return;
    bool wasTop = !popupInfoList.empty() && popupInfoList.back()->IsSame(*popupInfo);
    RemovePopupInfo(*popupInfo);
    if (wasTop) ShowUncovered();
}

/// Shows what a closed whole-screen popup had hidden, down to the next such popup. Panels opened later may lie in between.
void PopupDepthControl::ShowUncovered() {
    const std::vector<Info> stack = popupInfoList;
    for (auto info = stack.rbegin(); info != stack.rend(); ++info) {
        if ((*info)->isCovered) (*info)->Show();
        if (IsWholePopup((*info)->type)) return;
    }
}

bool PopupDepthControl::IsLowestWhole(const PopupInfo& popupInfo) {
    auto lowest = std::ranges::find_if(popupInfoList, [](const Info& info) { return IsWholePopup(info->type); });
    return lowest != popupInfoList.end() && (*lowest)->IsSame(popupInfo);
}

void PopupDepthControl::OnEndOpeningWholePopup(const Info& popupInfo) {
    if (popupInfo && IsLowestWhole(*popupInfo)) G::DispatchEvent(EventCreator::EndOpeningWholePopup(popupInfo->type));
}

void PopupDepthControl::OnStartClosingWholePopup(const Info& popupInfo) {
    if (popupInfo && IsLowestWhole(*popupInfo)) G::DispatchEvent(EventCreator::StartClosingWholePopup(popupInfo->type));
}

}  // namespace pimlo
