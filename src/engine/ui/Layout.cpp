/*
 * Walks down the object tree and gives each visible widget its `box` and its `base`, the place
 * that the layout chose. ArrangeBelow() decides per child whether a stack, an anchor or the
 * parent's room places it, then descends with the child's new box as room. Need() measures a
 * subtree whenever one of these asks for a size. Their results end in Set(), which compares with
 * the last layout; so `base` must change only together with the object's position.
 */
#include "engine/ui/Layout.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"

namespace engine {

namespace {

/// Calls f(Widget&) for the visible widgets directly below an object. Objects without a widget count as if they were not there.
template <class F>
void EachChild(SceneObject& object, const F& f) {
    // An object that is switched off hides its whole branch. The search stops at the first widget
    // on each path; what lies below that is the caller's task.
    for (SceneObject& child : object.Children()) {
        if (!child.IsSelfActive()) continue;
        if (Widget* widget = child.Get<Widget>())
            f(*widget);
        else
            EachChild(child, f);
    }
}

// A pin or `along` takes a widget out of its parent's stack.
bool IsStacked(const Widget& widget) { return !widget.pin.given && widget.along < 0; }

/// The width that a widget can take where `room` is available. 0 = any width.
float WidthIn(float room, const LayoutRules& rules) { return rules.widest > 0 && (room == 0 || room > rules.widest) ? rules.widest : room; }

/// The part of a size that counts in the direction of a stack.
float Along(Stack stack, Vec2 v) { return stack == Stack::right ? v.x : v.y; }

}  // namespace

void Layout::Update(UiRoot& root) { ArrangeBelow(root.Owner(), root.Size(), nullptr); }

// The object itself is looked at first. If nothing above has a size, the standard screen size is
// used.
Vec2 Layout::Room(SceneObject& object) {
    for (SceneObject* above = &object; above; above = above->Parent()) {
        if (Widget* widget = above->Get<Widget>()) return widget->box;
        if (UiPanel* panel = above->Get<UiPanel>()) return panel->ClipSize();
        if (UiRoot* root = above->Get<UiRoot>()) return root->Size();
    }
    return {UiRoot::WIDTH, UiRoot::HEIGHT};
}

// Lays out one widget and what is below it, without arranging its siblings. The box is read only
// after the widget has been placed.
void Layout::Place(Widget& widget) {
    SceneObject* parent = widget.Owner().Parent();
    if (widget.anchor)
        Follow(widget);
    else if (parent)
        ArrangeFree(widget, Room(*parent));
    ArrangeBelow(widget.Owner(), widget.box, &widget);
}

void Layout::FollowAnchors() {
    // Entries whose widget or anchor is gone are dropped first, so the loop can use the rest
    // without checks.
    std::erase_if(UiChanges::anchored, [](const Ref<Widget>& widget) { return !widget || !widget->anchor; });
    for (const Ref<Widget>& widget : UiChanges::anchored) {
        Vec2 before = widget->box;
        if (widget->IsActive()) Follow(*widget);
        // Children move along with their parent, so they need a new layout only if the size has
        // changed.
        if (widget->box != before) ArrangeBelow(widget->Owner(), widget->box, widget.Get());
    }
}

/// The size that a widget needs when it can be `room` wide.
Vec2 Layout::Need(Widget& widget, float room) {
    const LayoutRules& rules = widget;
    Vec2 size = rules.size;
    // With both sides given, the subtree need not be measured.
    if (size.x > 0 && size.y > 0) return size;
    // Clamping keeps 0, which means any width, from becoming negative when the padding is taken
    // off.
    float inner = std::max((size.x > 0 ? size.x : WidthIn(room, rules)) - 2 * rules.pad.x, 0.f);
    Vec2 need{0}, sum{0};
    // An object can have several widget components; the largest need counts in each direction.
    for (Component& component : widget.Owner().Components())
        if (Widget* part = ComponentAs<Widget>(component)) need = glm::max(need, part->ContentSize(inner));
    if (rules.stack != Stack::none) {
        int shown = 0;
        EachChild(widget.Owner(), [&](Widget& child) {
            if (!IsStacked(child)) return;
            // In a column the width is known and texts can break into lines; in a row each child
            // may ask for any width.
            Vec2 part = Need(child, rules.stack == Stack::down ? inner : 0);
            sum =
                rules.stack == Stack::right ? Vec2(sum.x + part.x, std::max(sum.y, part.y)) : Vec2(std::max(sum.x, part.x), sum.y + part.y);
            ++shown;
        });
        (rules.stack == Stack::right ? sum.x : sum.y) += rules.gap * float(std::max(shown - 1, 0));
    }
    need = glm::max(need, sum);
    // Padding is added only around something: a widget without content keeps 0, by which
    // ArrangeStack() recognises those that take the space left.
    if (need.x > 0) need.x += 2 * rules.pad.x;
    if (need.y > 0) need.y += 2 * rules.pad.y;
    // The limits include the padding, but do not apply to a side given by `size`.
    if (rules.widest > 0) need.x = std::min(need.x, rules.widest);
    if (rules.tallest > 0) need.y = std::min(need.y, rules.tallest);
    return {size.x > 0 ? size.x : need.x, size.y > 0 ? size.y : need.y};
}

void Layout::ArrangeBelow(SceneObject& object, Vec2 room, Widget* above) {
    bool stacks = above && above->stack != Stack::none;
    // The stack is arranged before the loop, because the descent below needs the children's boxes.
    if (stacks) ArrangeStack(*above);
    EachChild(object, [&](Widget& child) {
        if (child.anchor)
            Follow(child);
        else if (!stacks || !IsStacked(child))
            ArrangeFree(child, room);
        ArrangeBelow(child.Owner(), child.box, &child);
    });
}

/// Places the children of a stack one after the other. Those that need no length along it share the space that is left.
void Layout::ArrangeStack(Widget& widget) {
    const LayoutRules& rules = widget;
    Stack stack = rules.stack;
    Vec2 inner = widget.box - 2.f * rules.pad;
    float room = stack == Stack::down ? inner.x : 0, rest = Along(stack, inner);
    int greedy = 0, shown = 0;
    // A length of 0 marks a child that shares the space left, because of `grow` or because it
    // needs nothing.
    auto wanted = [&](Widget& child) { return child.grow ? 0 : Along(stack, Need(child, room)); };
    EachChild(widget.Owner(), [&](Widget& child) {
        if (!IsStacked(child)) return;
        float length = wanted(child);
        // A gap precedes each child except the first. In a column of 200 with gap 10, children of
        // 50 and 30 and a growing one leave 200 - 50 - 40 - 10 = 100 for the last.
        rest -= length + (shown++ ? rules.gap : 0);
        greedy += length <= 0;
    });
    // Rows run towards positive x, columns towards negative y. The pen starts at the left or upper
    // end, measured from the centre.
    float direction = stack == Stack::right ? 1 : -1;
    float pen = -direction * Along(stack, inner) / 2;
    if (!greedy) pen += direction * rest / 2;  // no child takes the space that is left: it is divided between both ends
    EachChild(widget.Owner(), [&](Widget& child) {
        if (!IsStacked(child)) return;
        float length = wanted(child);
        // In an overfull stack `rest` is negative, and these children get no length.
        if (length <= 0) length = std::max(rest / float(greedy), 0.f);
        float middle = pen + direction * length / 2;
        pen += direction * (length + rules.gap);
        Vec2 size = child.size;
        if (stack == Stack::right)
            Set(child, {middle, 0}, {length, size.y > 0 ? size.y : inner.y});
        else
            Set(child, {0, middle}, {size.x > 0 ? size.x : WidthIn(inner.x, child), length});
    });
}

/// Places a widget that is pinned to its parent or fills it.
void Layout::ArrangeFree(Widget& widget, Vec2 room) {
    const LayoutRules& rules = widget;
    bool pinned = !IsStacked(widget);
    Vec2 middle{0};
    Vec4 fill = rules.fill;
    if (rules.safe) {
        UiRoot* root = UiRoot::Above(widget.Owner());
        Vec4 insets = root ? root->SafeInsets() : Vec4(0);
        // `fill` is left, top, right, bottom, whereas the insets have bottom in y and top in w.
        fill += Vec4(insets.x, insets.w, insets.z, insets.y);
    }
    // With `least`, each layout sets the opacity, replacing any value set elsewhere. The widget
    // keeps its place.
    if (rules.least > 0) widget.SetAlpha(room.x < rules.least ? 0 : 1);
    bool fillsX = rules.size.x <= 0 && (!pinned || rules.across), fillsY = rules.size.y <= 0 && !pinned;
    float width = fillsX ? WidthIn(room.x - fill.x - fill.z, rules) : 0;
    // A pinned widget is measured with any width, unless it is `across`. One that fills both
    // directions need not be measured.
    Vec2 box = fillsX && fillsY ? Vec2(0) : Need(widget, width);
    // Unequal margins move the centre by half their difference: in a room of 300 with 20 free at
    // the left, the width is 280 and the centre is at 10.
    if (fillsX) box.x = width, middle.x = (fill.x - fill.z) / 2;
    if (fillsY) box.y = room.y - fill.y - fill.w, middle.y = (fill.w - fill.y) / 2;
    Vec2 pin = rules.pin.at;
    // Turns 0..1 into -1..1: 0.25 becomes -0.5, which is x = -100 in a room of 400.
    if (rules.along >= 0) pin.x = rules.along * 2 - 1;
    // In a room of 400, a box of 100 pinned to the right has its centre at 200, or at 150 if
    // `inside`, so that the edges meet.
    Set(widget, middle + pin * (rules.inside ? room - box : room) * 0.5f, glm::max(box, Vec2(0)));
}

/// Keeps a widget's sides at those of its anchor, wherever that is in the tree.
void Layout::Follow(Widget& widget) {
    SceneObject* parent = widget.Owner().Parent();
    if (!parent) return;
    Vec2 half = Room(*widget.anchor) * 0.5f;
    const Vec4& offsets = widget.anchorOffsets;  // left, bottom, right, top
    // The corners go through world space, because the anchor may have another parent, place or
    // scale.
    Vec3 low = parent->ToLocal(widget.anchor->ToWorld({-half.x + offsets.x, -half.y + offsets.y, 0}));
    Vec3 high = parent->ToLocal(widget.anchor->ToWorld({half.x + offsets.z, half.y + offsets.w, 0}));
    Vec2 middle = (Vec2(low) + Vec2(high)) * 0.5f;
    Vec3 now = widget.Owner().LocalPosition();
    // Small rounding differences do not move the object.
    if (glm::distance(Vec2(now), middle) > 0.01f) widget.Owner().SetLocalPosition({middle, now.z});
    // Passing the old base makes Set() change only the size, since the position has just been set
    // directly.
    Set(widget, widget.base, glm::abs(Vec2(high) - Vec2(low)));
}

void Layout::Set(Widget& widget, Vec2 base, Vec2 box) {
    if (base != widget.base) {
        // Adding the difference keeps other offsets: if the base goes from 10 to 30 while a tween
        // holds the object at 15, it moves to 35.
        widget.Owner().SetLocalPosition(widget.Owner().LocalPosition() + Vec3(base - widget.base, 0));
        widget.base = base;
    }
    for (Component& component : widget.Owner().Components()) {
        Widget* part = ComponentAs<Widget>(component);
        if (!part || part->box == box) continue;
        part->box = box;
        part->SizeFound();
    }
}

}  // namespace engine
