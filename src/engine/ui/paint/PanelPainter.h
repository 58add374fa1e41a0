#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/ui/paint/Canvas.h"
#include "engine/ui/paint/PaintList.h"

namespace engine {

class UiRoot;

/// Draws the widgets, with models between them. Widgets keep their quads until they change, and all quads stay on the graphics card. If a
/// panel only moves or fades, nothing but its PanelPlace is written.
class PanelPainter final : public UiPainter {
public:
    static PanelPainter& Get();
    void Paint(UiPass& pass) override;

private:
    /// What holds a model: the nearest widget above it in the tree, or else its panel.
    struct Ground {
        Widget* widget;
        UiPanel* panel;
    };
    void FindGrounds(const UiPass& pass);
    void SortModels(UiPass& pass) const;
    void UpdatePlaces(const Mat4& view, Vec2 pixels);
    void DrawModels(UiPass& pass, std::size_t& next, int batch, Vec2 pixels) const;
    void DrawAll(UiPass& pass, Vec2 pixels);

    Canvas canvas;
    PaintList list;
    Ref<UiRoot> root;
    std::vector<PanelPlace> places, written;
    std::vector<Ground> grounds;  // of the models in the pass
    std::vector<Widget*> holders;
};

}  // namespace engine
