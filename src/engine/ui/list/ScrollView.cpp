/*
 * Scrolls content by moving its object and shifting the panel's clip window the other way.
 * Fingers, the scroll bar, springs and coasting all end in MoveRelative, which tells listeners and
 * updates the bar. Animate advances one state per call: a spring towards a target, a held list
 * whose speed is being measured, or a released one that slows down. Correction gives the way back
 * from beyond the content's ends.
 */
#include "engine/ui/list/ScrollView.h"
#include <algorithm>
#include <cmath>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/list/WrapContent.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

DESCRIBE(ScrollView) { FIELDS(movement, staysWhereAllFits, restrictWithinPanel, bar); }

UiPanel& ScrollView::Panel() const { return Owner().GetOrAdd<UiPanel>(); }

Vec2 ScrollView::Masked(Vec2 way) const { return {CanMoveHorizontally() ? way.x : 0, CanMoveVertically() ? way.y : 0}; }

void ScrollView::MoveRelative(Vec2 way) {
    if (way == Vec2(0)) return;
    Vec3 at = Owner().LocalPosition();
    Owner().SetLocalPosition({Vec2(at) + way, at.z});
    // The window is stored in the content's space, so it moves the opposite way to stay where it
    // is on the screen.
    Panel().SetClipCentre(Panel().ClipCentre() - way);
    onMove();
    UpdateScrollBar();
}

// ---- the content's ends

ContentBox ScrollView::Bounds() const { return longContent ? longContent->Extent() : BoxAround(Owner()); }

bool ScrollView::IsAllInside() const {
    Vec2 content = Bounds().Size(), window = Panel().ClipSize();
    return (!CanMoveHorizontally() || content.x <= window.x + 0.5f) && (!CanMoveVertically() || content.y <= window.y + 0.5f);
}

// Along x with a window from -100 to 100, content from -60 to 340 leaves a gap at the left and
// gets -40; content from -300 to 60 leaves one at the right and gets 40.
Vec2 ScrollView::Correction() const {
    ContentBox content = Bounds();
    if (content.isEmpty) return Vec2(0);
    Vec2 half = Panel().ClipSize() * 0.5f, low = Panel().ClipCentre() - half, high = Panel().ClipCentre() + half, way{0};
    // Content that is smaller than the window is placed at its beginning: left, or at the top.
    if (content.Size().x <= high.x - low.x || content.low.x > low.x)
        way.x = low.x - content.low.x;
    else if (content.high.x < high.x)
        way.x = high.x - content.high.x;
    if (content.Size().y <= high.y - low.y || content.high.y < high.y)
        way.y = high.y - content.high.y;
    else if (content.low.y > low.y)
        way.y = low.y - content.low.y;
    return Masked(way);
}

bool ScrollView::RestrictWithinBounds(bool atOnce) {
    Vec2 way = Correction();
    if (glm::length(way) < 0.5f) return false;
    if (!atOnce) return SpringTo(Vec2(Owner().LocalPosition()) + way), true;
    Stop();
    MoveRelative(way);
    return true;
}

void ScrollView::UpdateScrollBar() {
    if (!bar) return;
    ContentBox content = Bounds();
    Vec2 half = Panel().ClipSize() * 0.5f, middle = Panel().ClipCentre();
    // A list that moves both ways shows its vertical position. With 500 units of content, a window
    // of 200 and 75 units above it, the bar gets 75 / 300 = 0.25.
    float hidden = CanMoveVertically() ? content.Size().y - 2 * half.y : content.Size().x - 2 * half.x;
    float passed = CanMoveVertically() ? content.high.y - (middle.y + half.y) : middle.x - half.x - content.low.x;
    bar->Owner().SetActive(hidden > 1);
    // While this is set FollowBar ignores the bar; otherwise telling it a value could scroll the
    // list again and stop its movement.
    tellsBar = true;
    bar->SetValue(hidden > 0 ? passed / hidden : 0);
    tellsBar = false;
}

void ScrollView::Start() {
    if (bar) bar->onChange.Add(this, &ScrollView::FollowBar);
    UpdateScrollBar();
}
void ScrollView::FollowBar() {
    if (!tellsBar) SetScroll(bar->Value());
}

