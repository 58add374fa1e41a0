/*
 * Creates popups from templates and keeps track of the open ones. Ordinary panels come from
 * CreatePopup and enter depthControl's stack when they call AddPopup on opening. Blockers, errors,
 * loading popups and notices bypass that stack: they are created in front of it and, apart from
 * social notices, remembered in the variables below. Those references turn null when a scene takes
 * its objects with it, so they are tested before use, and blockers and loading popups are created
 * again on demand.
 */
#include "ui/PopupControl.h"
#include <algorithm>
#include <array>
#include <utility>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/tween/Tweens.h"
#include "ui/PopupDepthControl.h"
#include "ui/loading/CommonLoadingPanel.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/notices/CommonNotificationGame.h"
#include "ui/notices/CommonNotificationSocial.h"

namespace pimlo {

using engine::Ref;
using engine::SceneObject;
using engine::Template;
using engine::UiRoot;
using engine::world;

namespace {

PopupDepthControl depthControl;
// Indexed by the value of TYPE_BLOCK_SCREEN, so the size must grow with that enum.
std::array<Ref<SceneObject>, 6> blockScreens;    // by kind
std::vector<Ref<CommonErrorPanel>> errorPanels;  // oldest first
Ref<CommonLoadingPanel> sceneloading;
Ref<SceneObject> miniLoading, adLoading;
// Kept so that the next game notification can close this one.
Ref<CommonNotificationGame> lastGameNotification;

// Popups outside the stack are drawn in front of it, in this order. Errors come last, as a loading popup may still be open.
constexpr float FRONT_Z = -20000;
enum FrontDepth { blockDepth = 10'000, loadingDepth = 11'000, noticeDepth = 12'000, errorDepth = 13'000 };

/// Instantiates a popup in front of the stack. Null without a template or a UI root (between scenes).
SceneObject* CreateInFront(TYPE_POPUP type, int depth, SceneObject* uiRoot) {
    if (!uiRoot) uiRoot = PopupControl::FindRootUI();
    if (!uiRoot) return nullptr;
    const auto* found = ResourceAssetService::Load<Template>(PopupControl::GetPanelResourcePath(type));
    if (!found) return nullptr;
    SceneObject& popup = UiRoot::AddChild(*uiRoot, *found);
    // Keeps the template's x and y and changes only z.
    popup.SetLocalPosition({popup.LocalPosition().x, popup.LocalPosition().y, FRONT_Z});
    PopupDepthControl::SetDepths(popup, depth);
    return &popup;
}

template <class P>
P* CreatePanelInFront(TYPE_POPUP type, int depth, SceneObject* uiRoot) {
    SceneObject* popup = CreateInFront(type, depth, uiRoot);
    return popup ? popup->Get<P>() : nullptr;
}

bool IsShown(const Ref<SceneObject>& object) { return object && object->IsActive(); }

/// Shows a reused popup with its fade-in.
void ShowAnew(SceneObject& popup) {
    // Activated first, because tweens don't run on an inactive object.
    popup.SetActive(true);
    for (engine::TweenAlpha* tween : popup.GetAllBelow<engine::TweenAlpha>(true)) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

}  // namespace

// ---- panels by type

SceneObject* PopupControl::FindRootUI() {
    // Scenes without an object called "UI Root" fall back to "_GamePlayUI".
    SceneObject* root = world.Find("UI Root");
    return root ? root : world.Find("_GamePlayUI");
}

std::string_view PopupControl::GetPanelResourcePath(TYPE_POPUP type) { return Constants::GetPanelResourcePath(type); }

BasePanel* PopupControl::OpenPopup(TYPE_POPUP type, SceneObject* uiRoot) {
    // The old panel finishes closing three frames later, so both exist for a moment. Panels of
    // type normalConfirm may pile up.
    if (BasePanel* open = depthControl.FindPopup(type); open && type != TYPE_POPUP::normalConfirm) open->DestroyWithoutTween();
    return CreatePopup(type, GetPanelResourcePath(type), !Constants::Is(type, PanelKind::ownShade), uiRoot);
}

BasePanel* PopupControl::OpenPopup_Shop(TYPE_POPUP type) {
    for (BasePanel* open : depthControl.Popups()) {
        using enum TYPE_POPUP;
        // Each shop closes in its own way through its Close() override. OpenPopup then deals with
        // a panel of the requested type that is still in the stack.
        if (open->popupType == coinShop || open->popupType == cubeShop || open->popupType == eventShop) open->Close();
    }
    return OpenPopup(type);
}

static void AddBackdrop(BasePanel& panel) {
    const auto* found = ResourceAssetService::Load<Template>("Scene/SprBackdropGray");
    if (!found) return;
    SceneObject& backdrop = UiRoot::AddChild(panel.Owner(), *found);
    backdrop.Get<engine::Widget>()->SetAnchor(&panel.Owner(), -10, -10, 10, 10);
    panel.AddBackdrop(backdrop);
}

BasePanel* PopupControl::CreatePopup(TYPE_POPUP type, std::string_view res, bool useBackdrop, SceneObject* uiRoot) {
    if (!uiRoot) uiRoot = FindRootUI();
    // An empty path or a missing UI root skips the loading and ends in the same warning as a
    // missing template.
    const auto* found = res.empty() || !uiRoot ? nullptr : ResourceAssetService::Load<Template>(res);
    if (!found) {
        engine::Log::Warn("PopupControl:: not found [{}]", res);
        return nullptr;
    }
    auto* panel = UiRoot::AddChild(*uiRoot, *found).Get<BasePanel>();
    assert(panel && "the template's first object has the panel's class");
    panel->popupType = type;
    // Has to come before AddBackdrop: InitPanel clears and refills the lists of tweens and
    // children. A backdrop added earlier would have its tweens sorted with the panel's own and
    // could end up with the finishing callback.
    panel->Initialize();
    if (useBackdrop) AddBackdrop(*panel);
    // With the standard InitPanel the panel enters the stack some frames later, so listeners don't
    // get it from GetTopPopup yet.
    G::DispatchEvent(EventCreator::OpenPopup(type, &panel->Owner()));
    engine::Resources::ReleaseUnused();
    return panel;
}

void PopupControl::AddPopup(BasePanel& panel) { depthControl.AddPopup(panel); }
BasePanel* PopupControl::GetTopPopup() { return depthControl.GetTopPopup(); }
bool PopupControl::Empty() { return depthControl.Empty(); }

void PopupControl::Clear() {
    depthControl.Clear();
    // The requests that opened it belong to the old scene and may never hide it.
    if (miniLoading) miniLoading->SetActive(false);
}

// ---- touch blockers

void PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN kind) {
    Ref<SceneObject>& screen = blockScreens[std::size_t(kind)];
    // Created at the first use, and again after its scene has destroyed it.
    if (!screen) {
        // All kinds but black use the same transparent template, yet each has its own object, so
        // closing one leaves the others in place.
        bool isBlack = kind == TYPE_BLOCK_SCREEN::black;
        screen = CreateInFront(isBlack ? TYPE_POPUP::commonBlockBlack : TYPE_POPUP::commonBlockTransparent, blockDepth, nullptr);
        // Without a UI root nothing is blocked, and the next call tries again.
        if (!screen) return;
        screen->name = isBlack ? "blockScreen_Black" : "blockScreen_" + std::string(engine::EnumName(kind));
    }
    screen->SetActive(true);
}

void PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN kind) {
    // Closing a kind that was never opened does nothing.
    if (const Ref<SceneObject>& screen = blockScreens[std::size_t(kind)]) screen->SetActive(false);
}

