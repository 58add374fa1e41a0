#pragma once
#include <cstdint>
#include <vector>
#include "engine/ui/paint/Quad.h"

namespace engine {

class SceneObject;
class Texture;
class UiPanel;
class UiRoot;
class Widget;

/// A placement in two dimensions.
struct Flat {
    Vec2 right{1, 0}, up{0, 1}, at{0};

    Vec2 operator()(Vec2 p) const { return right * p.x + up * p.y + at; }
    float Area() const { return right.x * up.y - right.y * up.x; }
    Flat Inverse() const;
    friend Flat operator*(const Flat& a, const Flat& b) { return {a(b.right) - a.at, a(b.up) - a.at, a(b.at)}; }
};

/// The widgets below a root in drawing order, as quads that need as few draw calls as this order allows.
class PaintList {
public:
    struct Panel {
        Flat world, inverse;
        Vec4 clip;  // left, bottom, right, top in its own units
        float alpha;
        int depth;
        bool clips = false;
    };
    /// Quads that one draw call can show.
    struct Batch {
        QuadProgram program;
        Widget* photo;  // the widget whose photo they show, or null
        int panel, first, count;
    };
    /// The place of a model in the drawing order: after that many batches, in that panel. -1 = the widget that holds it is invisible.
    struct Spot {
        int batch = -1, panel = 0;
        float alpha = 1;  // of the widget that holds it, within the panel
        auto operator<=>(const Spot&) const = default;
    };

    /// Reads the whole tree. `holders` are the widgets that hold models, sorted by address: a model is drawn after its holder and before
    /// the next widget. Returns whether any quads have changed.
    bool Update(UiRoot& root, const std::vector<Widget*>& holders);
    Spot On(const Widget& holder) const;
    Spot InFrontOf(const UiPanel* panel) const;
    /// The batch for a material's order that is based on Widget::DrawOrder().
    int BatchAt(int drawOrder) const;

    const std::vector<Panel>& Panels() const { return panels; }
    const std::vector<Batch>& Batches() const { return batches; }
    const std::vector<Quad>& Quads() const { return quads; }

private:
    /// What an object passes on to everything below it.
    struct Above {
        int panel = 0;
        float alpha = 1;  // within the panel
        int depth = 0;
        bool greyed = false;
    };
    struct Item {
        Widget* widget;
        int panel, depth, order;
        bool operator==(const Item&) const = default;
    };
    /// Consecutive quads of one widget that the same program draws.
    struct Span {
        QuadProgram program;
        Widget* widget;
        Texture* photo;
        int panel, first, count;
        Vec2 low, high;
        int batch = 0, order = 0;
    };

    void Visit(SceneObject& object, Above above);
    static bool IsNearWindow(SceneObject& row, const Panel& panel);
    bool OpenPanel(UiPanel* source, SceneObject& object, Above& above);
    void AddWidget(Widget& widget, const Above& own);
    void Repaint(Widget& widget, const Above& own);
    void MakeBatches();
    int HolderIndex(const Widget& widget) const;
    void AddSpans(const Item& item, int firstBatch, std::size_t firstSpan);
    int BatchFor(const Span& span, int firstBatch, std::size_t firstSpan);
    void Flatten();

    std::vector<Panel> panels;
    std::vector<const UiPanel*> sources;
    std::vector<Item> items, itemsBefore;
    std::vector<Span> spans;
    std::vector<Batch> batches;
    std::vector<Quad> quads;
    std::vector<Widget*> holders;
    std::vector<Spot> spots;  // of the holders, in the same order
    bool changed = false;
};

}  // namespace engine
