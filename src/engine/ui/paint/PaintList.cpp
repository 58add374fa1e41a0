/*
 * Turns the widgets below a root into batches of quads, ordered from back to front. Update() walks
 * the tree, passes alpha, depth and greying down, repaints widgets whose looks are out of date and
 * records what is to be drawn as items. If something differs from the last call, MakeBatches()
 * groups the sorted items and Flatten() writes their quads; otherwise the earlier batches and
 * quads stay in use. On(), InFrontOf() and BatchAt() then tell where in this order something else
 * can be drawn.
 */
#include "engine/ui/paint/PaintList.h"
#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/paint/Brush.h"

namespace engine {

namespace {

// About half a step of an 8-bit channel, since 1/255 is 0.0039.
constexpr float INVISIBLE = 0.002f;
// Equal to Canvas::MOST_PLACES, for which Canvas reserves its uniform buffer.
constexpr std::size_t MOST_PANELS = 256;
bool toldMost = false;
constexpr int FIRST_ORDER = 3000, ORDER_STEP = 10;  // steps between the orders of batches, so that models fit in between

// Keeps x and y of the two axes and of the position; z is dropped.
Flat FlatOf(const Mat4& m) { return {Vec2(m[0]), Vec2(m[1]), Vec2(m[3])}; }

// Places are products of an inverse and a matrix, so they differ by rounding when a panel moves.
// The axes need a finer limit as they are multiplied by sizes: 1e-4 over 100 units makes 0.01.
bool IsNear(const Flat& a, const Flat& b) {
    auto near = [](Vec2 p, Vec2 q, float most) { return std::abs(p.x - q.x) < most && std::abs(p.y - q.y) < most; };
    return near(a.at, b.at, 0.01f) && near(a.right, b.right, 1e-4f) && near(a.up, b.up, 1e-4f);
}

/// The bounds of a box after it has been placed.
void Surround(const Flat& place, Vec4 box, Vec2& low, Vec2& high) {
    // Starts inside out, so that the first corner sets both limits. A turned box can have its
    // extremes at any corner, hence all four.
    low = Vec2(1e9f), high = Vec2(-1e9f);
    for (Vec2 corner : {Vec2(box.x, box.y), Vec2(box.x, box.w), Vec2(box.z, box.y), Vec2(box.z, box.w)}) {
        low = glm::min(low, place(corner));
        high = glm::max(high, place(corner));
    }
}

}  // namespace

Flat Flat::Inverse() const {
    float area = Area();
    Flat inverse{Vec2(up.y, -right.y) / area, Vec2(-up.x, right.x) / area, Vec2(0)};
    // While inverse.at is still zero, this call turns and scales without moving, which is what the
    // offset needs.
    inverse.at = -inverse(at);
    return inverse;
}

bool PaintList::Update(UiRoot& root, const std::vector<Widget*>& modelHolders) {
    panels.clear();
    sources.clear();
    items.clear();
    // Set before the walk, because AddWidget() can turn it to true but not back.
    changed = holders != modelHolders;
    if (changed) holders = modelHolders;
    Above above;
    // The root becomes panel 0 with a null source, so that widgets outside of any UiPanel have a
    // panel too.
    if (OpenPanel(nullptr, root.Owner(), above))
        for (SceneObject& child : root.Owner().Children()) Visit(child, above);
    // The panel index keeps panels of equal depth from mixing. The order in the tree comes last
    // and decides ties, which std::sort would otherwise leave in an arbitrary order.
    std::sort(items.begin(), items.end(), [&](const Item& a, const Item& b) {
        return std::tuple(panels[a.panel].depth, a.panel, a.depth, a.order) < std::tuple(panels[b.panel].depth, b.panel, b.depth, b.order);
    });
    // `changed` covers looks, places and holders; comparing the items reveals widgets that have
    // appeared, vanished or changed their order.
    if (!changed && items == itemsBefore) return false;
    itemsBefore = items;
    MakeBatches();
    Flatten();
    return true;
}

// `above` is a copy, so what one child changes does not reach its siblings. The components are
// searched first because a panel has to be open before widgets on the same object are added to it.
void PaintList::Visit(SceneObject& object, Above above) {
    if (!object.IsSelfActive()) return;
    UiPanel* panel = nullptr;
    Widget* first = nullptr;
    for (Component& component : object.Components()) {
        if (!component.IsEnabled()) continue;
        if (auto* found = ComponentAs<UiPanel>(component))
            panel = found;
        else if (auto* widget = ComponentAs<Widget>(component); widget && !first)
            first = widget;
    }
    if (panel && !OpenPanel(panel, object, above)) return;
    if (first) {
        above.alpha *= first->alpha;
        above.depth += first->depth;
        above.greyed |= first->greyed;
        if (above.alpha < INVISIBLE) return;
        for (Component& component : object.Components())
            if (auto* widget = component.IsEnabled() ? ComponentAs<Widget>(component) : nullptr) {
                Above own = above;
                // Further widgets on the object add their own values to those of the first, but
                // children inherit from the first alone. With alphas of 0.5 and 0.5, the second
                // widget gets 0.25 and the children 0.5.
                if (widget != first) own.alpha *= widget->alpha, own.depth += widget->depth;
                AddWidget(*widget, own);
            }
    }
    const bool isList = first && first->stack != Stack::none && panels[above.panel].clips;
    for (SceneObject& child : object.Children())
        if (!isList || IsNearWindow(child, panels[above.panel])) Visit(child, above);
}

/// Whether a row of a list may be visible. Everything below it is assumed to be no farther away from it than its own size. Rows for which
/// this returns false are skipped with all that is below them.
bool PaintList::IsNearWindow(SceneObject& row, const Panel& panel) {
    const Widget* widget = row.Get<Widget>();
    if (!widget || widget->box.x <= 0 || widget->box.y <= 0) return true;
    Vec2 low, high;
    // Half a box for the row itself and a whole one beyond it: a row 100 units high counts as
    // reaching 150 from its centre.
    const Vec2 reach = 1.5f * widget->box;
    Surround(panel.inverse * FlatOf(row.WorldMatrix()), {-reach, reach}, low, high);
    return low.x < panel.clip.z && high.x > panel.clip.x && low.y < panel.clip.w && high.y > panel.clip.y;
}

/// Adds a panel. Returns false if nothing of it is visible. A panel inside another one is clipped by both.
bool PaintList::OpenPanel(UiPanel* source, SceneObject& object, Above& above) {
    Panel panel{FlatOf(object.WorldMatrix()), {}, Vec4(-1e6f, -1e6f, 1e6f, 1e6f), above.alpha, source ? source->Depth() : 0};
    // A panel scaled to nothing has no inverse; Inverse() would divide by zero.
    if (std::abs(panel.world.Area()) < 1e-12f) return false;
    panel.inverse = panel.world.Inverse();
    if (source) {
        const Panel& around = panels[above.panel];
        panel.alpha *= source->Alpha() * around.alpha;
        if (panel.alpha < INVISIBLE) return false;
        if (around.clips) {
            Vec2 low, high;
            // Brings the outer window into the units of this panel. If the two are turned against
            // each other, the result is the box around that window, so it may be larger.
            Surround(panel.inverse * around.world, around.clip, low, high);
            panel.clip = {low, high};
            panel.clips = true;
        }
        if (source->IsClipping()) {
            Vec2 half = source->ClipSize() * 0.5f, middle = source->ClipCentre();
            // The overlap of both windows: 0 to 100 around 50 to 200 leaves 50 to 100.
            panel.clip = {glm::max(Vec2(panel.clip), middle - half), glm::min(Vec2(panel.clip.z, panel.clip.w), middle + half)};
            panel.clips = true;
        }
    }
    if (panels.size() == MOST_PANELS) {
        if (!std::exchange(toldMost, true)) Log::Error("more than {} panels are open: the last ones are not drawn", MOST_PANELS);
        return false;
    }
    // Alpha and depth start afresh, since the panel itself carries those from above. So a fading
    // panel does not change the alpha of its widgets, which would have them repainted.
    above = {int(panels.size()), 1, 0, above.greyed};
    panels.push_back(panel);
    sources.push_back(source);
    return true;
}

void PaintList::AddWidget(Widget& widget, const Above& own) {
    // Relative to the panel: if the panel moves with its content, the quads can stay as they are.
    Flat place = panels[own.panel].inverse * FlatOf(widget.Owner().WorldMatrix());
    Widget::Shown& shown = widget.shown;
    bool same =
        !widget.looksChanged && own.alpha == shown.alpha && own.greyed == shown.greyed && widget.atlasGeneration == Atlas::Generation();
    if (!same) Repaint(widget, own);
    // Compares with the place last stored, not with that of the last call, so slow movement adds
    // up: with steps of 0.004, the third is noticed.
    if (!same || !IsNear(place, {shown.right, shown.up, shown.at})) {
        shown.right = place.right, shown.up = place.up, shown.at = place.at;
        changed = true;
    }
    // A holder without quads is kept too, because MakeBatches() has to find its place in the
    // order.
    if (!widget.quads.empty() || HolderIndex(widget) >= 0) items.push_back({&widget, own.panel, own.depth, int(items.size())});
}

void PaintList::Repaint(Widget& widget, const Above& own) {
    widget.looksChanged = false;
    widget.shown.alpha = own.alpha;
    widget.shown.greyed = own.greyed;
    // Noted before Paint(): if painting renews the atlas, the numbers differ and this widget is
    // painted again at the next update.
    widget.atlasGeneration = Atlas::Generation();
    widget.quads.clear();
    Brush brush(widget.quads, own.alpha, own.greyed);
    widget.Paint(brush);
    // The atlas was full and has dropped its pictures: all other widgets have to look theirs up again.
    if (widget.atlasGeneration != Atlas::Generation()) UiChanges::looks = true;
}

/// Assigns all quads to batches. Quads that do not overlap may change their order, so that those of one program are drawn together. They
/// never leave their panel, since panels move independently, and never pass a model.
void PaintList::MakeBatches() {
    constexpr std::size_t MOST_COMPARED = 300;  // spans; comparing with more of them would take longer than another draw call
    spans.clear();
    batches.clear();
    spots.assign(holders.size(), {});
    int firstBatch = 0, panel = -1;
    std::size_t firstSpan = 0;
    // Later spans are neither compared with spans before this point nor put into batches before
    // it.
    auto begin = [&] {
        firstBatch = int(batches.size());
        firstSpan = spans.size();
    };
    for (const Item& item : items) {
        if (item.panel != panel || spans.size() - firstSpan > MOST_COMPARED) begin();
        panel = item.panel;
        AddSpans(item, firstBatch, firstSpan);
        if (int holder = HolderIndex(*item.widget); holder >= 0) {
            // Called after the holder's own quads were added, so they lie behind its model. If
            // they end in batch 2, the spot is 3 and later quads start there.
            begin();
            spots[holder] = {firstBatch, panel, item.widget->shown.alpha};
        }
    }
}

// A binary search, so Update() needs its holders sorted by address. The index also applies to
// `spots`.
int PaintList::HolderIndex(const Widget& widget) const {
    auto found = std::lower_bound(holders.begin(), holders.end(), &widget);
    return found != holders.end() && *found == &widget ? int(found - holders.begin()) : -1;
}

void PaintList::AddSpans(const Item& item, int firstBatch, std::size_t firstSpan) {
    const Widget::Shown& shown = item.widget->shown;
    Flat place{shown.right, shown.up, shown.at};
    const std::vector<Quad>& own = item.widget->quads;
    // Neighbouring quads of one program form a span: programs A, A, B, A give spans of 2, 1 and 1
    // quads.
    for (int i = 0; i < int(own.size());) {
        Span span{ProgramOf(own[i]), item.widget, nullptr, item.panel, i, 0, Vec2(1e9f), Vec2(-1e9f)};
        if (span.program == QuadProgram::Photo) span.photo = item.widget->Photo();
        for (; i < int(own.size()) && ProgramOf(own[i]) == span.program; ++i, ++span.count) {
            const Quad& quad = own[i];
            bool soft = quad.kind == Quad::Block || quad.kind == Quad::Ring;
            // Blur extends to every side, lip and drop only downwards. With blur 4, lip 2 and drop
            // 3, the box grows by 5 at the top and sides and by 10 below.
            float around = soft ? quad.blur + 1 : 0, below = soft ? around + quad.lip + quad.drop : 0;
            Vec2 low = quad.centre - quad.half - Vec2(around, below), high = quad.centre + quad.half + around, from, to;
            Surround(place, {low, high}, from, to);
            span.low = glm::min(span.low, from);
            span.high = glm::max(span.high, to);
        }
        span.batch = BatchFor(span, firstBatch, firstSpan);
        span.order = int(spans.size());
        spans.push_back(span);
        item.widget->drawOrder = FIRST_ORDER + ORDER_STEP * span.batch;
    }
}

int PaintList::BatchFor(const Span& span, int firstBatch, std::size_t firstSpan) {
    int lowest = firstBatch;
    // A span must come after those it overlaps. If program and photo are alike it may share their
    // batch, where Flatten() keeps the order; otherwise it needs a later one. Overlapping a
    // different span in batch 3 makes 4 the lowest choice.
    for (std::size_t i = spans.size(); i-- > firstSpan;) {
        const Span& other = spans[i];
        bool overlaps = other.low.x < span.high.x && span.low.x < other.high.x && other.low.y < span.high.y && span.low.y < other.high.y;
        bool alike = other.program == span.program && other.photo == span.photo;
        if (overlaps) lowest = std::max(lowest, other.batch + !alike);
    }
    auto joins = [&](const Batch& batch) {
        return batch.program == span.program && (!span.photo || (batch.photo && batch.photo->Photo() == span.photo));
    };
    // `lowest` is at most the number of batches, so a batch appended at the end also satisfies it.
    auto found = std::find_if(batches.begin() + lowest, batches.end(), joins);
    if (found != batches.end()) return int(found - batches.begin());
    batches.push_back({span.program, span.photo ? span.widget : nullptr, span.panel, 0, 0});
    return int(batches.size()) - 1;
}

/// Writes all quads in drawing order, placed in their panels.
void PaintList::Flatten() {
    quads.clear();
    // Makes the spans of a batch adjacent, so that `first` and `count` describe one unbroken run
    // of quads.
    std::sort(spans.begin(), spans.end(),
              [](const Span& a, const Span& b) { return std::pair(a.batch, a.order) < std::pair(b.batch, b.order); });
    for (const Span& span : spans) {
        Batch& batch = batches[span.batch];
        if (!batch.count) batch.first = int(quads.size());
        batch.count += span.count;
        const Widget::Shown& shown = span.widget->shown;
        Flat place{shown.right, shown.up, shown.at};
        for (int i = span.first; i < span.first + span.count; ++i) {
            // Works on a copy; the widget's quads stay in its own units and can be placed anew
            // without painting.
            Quad& quad = quads.emplace_back(span.widget->quads[i]);
            Flat own = place * Flat{quad.right, quad.up, quad.centre};
            quad.centre = own.at, quad.right = own.right, quad.up = own.up;
            quad.place = std::uint16_t(span.panel);
        }
    }
}

PaintList::Spot PaintList::On(const Widget& holder) const {
    int index = HolderIndex(holder);
    return index >= 0 ? spots[index] : Spot{};
}

/// Also finds the place of panels that have no widgets.
PaintList::Spot PaintList::InFrontOf(const UiPanel* panel) const {
    // Null finds the panel of the root.
    int index = int(std::find(sources.begin(), sources.end(), panel) - sources.begin());
    if (index == int(sources.size())) return {};
    // Batches are sorted by panel depth and index, so the number of those up to this panel is also
    // the position behind them. With equal depths and batches in panels 0, 0 and 2, panel 1 gets
    // 2.
    auto isBelow = [&](const Batch& batch) {
        return std::pair(panels[batch.panel].depth, batch.panel) <= std::pair(panels[index].depth, index);
    };
    return {int(std::count_if(batches.begin(), batches.end(), isBelow)), index};
}

int PaintList::BatchAt(int drawOrder) const {
    // Rounds up to the first batch whose order is not below drawOrder: 3020 gives 2, 3021 to 3030
    // give 3.
    return std::clamp((drawOrder - FIRST_ORDER + ORDER_STEP - 1) / ORDER_STEP, 0, int(batches.size()));
}

}  // namespace engine
