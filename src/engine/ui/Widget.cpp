/*
 * Setters change a widget's fields and note in the shared flags of UiChanges what must be done
 * again: `layout` for places and sizes, `looks` for the drawing. LookChanged also marks the widget
 * itself, and RulesChanged asks for both. Setters of a single value return early if it is already
 * set, so calling them repeatedly causes no work.
 */
#include "engine/ui/Widget.h"
#include <map>
#include <string_view>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiChanges.h"

namespace engine {

DESCRIBE(Widget) {
    LineField("alpha", &Widget::alpha);
    FIELDS(colour, depth);
    LineField("size", &Widget::size);
    LineField("fill", &Widget::fill);
    LineField("pin", &Widget::pin);
    LineField("inside", &Widget::inside);
    LineField("along", &Widget::along);
    LineField("stack", &Widget::stack);
    LineField("gap", &Widget::gap);
    LineField("pad", &Widget::pad);
    LineField("grow", &Widget::grow);
    LineField("across", &Widget::across);
    LineField("widest", &Widget::widest);
    LineField("least", &Widget::least);
    LineField("tallest", &Widget::tallest);
    LineField("safe", &Widget::safe);
}

bool ReadField(Pin& to, const Node& node, Loading& in) {
    // Directions from the centre, with y upwards: "topleft" gives {-1, 1}.
    static const std::map<std::string_view, Vec2> places{
        {"centre", {0, 0}},   {"left", {-1, 0}},    {"right", {1, 0}},        {"top", {0, 1}},          {"bottom", {0, -1}},
        {"topleft", {-1, 1}}, {"topright", {1, 1}}, {"bottomleft", {-1, -1}}, {"bottomright", {1, -1}},
    };
    if (node.value.empty()) return true;  // a parameter of a piece that was not set
    auto place = places.find(node.value);
    if (place == places.end()) return in.Fail(node, "no edge, corner or centre");
    to = {place->second, true};
    return true;
}

void Widget::Awake() {
    // Until the first layout, code that asks for the size gets the one from the template.
    box = size;
}

void Widget::OnEnable() {
    follower.Follow(Owner(), UiChanges::moved, 0);
    RulesChanged();
}

void Widget::OnDisable() {
    follower.Stop();
    // DrawOrder() must not go on reporting the place from before the widget was disabled.
    drawOrder = -1;
    RulesChanged();
}

void Widget::LookChanged() {
    looksChanged = true;
    UiChanges::looks = true;
}

void Widget::RulesChanged() {
    UiChanges::layout = true;
    LookChanged();
}

/// A widget of fixed size needs no new layout when its content changes.
void Widget::ContentChanged() {
    // Both sides must be fixed: with a size of {200, 0} the height is still open, so a longer text
    // needs a new layout.
    if (size.x > 0 && size.y > 0)
        LookChanged();
    else
        RulesChanged();
}

void Widget::SetAlpha(float to) {
    if (alpha == to) return;
    alpha = to;
    UiChanges::looks = true;  // PaintList notices the new value itself, also for everything below
}

void Widget::SetColour(Colour to) {
    if (colour == to) return;
    colour = to;
    LookChanged();
}

void Widget::SetDepth(int to) {
    if (depth == to) return;
    depth = to;
    UiChanges::looks = true;
}

void Widget::SetGreyed(bool on) {
    if (greyed == on) return;
    greyed = on;
    UiChanges::looks = true;
}

void Widget::SetSize(Vec2 to) {
    // The layout can give `box` another value than `size`, so both are compared. Setting both
    // makes Size() return the new value at once, before the next layout.
    if (size == to && box == to) return;
    size = box = to;
    RulesChanged();
}

std::array<Vec3, 4> Widget::Corners() const {
    Vec2 half = box * 0.5f;
    SceneObject& object = Owner();
    return {object.ToWorld({-half.x, -half.y, 0}), object.ToWorld({-half.x, half.y, 0}), object.ToWorld({half.x, half.y, 0}),
            object.ToWorld({half.x, -half.y, 0})};
}

void Widget::SetAnchor(SceneObject* to, float left, float bottom, float right, float top) {
    // Must be read before `anchor` is replaced. Going straight from one anchor to another then
    // adds no second entry to UiChanges::anchored.
    bool isKnown = bool(anchor);
    anchor = to;
    anchorOffsets = {left, bottom, right, top};
    if (to) {
        if (!isKnown) UiChanges::anchored.push_back(this);
        UpdateLayout();
    }
    RulesChanged();
}

void Widget::UpdateLayout() { Layout::Place(*this); }

}  // namespace engine
