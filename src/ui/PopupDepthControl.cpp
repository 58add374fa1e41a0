#include "ui/PopupDepthControl.h"
#include <algorithm>
#include <ranges>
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
        for (const Info& info : popupInfoList) info->isCovered = true;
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
    const std::vector<Info> uncovered = UncoveredBy(*popupInfo);
    RemovePopupInfo(*popupInfo);
    for (const Info& info : uncovered) info->Show();
}

/// Returns what can be seen again without the popup: if it is the topmost, all that a whole-screen popup has covered, down to the next such
/// popup. Panels opened later may lie in between.
std::vector<PopupDepthControl::Info> PopupDepthControl::UncoveredBy(const PopupInfo& closing) {
    std::vector<Info> found;
    if (popupInfoList.empty() || !popupInfoList.back()->IsSame(closing)) return found;
    for (const Info& info : popupInfoList | std::views::reverse | std::views::drop(1)) {
        if (info->isCovered) found.push_back(info);
        if (IsWholePopup(info->type)) break;
    }
    return found;
}

bool PopupDepthControl::IsLowestWhole(const PopupInfo& popupInfo) {
    auto lowest = std::ranges::find_if(popupInfoList, [](const Info& info) { return IsWholePopup(info->type); });
    return lowest != popupInfoList.end() && (*lowest)->IsSame(popupInfo);
}

/// Hides the panels below. Before, they are seen through the popup that is fading in. Closing or hiding a panel may start a game; the
/// change of scene then clears the stack and the `popupInfo` of all panels.
void PopupDepthControl::OnEndOpeningWholePopup(const Info popupInfo) {
    if (!popupInfo) return;
    for (const Info& info : std::vector(popupInfoList)) {
        if (info == popupInfo) break;
        if (info->panel && !info->panel->FinishClosing()) info->panel->Hide();  // its closing tween would stop while it is hidden
    }
    if (IsLowestWhole(*popupInfo)) G::DispatchEvent(EventCreator::EndOpeningWholePopup(popupInfo->type));
}

void PopupDepthControl::OnStartClosingWholePopup(const Info& popupInfo) {
    if (!popupInfo) return;
    for (const Info& info : UncoveredBy(*popupInfo))
        if (info->panel) info->panel->Uncover();  // Show() follows when the popup has closed
    if (IsLowestWhole(*popupInfo)) G::DispatchEvent(EventCreator::StartClosingWholePopup(popupInfo->type));
}

}  // namespace pimlo
