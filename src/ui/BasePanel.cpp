/*
 * Runs a panel from its hidden set-up to its removal. InitPanel blocks touches, collects the
 * tweens and hides the content, then opens the panel itself or leaves that to StartTweenDelay. The
 * tween that ends last reports to OnCompleteTween, which reads isClosing and isOpening to decide
 * between LazyDestroy and EndOpening. A close request sets isLeaving first, and isClosing only
 * when the closing really starts. LazyDestroy resets all four state flags, so a reused panel
 * starts afresh and a late close routine finds nothing to do.
 */
#include "ui/BasePanel.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Widget.h"
#include "engine/ui/tween/UiTween.h"
#include "net/RequestUtil.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Frames;
using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::UiTween;
using engine::Until;
using engine::Widget;

DESCRIBE(BasePanel) {
    FIELDS(destroy);
    OPERATIONS(Close);
}

// ---- set-up

void BasePanel::InitPanel() {
    HoldTouches(true);
    isTweenCompleted = isClosing = isOpening = isLeaving = false;
    // Must run before HideContent, which deactivates the children: inactive objects are skipped
    // when tweens are gathered.
    GatherTweens();
    HideContent();
    if (!autoStartTween) return;
    if (tweens.empty()) return StartWithoutTweenDelay();
    DoAfterThreeFrame([this] {
        Push();
        SetActiveChildren();
        Open(false);
    });
}

/// Runs at every opening: a reused panel may have changed since the last one.
void BasePanel::HideContent() {
    children.clear();
    visiableChild.clear();
    for (SceneObject& child : Owner().Children()) {
        // A child that is already inactive isn't recorded, so SetActiveChildren doesn't switch it
        // on later.
        if (!child.IsSelfActive()) continue;
        if (auto* widget = child.Get<Widget>(); widget && child.IsActive()) {
            children.push_back({widget, widget->Alpha()});
            widget->SetAlpha(0);
        }
        child.SetActive(false);
        visiableChild.push_back(&child);
    }
}

void BasePanel::GatherTweens() {
    tweens.clear();
    auto gather = [this](SceneObject& object) {
        if (!object.IsActive()) return;
        for (UiTween* tween : object.GetAll<UiTween>()) tweens.push_back(tween);
    };
    gather(Owner());
    for (SceneObject& child : Owner().Children()) gather(child);
    if (tweens.empty()) return;
    // Sorts by end time: a delay of 0.2 with a duration of 0.3 ends at 0.5 and comes before a
    // delay of 0 with a duration of 0.4. Only the first tween gets the callback, so the opening
    // counts as finished when the last movement has ended.
    std::ranges::stable_sort(tweens, std::greater{}, [](const Ref<UiTween>& tween) { return tween->delay + tween->duration; });
    tweens.front()->onFinished.Set({this, &BasePanel::OnCompleteTween});
    for (const Ref<UiTween>& tween : tweens) tween->SetEnabled(false);
}

void BasePanel::AddBackdrop(SceneObject& backdrop) {
    // The backdrop's tweens are appended after the sort, so the panel's own longest tween keeps
    // the callback. If the panel has no tweens, the list must stay empty, as that is what selects
    // the opening without tweens.
    if (!tweens.empty()) {
        for (UiTween* tween : backdrop.GetAll<UiTween>()) {
            tween->SetEnabled(false);
            tweens.push_back(tween);
        }
    }
    backdrop.SetActive(false);
    visiableChild.push_back(&backdrop);
}

void BasePanel::SetActiveChildren() {
    // A child may have been destroyed since it was hidden, which leaves its reference null.
    for (const Ref<SceneObject>& child : visiableChild)
        if (child) child->SetActive(true);
    for (const HiddenWidget& child : children)
        if (child.widget) child.widget->SetAlpha(child.alpha);
}

// ---- opening

void BasePanel::Push() {
    if (isStacked) PopupControl::AddPopup(*this);
}

/// Blocks touches while the panel opens or closes. Notices outside the popup stack never do.
void BasePanel::HoldTouches(bool on) {
    if (isStacked) on ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::panel) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::panel);
}

void BasePanel::StartWithoutTweenDelay() {
    DoAfterThreeFrame([this] {
        Push();
        BeforeLazyStart();
        SetActiveChildren();
        EndOpening();
    });
}

void BasePanel::StartTweenDelay(Action doBeforeTweenStart) {
    // The content is active before fillIn runs, so the action works on visible objects. Both
    // delayed branches below copy this lambda because they run after the function has returned.
    auto fill = [this, fillIn = std::move(doBeforeTweenStart)] {
        BeforeLazyStart();
        SetActiveChildren();
        if (fillIn) fillIn();
    };
    if (tweens.empty()) {
        // Two frames and then one more make three in all, as in the branch with tweens. The
        // content gets one frame on screen before EndOpening.
        DoAfterTwoFrame([this, fill] {
            Push();
            fill();
            DoAfterOneFrame([this] { EndOpening(); });
        });
        return;
    }
    DoAfterThreeFrame([this, fill] {
        Push();
        fill();
        Open(true);
    });
}

void BasePanel::StartTweenWithPicture(const std::string& url, engine::TextureWidget& widget) {
    // Shared with the download callback, which may fire after OpenAfter has given up waiting. An
    // empty URL counts as ended from the start, so there is no wait.
    const auto hasEnded = std::make_shared<bool>(url.empty());
    RequestUtil::Texture(url, widget, [hasEnded] { *hasEnded = true; });
    StartFreeRoutine(OpenAfter(hasEnded));
}

