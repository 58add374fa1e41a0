#pragma once
#include "engine/base/Callback.h"
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"
#include "engine/ui/list/ContentBox.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class ProgressBar;
class UiPanel;
class WrapContent;

NAMED_ENUM(ScrollMovement, horizontal, vertical, both)

/// Scrolls the content of the clipping panel on the same object: the panel moves, but the window, its visible region, stays in place.
class ScrollView : public Component, public TouchReceiver {
    struct Description;

public:
    ScrollMovement movement = ScrollMovement::vertical;
    bool staysWhereAllFits = false;   // cannot be dragged while all of its content is visible
    bool restrictWithinPanel = true;  // does not stay beyond the ends of its content
    bool CanMoveHorizontally() const { return movement != ScrollMovement::vertical; }
    bool CanMoveVertically() const { return movement != ScrollMovement::horizontal; }

    /// Moves the content by `way`, in the units of its parent. Recycled rows (see WrapContent) are updated inside the call.
    void MoveRelative(Vec2 way);
    /// Starts to move to a position, which is that of the object in its parent. The greater the strength, the faster.
    void SpringTo(Vec2 position, float strength = 13);
    void Stop();             // ends every movement
    Vec2 RestOfWay() const;  // how far it would still move by itself if the finger let go now

    ContentBox Bounds() const;  // of the content, in its own units
    bool IsAllInside() const;
    /// How far the content has to move so that no empty space is visible beyond its ends.
    Vec2 Correction() const;
    /// Moves the content back inside its window. Returns false if it is there already.
    bool RestrictWithinBounds(bool atOnce);

    void UpdateScrollBar();      // after a change of the content; hides the bar if there is nothing to scroll
    void SetScroll(float part);  // 0 = beginning of the content, 1 = its end

    Event<> onMove;     // after each movement; for code that recycles rows
    Event<> onDragEnd;  // a finger has let go after a drag
    Event<> onSpringEnd;

    void OnPress(bool down) override;
    void OnDrag(Vec2 pixels) override;
    bool HearsBelow() const override { return true; }
    bool WasStopped() const override { return wasStopped; }

    /// The part of a distance that is left after a step: every millisecond covers strength / 1000 of the rest.
    static float SpringRest(float strength, float seconds);

protected:
    void Start() override;
    void Animate() override;
    void OnDisable() override;

private:
    friend class WrapContent;
    UiPanel& Panel() const;
    Vec2 Masked(Vec2 way) const;
    void Coast();
    void FollowBar();

    Ref<WrapContent> longContent;  // knows the length of the whole list, of which only a few rows exist; may be null
    Ref<ProgressBar> bar;          // shows the position and can be used to change it
    bool tellsBar = false;         // while it changes the bar itself, so that FollowBar() ignores that
    bool isHeld = false, springs = false;
    bool wasMoved = false;    // the finger that touches it has dragged it, or has stopped it ...
    bool wasStopped = false;  // ... while it was so fast that the finger cannot have been meant for a row
    Vec2 speed{0};            // units per second
    Vec2 dragged{0};          // since the last frame
    Vec2 springTarget{0};
    float springStrength = 13;
};

}  // namespace engine
