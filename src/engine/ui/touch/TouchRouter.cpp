/*
 * Turns the touches of a frame into presses, drags, releases and clicks for scene objects. Bring()
 * takes the finger's record out of `fingers`, lets Press(), Move() or Release() act on it, and
 * keeps a record only while the finger is down. The object and its list are chosen once, at the
 * press, by a Search through the trees of the active roots. Position() and Finger() reflect the
 * touch handled last, so receivers can ask for them during their calls.
 */
#include "engine/ui/touch/TouchRouter.h"
#include <algorithm>
#include <limits>
#include <optional>
#include <tuple>
#include <vector>
#include "engine/base/WithRoom.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

namespace {

// On a screen 1000 pixels high, a finger drags once it is more than 14 pixels from its start.
constexpr float DRAG = 0.014f;  // part of the screen's height: a finger that has moved farther is dragging
constexpr float SMALLEST = 96;  // layout units: least width and height of a touch area
// Objects whose multiplied alpha is below this get no touches, and neither does anything below
// them in the tree.
constexpr float INVISIBLE = 0.002f;

/// A finger that touches the screen.
struct HeldFinger {
    int number = 0;
    // `last` is the position up to which drags have been reported, not that of the last touch.
    Vec2 start{0}, last{0};
    // Stays true once set, so a finger that returns to its start does not click.
    bool drags = false;
    Ref<SceneObject> object, list;  // what was touched, and the list that gets the touch, too
};

std::vector<HeldFinger> fingers = WithRoom(10);
Ref<SceneObject> receiver;
Vec2 position{0};
int finger = 0;

// A null object is allowed and disabled components are left out. Press() and Release() can
// therefore pass on an object or a list without checking it.
template <class F>
void Tell(const Ref<SceneObject>& object, const F& tell) {
    if (!object) return;
    for (Component& component : object->Components())
        if (auto* hears = component.IsEnabled() ? dynamic_cast<TouchReceiver*>(&component) : nullptr) tell(*hears);
}

/// Finds the topmost touch area at a point in world space.
class Search {
public:
    explicit Search(Vec2 point, const SceneObject* wanted = nullptr) : point(point, 0), wanted(wanted) {
        for (const Ref<UiRoot>& root : UiRoot::Active()) {
            if (root) Visit(root->Owner(), 0, 0, 0, 1);
        }
    }

    SceneObject* found = nullptr;
    bool isWantedThere = false;

private:
    // Visits parents before children. Depths and alpha are passed by value, so a panel or widget
    // affects what is below it but not its siblings, while `order` counts on through all roots.
    void Visit(SceneObject& object, int panelDepth, int panelOrder, int depth, float alpha) {
        if (!object.IsSelfActive()) return;
        UiPanel* panel = object.Get<UiPanel>();
        if (panel && panel->IsEnabled()) {
            // A point outside the clip region rules out the whole branch, including children with
            // their own colliders.
            if (panel->IsClipping() && !IsInside(object, panel->ClipCentre(), panel->ClipSize())) return;
            // A nested panel replaces the depth of the outer one, and widget depths start again at
            // 0. `panelOrder` keeps panels of equal depth apart: a widget of depth 1 in the later
            // panel beats one of depth 9 in the earlier.
            panelDepth = panel->Depth(), panelOrder = order, depth = 0;
            alpha *= panel->Alpha();
        }
        if (Widget* widget = object.Get<Widget>()) {
            depth += widget->Depth();
            alpha *= widget->Alpha();
        }
        if (alpha < INVISIBLE) return;
        // Compared from left to right. The last part differs for every object, so of otherwise
        // equal objects the later one in the tree wins.
        auto place = std::tuple(panelDepth, panelOrder, depth, ++order);
        if (&object == wanted) isWantedThere = IsTouched(object, panel);
        if ((!found || place > best) && IsTouched(object, panel)) found = &object, best = place;
        for (SceneObject& child : object.Children()) Visit(child, panelDepth, panelOrder, depth, alpha);
    }

    bool IsInside(SceneObject& object, Vec2 centre, Vec2 size) const {
        // The point takes the object's own z, so that it lies in the plane of the object before it
        // is brought into local space.
        Vec2 away = glm::abs(Vec2(object.ToLocal({point.x, point.y, object.Position().z})) - centre);
        return away.x <= size.x / 2 && away.y <= size.y / 2;
    }

    bool IsTouched(SceneObject& object, UiPanel* panel) const {
        // A collider decides alone: if it is disabled, the object is not touched, even if it has
        // receivers.
        if (auto* box = object.Get<BoxCollider>()) return box->IsEnabled() && IsInside(object, Vec2(box->Centre()), Vec2(box->Size()));
        bool hears = false;
        // Disabled receivers count here, unlike in Tell(), so they hold the touch but hear nothing
        // of it.
        for (Component& component : object.Components()) hears |= dynamic_cast<TouchReceiver*>(&component) != nullptr;
        if (!hears) return false;
        // For an enabled panel Visit() has already tested the point against the clip region, which
        // thus serves as the touch area.
        if (panel && panel->IsClipping()) return true;
        return IsInside(object, Vec2(0), glm::max(Layout::Room(object), Vec2(SMALLEST)));
    }

