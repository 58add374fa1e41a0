#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "engine/scene/Component.h"

namespace engine {
class TextureWidget;
class UiTween;
class Widget;
}  // namespace engine

namespace pimlo {

struct PopupInfo;

/// Base class of all panels and popups. content/panels/README.md explains how to write one.
///
/// A panel hides its content while it is set up, plays its template's tweens three frames later, and closes by playing them backwards.
class BasePanel : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using InfoAction = std::function<void(const std::shared_ptr<PopupInfo>&)>;

    // ---- for derived panels to override
    virtual void Close() {}  // called by buttons and the back key; usually calls DestroyWithTween()
    virtual void InitPanel();
    virtual void BeforeLazyStart() {}  // called right before the content is shown, unless `autoStartTween` opens the panel with tweens
    virtual void LazyStart();          // called when the panel is fully open
    virtual void LazyDestroy();        // called when it is fully closed; destroys or deactivates it
    // Hide() is called when a whole-screen popup above opens, and Show() when it has closed.
    virtual void Show();
    virtual void Hide();
    virtual void Refresh() {}
    /// Fills the panel with sample content, for `./play --show`.
    virtual void ShowSample();

    // ---- opening and closing
    void Initialize() { InitPanel(); }
    /// Opens a panel that has `autoStartTween` off. The action fills in the content right before the tweens start.
    void StartTweenDelay(Action doBeforeTweenStart = {});
    /// The same when the picture has loaded, or after three seconds: a picture that comes later appears in the open panel.
    void StartTweenWithPicture(const std::string& url, engine::TextureWidget& widget);
    void StartWithoutTweenDelay();
    void DestroyWithTween();
    void DestroyWithoutTween();
    /// Ends a requested close at once, without its animation.
    void FinishClosing();

    // ---- delayed actions, dropped if the panel is destroyed or deactivated first
    void DoAfterOneFrame(Action action);
    void DoAfterTwoFrame(Action action);
    void DoAfterThreeFrame(Action action);
    static engine::Routine DoAfterDelay(Action action, int frame);
    void DoAfterTweenCompleted(Action action);  // also runs while the panel is inactive

    void SetActiveChildren();
    void OnCompleteTween();
    /// Adds the dimming behind the panel, which is shown, animated and hidden together with the content.
    void AddBackdrop(engine::SceneObject& backdrop);

    bool IsTweenCompleted() const { return isTweenCompleted; }
    bool IsClosing() const { return isClosing; }

    TYPE_POPUP popupType = TYPE_POPUP::none;
    Action OnClosePanel;                   // called once after closing, then cleared
    std::shared_ptr<PopupInfo> popupInfo;  // null while the panel is not in the popup stack
    InfoAction onDestroy, onEndOpening, onStartClosing;
    bool destroy = true;  // false: closing only deactivates the object, for reuse

protected:
    bool autoStartTween = true;
    bool isStacked = true;  // false for short notices: not in the popup stack, ignored by the back key, never blocks touches

private:
    /// A widget that is transparent until the content is shown, with its original alpha.
    struct HiddenWidget {
        engine::Ref<engine::Widget> widget;
        float alpha;
    };
    void HideContent();
    void GatherTweens();
    void Push();
    void HoldTouches(bool on);
    void Open(bool fromTheStart);
    void EndOpening();
    void StartClosing();
    engine::Routine OpenAfter(std::shared_ptr<bool> hasEnded);
    engine::Routine CloseLater();
    engine::Routine WaitForTween(Action action);

    bool isTweenCompleted = false, isClosing = false;
    bool isOpening = false;  // the opening tweens are playing
    bool isLeaving = false;  // a close has been requested
    std::vector<HiddenWidget> children;
    std::vector<engine::Ref<engine::SceneObject>> visiableChild;
    std::vector<engine::Ref<engine::UiTween>> tweens;  // sorted by delay + duration, longest first
};

}  // namespace pimlo
