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

/// Scrolls the content of a clipping panel, which stands on the same object: the panel moves, its window stays where it is.
class ScrollView : public Component, public TouchReceiver {
    struct Description;

public:
    ScrollMovement movement = ScrollMovement::vertical;
    bool staysWhereAllFits = false;  // no drag while the whole content is to be seen
    bool restrictWithinPanel = true;
    bool CanMoveHorizontally() const { return movement != ScrollMovement::vertical; }
    bool CanMoveVertically() const { return movement != ScrollMovement::horizontal; }

    /// Moves the content by so many of its units. Rows are wrapped before the call returns.
    void MoveRelative(Vec2 way);
    /// Goes there by itself; `position` is that of the object in its parent.
    void SpringTo(Vec2 position, float strength = 13);
    void Stop();             // whatever moves it
    Vec2 RestOfWay() const;  // that it would run on by itself, had the finger let go

    ContentBox Bounds() const;  // of the content, in its own units
    bool IsAllInside() const;
    /// What has to be added to the content's position so that no empty room is seen.
    Vec2 Correction() const;
    /// Brings the content back inside; false when it was.
    bool RestrictWithinBounds(bool atOnce);

    void UpdateScrollBar();      // after a change of the content; without hidden parts there is none
    void SetScroll(float part);  // 0: the content's start

    Event<> onMove;     // after each move, for what recycles rows
    Event<> onDragEnd;  // the finger has let go after a drag
    Event<> onSpringEnd;

    void OnPress(bool down) override;
    void OnDrag(Vec2 pixels) override;
    bool HearsBelow() const override { return true; }
    bool WasStopped() const override { return wasStopped; }

    /// What is left of a distance after a step: each whole millisecond takes its thousandth part × strength.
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

    Ref<WrapContent> longContent;  // knows how long the list is: the few rows that it hands on do not tell
    Ref<ProgressBar> bar;          // shows the place, and may be set to another one
    bool tellsBar = false;
    bool isHeld = false, springs = false;
    bool wasMoved = false;    // by the finger that touches it: dragged, or stopped ...
    bool wasStopped = false;  // ... while it was so fast that nobody can have meant a row
    Vec2 speed{0};            // units per second
    Vec2 dragged{0};          // since the last frame
    Vec2 springTarget{0};
    float springStrength = 13;
};

}  // namespace engine