    Vec3 point;
    const SceneObject* wanted;
    int order = 0;
    std::tuple<int, int, int, int> best;
};

/// The list that gets the touches of an object, too; null if there is none.
SceneObject* ListAbove(SceneObject* object) {
    bool keeps = false;
    for (SceneObject* at = object; at && !keeps; at = at->Parent()) {
        bool hears = false;
        Tell(at, [&](TouchReceiver& r) { keeps |= r.KeepsDrags(), hears |= r.HearsBelow(); });
        // A list that was touched itself is not returned, or it would get each press and drag
        // twice. An object that keeps its drags ends the search, unless it hears those below as
        // well.
        if (hears) return at == object ? nullptr : at;
    }
    return nullptr;
}

void Press(const Touch& touch) {
    SceneObject* object = TouchRouter::ObjectAt(position);
    SceneObject* list = ListAbove(object);
    // A touch that hits nothing goes to the receiver. Its list is then null, since ListAbove()
    // began from null.
    HeldFinger pressed{touch.finger, position, position, false, object ? object : receiver.Get(), list};
    fingers.push_back(pressed);
    Tell(pressed.object, [](TouchReceiver& r) { r.OnPress(true); });
    Tell(pressed.list, [](TouchReceiver& r) { r.OnPress(true); });
}

void Move(HeldFinger& held) {
    held.drags = held.drags || glm::distance(held.start, position) > DRAG * float(Screen::height);
    // `last` stays at the start until the finger drags, so the first OnDrag() holds the whole way.
    // At a limit of 14 pixels, two moves of 10 in one direction give nothing first and then 20.
    if (!held.drags || position == held.last) return;
    Vec2 way = position - held.last;
    held.last = position;
    Tell(held.object, [&](TouchReceiver& r) { r.OnDrag(way); });
    Tell(held.list, [&](TouchReceiver& r) { r.OnDrag(way); });
}

int PanelDepth(SceneObject* object) {
    UiPanel* panel = object ? object->GetAbove<UiPanel>() : nullptr;
    // Without a panel the depth is the lowest possible, so an object in a panel of any greater
    // depth counts as in front.
    return panel ? panel->Depth() : std::numeric_limits<int>::min();
}

/// Whether a panel has appeared in front of the pressed object, because another finger has opened it.
bool IsCovered(const HeldFinger& held) { return PanelDepth(TouchRouter::ObjectAt(held.start)) > PanelDepth(held.object.Get()); }

void Release(HeldFinger held, bool clicks) {
    bool stops = false;
    // Asked before OnPress(false), in which a list may change its state.
    Tell(held.list, [&](TouchReceiver& r) { stops |= r.WasStopped(); });
    clicks = clicks && !held.drags && !stops && !IsCovered(held);
    Tell(held.object, [](TouchReceiver& r) { r.OnPress(false); });
    Tell(held.list, [](TouchReceiver& r) { r.OnPress(false); });
    // Checked again here, because a receiver may have switched the object off in OnPress(false).
    if (clicks && held.object && held.object->IsActive()) Tell(held.object, [](TouchReceiver& r) { r.OnClick(); });
}

std::optional<HeldFinger> TakeFinger(int number) {
    auto held = std::find_if(fingers.begin(), fingers.end(), [&](const HeldFinger& f) { return f.number == number; });
    if (held == fingers.end()) return {};
    // Copied before the erase, which makes the iterator invalid.
    HeldFinger taken = *held;
    fingers.erase(held);
    return taken;
}

void Bring(const Touch& touch) {
    position = {touch.x, touch.y};
    finger = touch.finger;
    std::optional<HeldFinger> held = TakeFinger(touch.finger);
    if (touch.phase == Touch::Pressed) {
        if (held) Release(*held, false);  // its release was lost
        return Press(touch);
    }
    // A finger without a known press is ignored.
    if (!held) return;
    // Comes before the release, so that a last jump beyond the limit still becomes a drag and
    // prevents the click.
    Move(*held);
    if (touch.phase == Touch::Moved)
        fingers.push_back(*held);
    else
        Release(*held, touch.phase == Touch::Released);
}

FrameStep touchStep{Phase::Input, [] {
                        for (const Touch& touch : Input::Touches()) Bring(touch);
                    }};

}  // namespace

void TouchRouter::SetReceiver(SceneObject* object) { receiver = object; }
SceneObject* TouchRouter::Receiver() { return receiver.Get(); }
Vec2 TouchRouter::Position() { return position; }
int TouchRouter::Finger() { return finger; }

/// The screen is 2 world units high, around the root.
Vec2 TouchRouter::ToWorld(Vec2 pixels) {
    Vec2 screen(Screen::width, Screen::height);
    // On a screen of 1000 × 500 pixels the top right corner becomes (500, 250) * 2 / 500 = (2, 1).
    // The lower limit of 1 avoids a division by zero if the height is 0.
    return (pixels - screen * 0.5f) * (2 / std::max(screen.y, 1.f));
}

SceneObject* TouchRouter::ObjectAt(Vec2 pixels) { return Search(ToWorld(pixels)).found; }

SceneObject* TouchRouter::CoverOf(const SceneObject& object) {
    const Search search(Vec2(object.Position()), &object);
    // If the wanted object is touched, the search has found at least that one, so `found` is not
    // null here. Children of the object do not count as covers.
    return search.isWantedThere && !search.found->IsBelow(object) ? search.found : nullptr;
}

}  // namespace engine