bool PopupControl::IsBlockOpened() {
    // The end of the range is exclusive: tutorial has index 5, so 0 to 4 are checked. A kind added
    // after tutorial would be ignored too.
    return std::any_of(blockScreens.begin(), blockScreens.begin() + int(TYPE_BLOCK_SCREEN::tutorial), IsShown);
}

// ---- errors

CommonErrorPanel* PopupControl::OpenErrorPopup(SceneObject* uiRoot) {
    static int depth = errorDepth;
    // The first error gets 13000, the next one DEPTH_UNIT more, and so on. The value keeps rising
    // while any error is open, even if the newest has been closed, and returns to 13000 when none
    // is left.
    depth = GetTopErrorPopup() ? depth + PopupDepthControl::DEPTH_UNIT : errorDepth;  // newest on top
    auto* panel = CreatePanelInFront<CommonErrorPanel>(TYPE_POPUP::commonError, depth, uiRoot);
    if (panel) errorPanels.push_back(panel);
    return panel;
}

void PopupControl::CloseErrorPopup(CommonErrorPanel& panel, bool destroyed) {
    // With `destroyed` set, the panel is only taken off the list and no close is requested.
    if (!destroyed) panel.DestroyWithoutTween();
    std::erase(errorPanels, Ref<CommonErrorPanel>(&panel));
}