void ScrollView::SetScroll(float part) {
    Stop();
    ContentBox content = Bounds();
    Vec2 half = Panel().ClipSize() * 0.5f, middle = Panel().ClipCentre(), hidden = glm::max(content.Size() - 2.f * half, Vec2(0));
    Vec2 start{middle.x - half.x - content.low.x, middle.y + half.y - content.high.y};
    MoveRelative(Masked(start + Vec2(-hidden.x, hidden.y) * part));
}

// ---- fingers

void ScrollView::OnPress(bool down) {
    isHeld = down;
    if (down) {
        // Measured before Stop() clears it. A touch on a moving list counts as a drag, so letting
        // go reports onDragEnd even if the finger never moved.
        const float rest = glm::length(springs ? springTarget - Vec2(Owner().LocalPosition()) : RestOfWay());
        wasMoved = rest > 0;
        wasStopped = rest > 40;
        dragged = Vec2(0);
        Stop();
        return;
    }
    if (!wasMoved) {
        if (restrictWithinPanel) RestrictWithinBounds(false);
        return;
    }
    // Listeners go first: if one starts a spring, as CentreOnChild does, `springs` is set and the
    // correction is left out.
    onDragEnd();
    if (restrictWithinPanel && !springs && RestrictWithinBounds(false)) speed = Vec2(0);
}

void ScrollView::OnDrag(Vec2 pixels) {
    if (!IsActive() || (staysWhereAllFits && IsAllInside())) return;
    wasMoved = true;
    Vec2 way = Masked(TouchRouter::ToWorld(pixels) - TouchRouter::ToWorld(Vec2(0))) / Owner().WorldScale().x;
    if (restrictWithinPanel && glm::dot(Correction(), way) < 0) way *= 0.5f;  // beyond its ends, it follows the finger only half the way
    dragged += way;
    MoveRelative(way);
}

/// `springs` stays set, so that such a movement continues when the list is shown again.
void ScrollView::OnDisable() {
    isHeld = false;
    speed = Vec2(0);
}

// ---- moving by itself

float ScrollView::SpringRest(float strength, float seconds) {
    // Each millisecond takes strength / 1000 of the rest: with strength 8 and 16 ms, 0.992^16
    // leaves about 88 %.
    float milliseconds = std::round(std::min(seconds, 1.f) * 1000);
    return std::pow(std::max(1 - 0.001f * strength, 0.f), milliseconds);
}

void ScrollView::SpringTo(Vec2 position, float strength) {
    springTarget = position;
    springStrength = strength;
    springs = true;
    speed = Vec2(0);
}
void ScrollView::Stop() {
    springs = false;
    speed = Vec2(0);
}

void ScrollView::Animate() {
    if (springs) {
        Vec2 way = springTarget - Vec2(Owner().LocalPosition()), rest = way * SpringRest(springStrength, world.deltaTime);
        bool arrives = glm::length(rest) < 0.1f;
        // Cleared before the callbacks, so that one of them can start a new spring.
        springs = !arrives;
        MoveRelative(arrives ? way : way - rest);
        if (arrives) onSpringEnd();
        return;
    }
    if (isHeld) {
        // Half the old speed and half the new one: a finger that rests brings 800 down to 400,
        // then 200, so a pause before letting go weakens the throw.
        if (world.deltaTime > 0) speed = glm::mix(speed, dragged / world.deltaTime, 0.5f);
        dragged = Vec2(0);
    } else if (speed != Vec2(0)) {
        Coast();
    }
}

static constexpr float SPEED_LEFT = 0.05f;  // part of the speed that is left after a second

// The whole way of a speed that falls to 5 % each second: 600 units per second go about 200
// further, not counting the cut at SLOWEST.
Vec2 ScrollView::RestOfWay() const { return speed / -std::log(SPEED_LEFT); }

/// Lets the content move on and slow down after the finger has let go.
void ScrollView::Coast() {
    constexpr float SLOWEST = 12;
    speed *= std::pow(SPEED_LEFT, world.deltaTime);
    MoveRelative(speed * world.deltaTime);
    bool ends = glm::length(speed) < SLOWEST;
    bool isOut = restrictWithinPanel && glm::length(Correction()) > 0.5f;
    if (ends || isOut) speed = Vec2(0);
    if (isOut) RestrictWithinBounds(false);
}

}  // namespace engine
