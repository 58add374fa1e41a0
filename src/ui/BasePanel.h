#pragma once
#include <functional>
#include <memory>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "engine/scene/Component.h"

namespace engine {
class UiTween;
class Widget;
}  // namespace engine

namespace pimlo {

struct PopupInfo;

/// A panel or popup, from its creation to its end. What a panel of one's own looks like stands in content/panels/README.md.
///
/// It hides its content while it prepares, opens three frames later with the tweens of its template, and closes by playing them backwards.
class BasePanel : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using InfoAction = std::function<void(const std::shared_ptr<PopupInfo>&)>;

    // ---- what panels fill in
    virtual void Close() {}  // asked by buttons and the back key; as a rule DestroyWithTween
    virtual void InitPanel();
    virtual void BeforeLazyStart() {}  // the content is about to be seen
    virtual void LazyStart();          // it has opened
    virtual void LazyDestroy();        // it has closed
    virtual void Show();
    virtual void Hide();
    virtual void Refresh() {}
    /// With made-up content, for `./play --show`.
    virtual void ShowSample();

    // ---- opening and closing
    void Initialize() { InitPanel(); }
    /// For panels that fill in their content first, with `autoStartTween` off; the action does it.
    void StartTweenDelay(Action doBeforeTweenStart = {});
    void StartWithoutTweenDelay();
    void DestroyWithTween();
    void DestroyWithoutTween();
    /// Something else has covered it: a panel that was on its way out is gone at once.
    bool FinishClosing();

    // ---- a little later, if the panel is still there and not hidden
    void DoAfterOneFrame(Action action);
    void DoAfterTwoFrame(Action action);
    void DoAfterThreeFrame(Action action);
    static engine::Routine DoAfterDelay(Action action, int frame);
    void DoAfterTweenCompleted(Action action);  // hidden or not

    void SetActiveChildren();
    void OnCompleteTween();
    /// Comes and goes with the panel's own content.
    void AddBackdrop(engine::SceneObject& backdrop);

    bool IsTweenCompleted() const { return isTweenCompleted; }
    bool IsClosing() const { return isClosing; }

    TYPE_POPUP popupType = TYPE_POPUP::none;
    Action OnClosePanel;                   // once
    std::shared_ptr<PopupInfo> popupInfo;  // none outside the depth stack
    InfoAction onDestroy, onEndOpening, onStartClosing;
    bool destroy = true;  // at the end; otherwise it only goes to sleep

protected:
    bool autoStartTween = true;
    bool isStacked = true;  // otherwise it only passes by: neither the back key nor touches take notice

private:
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
    engine::Routine CloseLater();
    engine::Routine WaitForTween(Action action);

    bool isTweenCompleted = false, isClosing = false;
    bool isOpening = false;  // the tweens play
    bool isLeaving = false;  // a close was asked for
    std::vector<HiddenWidget> children;
    std::vector<engine::Ref<engine::SceneObject>> visiableChild;
    std::vector<engine::Ref<engine::UiTween>> tweens;  // the longest first
};

}  // namespace pimlo