// Ends because CloseErrorPopup takes the panel off the list at once, although the object itself
// closes three frames later.
void PopupControl::CloseErrorPopups() {
    while (CommonErrorPanel* newest = GetTopErrorPopup()) CloseErrorPopup(*newest, false);
}

void PopupControl::PassErrorPopups() {
    // Iterates over a copy, as answering a panel may change errorPanels and invalidate the loop.
    const auto open = errorPanels;
    for (const Ref<CommonErrorPanel>& panel : open)
        if (panel) panel->Pass();
}

bool PopupControl::HasRetryConfirmPopup() {
    // Checks for null because this list is only pruned in GetTopErrorPopup.
    return std::ranges::any_of(errorPanels, [](const Ref<CommonErrorPanel>& panel) { return panel && panel->isConfirmPopup; });
}

CommonErrorPanel* PopupControl::GetTopErrorPopup() {
    std::erase_if(errorPanels, [](const Ref<CommonErrorPanel>& panel) { return !panel; });  // destroyed with their scene
    return errorPanels.empty() ? nullptr : errorPanels.back().Get();
}

// ---- loading popups

CommonLoadingPanel* PopupControl::OpenLoadingPopup(SceneObject* uiRoot) {
    // Read before the popup is created: a new one may be active at once and would then miss its
    // fade-in. If the popup was already open, the fade isn't restarted.
    const bool wasOpened = IsSceneLoadingOpened();
    if (!sceneloading) sceneloading = CreatePanelInFront<CommonLoadingPanel>(TYPE_POPUP::commonLoading, loadingDepth, uiRoot);
    if (!sceneloading) return nullptr;
    if (!wasOpened) ShowAnew(sceneloading->Owner());
    return &sceneloading->SetRandomStyle();
}

void PopupControl::CloseLoadingPopup() {
    // Only deactivated, so that OpenLoadingPopup can reuse it.
    if (sceneloading) sceneloading->Owner().SetActive(false);
}

void PopupControl::ToggleMiniLoadingPopup(bool show) {
    if (!miniLoading) {
        // Hiding never creates the popup.
        if (!show) return;
        miniLoading = CreateInFront(TYPE_POPUP::commonLoadingMini, loadingDepth, nullptr);
        if (!miniLoading) return;
    }
    // Every call with `show` restarts the fade-in, even if the popup is already visible.
    show ? ShowAnew(*miniLoading) : miniLoading->SetActive(false);
}

void PopupControl::ToggleAdLoadingPopup(bool show) {
    // Unlike the mini popup, this one is switched on without restarting any tweens.
    if (!adLoading && show) adLoading = CreateInFront(TYPE_POPUP::commonLoadingAd, loadingDepth, nullptr);
    if (adLoading) adLoading->SetActive(show);
}

bool PopupControl::IsSceneLoadingOpened() { return sceneloading && sceneloading->Owner().IsActive(); }
bool PopupControl::IsMiniLoadingOpened() { return IsShown(miniLoading); }
bool PopupControl::IsAdLoadingOpened() { return IsShown(adLoading); }

// ---- short messages

CommonNotificationGame* PopupControl::ShowGameNotification(const std::string& msg, float waitDuration, SceneObject* uiRoot) {
    if (lastGameNotification) lastGameNotification->DestroyWithoutTween();
    auto* notice = CreatePanelInFront<CommonNotificationGame>(TYPE_POPUP::commonNoticeMessage, noticeDepth, uiRoot);
    // Stored even when null, so the notice that was just closed is forgotten.
    lastGameNotification = notice;
    if (!notice) return nullptr;
    // Called here because CreatePanelInFront, unlike CreatePopup, doesn't initialize the panel.
    notice->Initialize();
    notice->Init(msg, waitDuration);
    return notice;
}

CommonNotificationSocial* PopupControl::ShowSocialNotification(SceneObject* uiRoot, int msgId, const std::vector<std::string>& params,
                                                               float waitDuration) {
    // Not remembered anywhere, so a later notice leaves this one open.
    auto* notice = CreatePanelInFront<CommonNotificationSocial>(TYPE_POPUP::commonSocialMessage, noticeDepth, uiRoot);
    if (!notice) return nullptr;
    notice->Initialize();
    notice->Init(msgId, params, waitDuration);
    return notice;
}

}  // namespace pimlo