engine::Routine BasePanel::OpenAfter(std::shared_ptr<bool> hasEnded) {
    constexpr float PATIENCE = 3;  // seconds
    const auto latest = engine::world.realTime + PATIENCE;
    // Uses real time: a wait that begins at 10 gives up at the first check after 13.
    co_await Until([&] { return *hasEnded || engine::world.realTime > latest; });
    StartTweenDelay();
}

void BasePanel::Open(bool fromTheStart) {
    isOpening = true;
    for (const Ref<UiTween>& tween : tweens) {
        if (!tween) continue;
        if (fromTheStart) tween->ResetToBeginning();
        tween->PlayForward();
    }
    G::DispatchEvent(EventCreator::StartPopupOpeningTween(popupType));
}

void BasePanel::OnCompleteTween() {
    // Opening and closing share this callback. A finish that belongs to neither is ignored.
    if (isClosing) return LazyDestroy();
    if (!isOpening) return;
    G::DispatchEvent(EventCreator::EndPopupOpeningTween());
    EndOpening();
}

void BasePanel::EndOpening() {
    isOpening = false;
    isTweenCompleted = true;
    LazyStart();
}

// An override has to call this version, or the blocker set in InitPanel stays on.
void BasePanel::LazyStart() {
    HoldTouches(false);
    if (onEndOpening) onEndOpening(popupInfo);
}

// ---- closing

void BasePanel::DestroyWithTween() {
    HoldTouches(true);
    // The exchange returns the old value, so repeated requests start only one routine.
    if (!std::exchange(isLeaving, true)) StartFreeRoutine(CloseLater());
}

/// Waits for the opening to end: onFinished of a tween that is reversed half-way doesn't tell which end it has reached.
engine::Routine BasePanel::CloseLater() {
    co_await Frames{3};
    // On an inactive panel the tweens stand still and isOpening would never clear, hence the
    // second condition.
    if (isOpening) co_await Until([this] { return !isOpening || !IsActive(); });
    // False if FinishClosing has completed the close during the wait.
    if (isLeaving) StartClosing();
}

void BasePanel::StartClosing() {
    // Needed again: if the close was requested during the opening, LazyStart has released the
    // touches since then.
    HoldTouches(true);
    // Set before the tweens are reversed, because OnCompleteTween relies on it to end in
    // LazyDestroy.
    isClosing = true;
    if (onStartClosing) onStartClosing(popupInfo);
    // Tweens don't run on an inactive panel, so touches would stay blocked for ever.
    if (tweens.empty() || !isTweenCompleted || !IsActive()) return LazyDestroy();
    for (const Ref<UiTween>& tween : tweens)
        if (tween) tween->PlayReverse();
    G::DispatchEvent(EventCreator::StartPopupClosingTween(popupType));
}

void BasePanel::DestroyWithoutTween() {
    HoldTouches(true);
    isLeaving = true;
    StartFreeRoutine(DoAfterDelay([this] { FinishClosing(); }, 3));
}

void BasePanel::FinishClosing() {
    if (!isLeaving) return;
    // onStartClosing has already been called if StartClosing ran first, so it is called here only
    // when isClosing was still false.
    if (!std::exchange(isClosing, true) && onStartClosing) onStartClosing(popupInfo);
    LazyDestroy();
}

void BasePanel::LazyDestroy() {
    tweens.clear();
    isTweenCompleted = isClosing = isOpening = isLeaving = false;
    if (destroy) {
        engine::world.Destroy(Owner());
    } else {
        Owner().SetActive(false);
    }
    if (onDestroy) onDestroy(popupInfo);
    HoldTouches(false);
    // Cleared before the call, so the action can set a new OnClosePanel without losing it.
    if (Action next = std::exchange(OnClosePanel, {})) next();
    G::DispatchEvent(EventCreator::ClosePopup(popupType));
}

// ---- covered and uncovered by other popups

/// Stops effects that play once, such as confetti: they would start again with the panel.
void BasePanel::Show() {
    // Read before activation: a panel that was never hidden keeps its running effects.
    const bool wasHidden = !Owner().IsSelfActive();
    Owner().SetActive(true);
    for (auto* effect : Owner().GetAllBelow<engine::ParticleSystem>())
        if (wasHidden && !effect->Loops()) effect->Stop(false);
    Refresh();
}

void BasePanel::Hide() { Owner().SetActive(false); }

void BasePanel::ShowSample() {
    // Panels with autoStartTween have already scheduled their opening in InitPanel.
    if (!autoStartTween) StartTweenDelay();
}

// ---- delayed actions

engine::Routine BasePanel::DoAfterDelay(Action action, int frame) {
    // With zero or fewer frames the action runs without a wait.
    if (frame > 0) co_await Frames{frame};
    action();
}

void BasePanel::DoAfterOneFrame(Action action) { StartRoutine(DoAfterDelay(std::move(action), 1)); }
void BasePanel::DoAfterTwoFrame(Action action) { StartRoutine(DoAfterDelay(std::move(action), 2)); }
void BasePanel::DoAfterThreeFrame(Action action) { StartRoutine(DoAfterDelay(std::move(action), 3)); }
void BasePanel::DoAfterTweenCompleted(Action action) { StartFreeRoutine(WaitForTween(std::move(action))); }

// Polls the flag, so the action can come about a tenth of a second after the opening has ended. If
// the panel closes before that is noticed, the wait goes on until it has been opened again.
engine::Routine BasePanel::WaitForTween(Action action) {
    while (!isTweenCompleted) co_await Seconds{0.1f};
    action();
}

}  // namespace pimlo
